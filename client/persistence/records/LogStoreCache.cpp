/*
 * Holds log entries in memory and writes them to the disk in batches. A change marks the store as
 * dirty and restarts a count of frames; OnUpdate writes once that count passes a named value. A
 * lost focus, the exit and a reset write without waiting, and all these paths end in WriteIfDirty,
 * which does nothing for an unchanged store.
 */
#include "client/persistence/records/LogStoreCache.h"

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/files/Persister.h"

namespace Tallow {

INJECT_FIELDS(LogStoreCache, Larkhill::Object, _frameEvents, _logStorePersister, _namedValues)

void LogStoreCache::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&LogStoreCache::OnUpdate>(_frameEvents->OnUpdated, this);
    Larkhill::Subscribe<&LogStoreCache::OnApplicationFocused>(_frameEvents->OnApplicationFocused, this);
    Larkhill::Subscribe<&LogStoreCache::WriteIfDirty>(_frameEvents->OnApplicationExit, this);
    InternalCache();
    onInitialized();
}

void LogStoreCache::Add(::LogEntry entry) {
    InternalCache().MutableEntries()->Add(std::move(entry));
    MarkDirty();
}

// Writes the store at once, or else the removed entries would be sent again if the app were killed now.
void LogStoreCache::RemoveOldest(int32_t count) {
    // A count that covers the whole list would leave an empty store, so the file is deleted
    // instead of written.
    if (count >= LogCount()) return Clear();
    _store->MutableEntries()->DeleteSubrange(0, count);
    MarkDirty();
    WriteIfDirty();
}

void LogStoreCache::Clear() {
    _logStorePersister->Delete();
    _store.emplace();
    // Drops a pending write, which would create the deleted file again.
    MarkDirty(false);
}

void LogStoreCache::MarkDirty(bool dirty) {
    _ticks = 0;
    _dirty = dirty;
}

LogStore& LogStoreCache::InternalCache() {
    if (!_store) _store = _logStorePersister->LoadOrCreate();
    return *_store;
}

void LogStoreCache::OnUpdate() {
    // The count must exceed the value: with 3, the write comes in the fourth frame after the last
    // change.
    if (_dirty && ++_ticks > _namedValues->IntValue(NamedInts::LogStoreNumTicksPerWrite)) WriteIfDirty();
}

void LogStoreCache::OnApplicationFocused(bool hasFocus) {
    if (!hasFocus) WriteIfDirty();
}

void LogStoreCache::WriteIfDirty() {
    if (!_dirty) return;
    _logStorePersister->Write(InternalCache());
    MarkDirty(false);
}

}  // namespace Tallow

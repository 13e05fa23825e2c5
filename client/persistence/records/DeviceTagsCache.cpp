/*
 * Keeps one DeviceTags message in memory and groups its changes into few writes. Initialize
 * subscribes to the frame events and loads the message. Each call of MarkDirty restarts a count of
 * frames, and OnUpdate writes the message once the count passes the limit from the named values.
 * Pause, exit and reset write at once, but only if something changed.
 */
#include "client/persistence/records/DeviceTagsCache.h"

#include "client/DeviceTags.proto.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/text/Unicode.h"
#include "client/foundation/util/StackTrace.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/files/Persister.h"

namespace Tallow {

INJECT_FIELDS(DeviceTagsCache, Larkhill::Object, _frameEvents, _deviceTagsPersister, _namedValues)

DeviceTagsCache::DeviceTagsCache() = default;
// Defined here because the header only declares DeviceTags, and unique_ptr needs the complete type
// to delete it.
DeviceTagsCache::~DeviceTagsCache() = default;

void DeviceTagsCache::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&DeviceTagsCache::OnUpdate>(_frameEvents->OnUpdated, this);
    Larkhill::Subscribe<&DeviceTagsCache::OnApplicationPaused>(_frameEvents->OnApplicationPaused, this);
    Larkhill::Subscribe<&DeviceTagsCache::SyncIfDirty>(_frameEvents->OnApplicationExit, this);
    _tags = std::make_unique<DeviceTags>(_deviceTagsPersister->LoadOrCreate());
    _numTicksPerSync = _namedValues->IntValue(NamedInts::DeviceTagsTicksPerSync);
    onInitialized();
}

DeviceTags& DeviceTagsCache::Tags() const {
    if (!_tags) throw Larkhill::Exception("The device tags are not loaded yet");
    return *_tags;
}

void DeviceTagsCache::MarkDirty(bool dirty) {
    _ticks = 0;
    _dirty = dirty;
}

void DeviceTagsCache::Sync() {
    _deviceTagsPersister->Write(Tags());
    // Comes after the write, so the tags stay dirty if Write throws.
    MarkDirty(false);
}

void DeviceTagsCache::AddCachedCompletedTutorial(const std::string& tutorialAlias) {
    Tags().MutableTutorialCalls()->MutableCompletedTutorials()->Add(
        Vantor::Text::Unicode::Repair(tutorialAlias));
    MarkDirty();
}

std::vector<std::string> DeviceTagsCache::GetCachedCompletedTutorials() const {
    const auto& aliases = Tags().TutorialCalls().CompletedTutorials();
    // Returns copies, so the result stays valid after ClearCachedCompletedTutorials.
    return {aliases.begin(), aliases.end()};
}

void DeviceTagsCache::ClearCachedCompletedTutorials() {
    Tags().MutableTutorialCalls()->MutableCompletedTutorials()->Clear();
    MarkDirty();
}

void DeviceTagsCache::OnUpdate() {
    // Counts only while there are unsaved changes. With a limit of 3, the fourth update after the
    // last change writes.
    if (_dirty && ++_ticks > _numTicksPerSync) Sync();
}

void DeviceTagsCache::OnApplicationPaused(bool isPaused) {
    if (isPaused) SyncIfDirty();
}

void DeviceTagsCache::SyncIfDirty() {
    if (_dirty) Sync();
}

}  // namespace Tallow

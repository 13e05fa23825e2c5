#include "client/meta/liveops/events/EventProgressPersister.h"

#include <algorithm>

namespace Tallow {

INJECT_FIELDS(EventProgressPersister, Larkhill::Object, _file)

void EventProgressPersister::LoadAndCache() { _cachedEventProgress = _file->LoadOrCreate(); }

void EventProgressPersister::SaveCachedInstance() {
    _file->Write(_cachedEventProgress);
    EventPersistenceUpdated();
}

const EventProgressState* EventProgressPersister::TryGetClientEventState(
    const std::string& eventInstanceId) const {
    for (const auto& entry : GetEventsMap())
        if (entry.Key() == eventInstanceId) return &entry.Value();
    return nullptr;
}

void EventProgressPersister::SetEventEndText(const std::string& eventInstanceId, const std::string& title,
                                             const std::string& description) {
    EventProgressState& state = GetOrCreateClientEventState(eventInstanceId);
    state.SetEventEndTitle(title);
    state.SetEventEndDescription(description);
}

void EventProgressPersister::MarkEventSeen(const std::string& eventInstanceId) {
    GetOrCreateClientEventState(eventInstanceId).SetHasSeenEvent(true);
}

void EventProgressPersister::RemoveClientEventState(const std::string& eventInstanceId) {
    auto& entries = *_cachedEventProgress.MutableEvents();
    const auto isIt = [&](const auto& entry) { return entry.Key() == eventInstanceId; };
    entries.erase(std::remove_if(entries.begin(), entries.end(), isIt), entries.end());
}

EventProgressState& EventProgressPersister::GetOrCreateClientEventState(const std::string& eventInstanceId) {
    for (auto& entry : *_cachedEventProgress.MutableEvents())
        if (entry.Key() == eventInstanceId) return *entry.MutableValue();
    auto& entry = *_cachedEventProgress.MutableEvents()->Add();
    entry.SetKey(eventInstanceId);
    return *entry.MutableValue();
}

}  // namespace Tallow

#pragma once

#include "client/EventProgress.proto.h"
#include "client/foundation/events/Event.h"
#include "client/persistence/files/Persister.h"

namespace Tallow {

// Stores what the client knows of each event instance: whether the player has seen its start popup, and the
// texts of its end popup. Changes are written to the file only by SaveCachedInstance.
class EventProgressPersister final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> EventPersistenceUpdated;

    void LoadAndCache();
    void SaveCachedInstance();

    const auto& GetEventsMap() const { return _cachedEventProgress.Events(); }  // the oldest first
    const EventProgressState* TryGetClientEventState(const std::string& eventInstanceId) const;

    void SetEventEndText(const std::string& eventInstanceId, const std::string& title,
                         const std::string& description);
    void MarkEventSeen(const std::string& eventInstanceId);
    void RemoveClientEventState(const std::string& eventInstanceId);

  private:
    EventProgressState& GetOrCreateClientEventState(const std::string& eventInstanceId);

    IdentityBasedPersister<EventProgress>* _file = nullptr;
    EventProgress _cachedEventProgress;
};

}  // namespace Tallow

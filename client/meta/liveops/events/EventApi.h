#pragma once

#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/meta/liveops/events/EventSchedules.h"

namespace Tallow {

class EventDataSource;
class FakeServerPersister;
class GameDataModelProvider;
class INamedValueService;
class MutableTimeProvider;
class ServerEventDboCache;
class ServerRewardDboCache;
class TrackController;
class UnclaimedRewardsDataSource;

// Does on the device what an event server would do: knows which events run, counts their progress, and turns
// milestones into unclaimed rewards. While the switch "Events" is off, no events run and no progress changes.
class EventApi final : public Larkhill::Object {
    INJECTABLE();

  public:
    void FetchActiveEvents(Larkhill::Callback<> onComplete = {});
    // Adds a win to the progress of the running events, and registers the won level with the TrackController.
    // While the switch "Events" is off, only registers the level.
    void FakeServerHandleBattleWon();
    void CheatIncrementEventProgress(const std::string& eventInstanceId, int32_t delta);

  private:
    using Instances = std::vector<EventInstance>;

    bool IsEnabled() const;
    Instances UpdateEventInstances();
    Instances FindActiveEvents() const;
    bool IsEventAvailableForPlayer(const grovenova::EventDefinition& definition) const;
    bool IsRunning(int32_t eventDefinitionId) const;
    void CreateServerDboForActiveEvents(const Instances& instances);
    void DeleteServerDboForEndedEvents();
    void IncrementEventProgress(const EventInstance& instance, int32_t delta);
    int32_t GetProgress(const std::string& eventInstanceId) const;
    void Publish(const Instances& instances);

    const MutableTimeProvider* _time = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    EventDataSource* _eventDataSource = nullptr;
    UnclaimedRewardsDataSource* _unclaimedRewards = nullptr;
    Larkhill::Provider<TrackController> _trackController;
    const INamedValueService* _namedValues = nullptr;
    FakeServerPersister* _persister = nullptr;
    ServerEventDboCache* _eventCache = nullptr;
    ServerRewardDboCache* _rewardCache = nullptr;
};

}  // namespace Tallow

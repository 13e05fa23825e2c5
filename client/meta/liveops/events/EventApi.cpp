#include "client/meta/liveops/events/EventApi.h"

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/liveops/events/EventDataSource.h"
#include "client/meta/liveops/events/EventMilestones.h"
#include "client/meta/liveops/rewards/RewardsApi.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/records/FakeServerState.h"
#include "event/schemas/shared/EventConfig.proto.h"

namespace Tallow {

INJECT_FIELDS(EventApi, Larkhill::Object, _time, _gameData, _eventDataSource, _unclaimedRewards,
              _trackController, _namedValues, _persister, _eventCache, _rewardCache)

void EventApi::FetchActiveEvents(Larkhill::Callback<> onComplete) {
    if (IsEnabled()) {
        const Instances instances = UpdateEventInstances();
        _persister->WriteAllCacheData();
        Publish(instances);
    } else {
        _eventDataSource->UpdateFromDto({});
    }
    onComplete();
}

void EventApi::FakeServerHandleBattleWon() {
    if (!IsEnabled()) {
        _trackController->RegisterLevelComplete(EndCombatCause::Won);
        _eventDataSource->UpdateFromDto({});
        return;
    }
    for (const EventInstance& instance : UpdateEventInstances())
        if (instance.EventDefinition->Contents().ProgressionType().HasWinBattle())
            IncrementEventProgress(instance, 1);
    _persister->WriteAllCacheData();
    _trackController->RegisterLevelComplete(EndCombatCause::Won);
    Publish(UpdateEventInstances());  // the new level may admit the player to further events
}

void EventApi::CheatIncrementEventProgress(const std::string& eventInstanceId, int32_t delta) {
    if (!IsEnabled()) return _eventDataSource->UpdateFromDto({});
    const Instances instances = UpdateEventInstances();
    const auto found = std::ranges::find(instances, eventInstanceId, &EventInstance::EventInstanceId);
    if (found != instances.end()) IncrementEventProgress(*found, delta);
    _persister->WriteAllCacheData();
    Publish(instances);
}

bool EventApi::IsEnabled() const { return _namedValues->IsEnabled(NamedThrottles::Events); }

EventApi::Instances EventApi::UpdateEventInstances() {
    Instances instances = FindActiveEvents();
    CreateServerDboForActiveEvents(instances);
    DeleteServerDboForEndedEvents();
    return instances;
}

EventApi::Instances EventApi::FindActiveEvents() const {
    Instances instances;
    const auto& config = _gameData->Model().EventConfig;
    if (!config) return instances;
    for (const grovenova::EventDefinition& definition : config->Events()) {
        const auto instance = EventSchedules::FindActiveInstance(definition, _time->Now());
        // A player who has joined an event stays in it until it ends, even if its conditions no longer hold.
        if (instance &&
            (_eventCache->HasEvent(instance->EventInstanceId()) || IsEventAvailableForPlayer(definition)))
            instances.push_back(*instance);
    }
    return instances;
}

bool EventApi::IsEventAvailableForPlayer(const grovenova::EventDefinition& definition) const {
    return std::ranges::all_of(definition.AvailabilityConditions(), [this](const auto& condition) {
        if (condition.HasEventNotActive()) return !IsRunning(condition.EventNotActive().EventId());
        if (!condition.HasPlayerProgress()) return true;
        const int32_t level = _trackController->GetFurthestLevelNumber();
        return condition.PlayerProgress().MinLevel() <= level &&
               level <= condition.PlayerProgress().MaxLevel();
    });
}

bool EventApi::IsRunning(int32_t eventDefinitionId) const {
    return std::ranges::any_of(_eventCache->GetAllEvents(), [&](const EventProgressServerState* state) {
        return state->EventId() == eventDefinitionId &&
               _time->Now() < TimeConversion::FromTimestampToDateTime(state->EndTimeStamp());
    });
}

void EventApi::CreateServerDboForActiveEvents(const Instances& instances) {
    for (const EventInstance& instance : instances) {
        const std::string id = instance.EventInstanceId();
        if (!_eventCache->HasEvent(id))
            _eventCache->CreateEvent(id, instance.EventDefinition->Id(), instance.EndTimestamp);
    }
}

// Compares only the ends of the events. An event that has not begun yet keeps its progress, because it may
// have been running before the device's clock was set back.
void EventApi::DeleteServerDboForEndedEvents() {
    std::vector<std::string> ended;
    for (const auto& [id, state] : _eventCache->GetEventsMap())
        if (TimeConversion::FromTimestampToDateTime(state.EndTimeStamp()) < _time->Now()) ended.push_back(id);
    for (const std::string& id : ended)
        _eventCache->RemoveEvent(id);
}

void EventApi::IncrementEventProgress(const EventInstance& instance, int32_t delta) {
    EventProgressServerState* state = _eventCache->GetEventState(instance.EventInstanceId());
    if (!state) return;
    const int32_t before = state->Progress();
    state->SetProgress(static_cast<int32_t>(int64_t{before} + delta));
    for (const RewardMomentNova& moment :
         EventMilestones::GetRewardsForProgress(instance, before, state->Progress()))
        _rewardCache->AddRewardMoment(moment);
}

int32_t EventApi::GetProgress(const std::string& eventInstanceId) const {
    const EventProgressServerState* state = _eventCache->GetEventState(eventInstanceId);
    return state ? state->Progress() : 0;
}

void EventApi::Publish(const Instances& instances) {
    EventsGameState events;
    for (const EventInstance& instance : instances)
        events.ActiveEvents.push_back({instance, GetProgress(instance.EventInstanceId())});
    const auto rewards = RewardsApi::CreateRewardsGameStateDto(_rewardCache->GetAllUnclaimedRewards());
    _eventDataSource->UpdateFromDto(events);
    _unclaimedRewards->UpdateFromDto(rewards);
}

}  // namespace Tallow

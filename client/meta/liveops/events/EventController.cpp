#include "client/meta/liveops/events/EventController.h"

#include <algorithm>

#include "client/foundation/steps/Initializer.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventProgressPersister.h"
#include "event/schemas/shared/EventConfig.proto.h"

namespace Tallow {

int32_t FullEventInfo::MaxProgress() const {
    int32_t largest = 1;
    for (const grovenova::EventMilestoneReward& milestone : EventDefinition->Contents().Rewards())
        largest = std::max(largest, milestone.Progress());
    return largest;
}

INJECT_FIELDS(EventController, Larkhill::Object, _eventApi, _eventDataSource, _persister, _timerManager,
              _time, _namedValues, _unclaimedRewards)

void EventController::Initialize(Larkhill::Callback<> onInitialized) {
    _persister->LoadAndCache();
    Subscribe<&EventController::HandleThrottlesChanged>(_namedValues->ThrottleStatusesUpdated, this);
    RefreshActiveEvents();
    HandleEventsUpdated();
    Subscribe<&EventController::HandleEventsUpdated>(_eventDataSource->EventInfoUpdated, this);
    Subscribe<&EventController::RaiseUpdated>(_persister->EventPersistenceUpdated, this);
    Subscribe<&EventController::RaiseUpdated>(_unclaimedRewards->RewardsUpdated, this);
    onInitialized();
}

std::optional<FullEventInfo> EventController::FindEvent(EventType) const {
    if (_eventDataSource->ActiveEvents().empty()) return std::nullopt;
    const EventInfo& info = _eventDataSource->ActiveEvents().front();
    const EventProgressState* state = _persister->TryGetClientEventState(info.EventInstanceId);
    if (!state) return std::nullopt;
    return FullEventInfo{info, state->HasSeenEvent(), HasUnclaimedRewards(info.EventDefinition->Id())};
}

bool EventController::HasUnclaimedRewards(int32_t eventDefinitionId) const {
    return std::ranges::any_of(GetEventRewards(), [&](const RewardMomentInfo& info) {
        return info.RewardMoment.Cause().EventMilestone().EventId() == eventDefinitionId;
    });
}

void EventController::HandleEventsUpdated() {
    UpdateEventPersistence();
    UpdateEventFetchTimerCall();
    EventInfoUpdated();
}

void EventController::HandleThrottlesChanged(const NamedValueMap<ThrottleStatus>& updated) {
    if (updated.contains(NamedThrottles::Events)) _eventApi->FetchActiveEvents();
}

void EventController::RefreshActiveEvents() {
    if (_namedValues->IsEnabled(NamedThrottles::Events)) _eventApi->FetchActiveEvents();
}

// Stores the texts of the end popup while the event runs, because the game data may no longer contain the
// event's definition when the event has ended. Stores them each time, because the player may have changed the
// language.
void EventController::UpdateEventPersistence() {
    for (const EventInfo& info : _eventDataSource->ActiveEvents()) {
        const grovenova::EventPresentation& texts = info.EventDefinition->Presentation();
        _persister->SetEventEndText(info.EventInstanceId, texts.EventEndTitle(), texts.EventEndDescription());
    }
    _persister->SaveCachedInstance();
}

void EventController::UpdateEventFetchTimerCall() {
    DateTime next = _time->Now() + TimeSpan::FromMinutes(EventPollFrequencyMinutes);
    for (const EventInfo& info : _eventDataSource->ActiveEvents())
        next = std::min(next, info.EndTime);
    _updateEventsTimer.Cancel();
    _updateEventsTimer = _timerManager->AddMutableTimer(next, {this, &EventController::RefreshActiveEvents});
}

INJECT_FIELDS(EventInitialization, Larkhill::Object, _eventController)

void EventInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({_eventController}, std::move(onInitialized));
}

}  // namespace Tallow

#include "client/meta/liveops/eventscreens/EventMoments.h"

#include "client/meta/liveops/events/EventDataSource.h"
#include "client/meta/liveops/events/EventProgressPersister.h"
#include "client/namedvalues/INamedValueService.h"
#include "event/schemas/shared/EventConfig.proto.h"

namespace Tallow {

INJECT_FIELDS(EventPopupMoment, InterstitialMoment, _persister, _eventDataSource, _popups)

std::vector<std::string> EventPopupMoment::EndedEvents() const {
    std::vector<std::string> ended;
    for (const auto& entry : _persister->GetEventsMap())
        if (entry.Value().HasSeenEvent() && !_eventDataSource->IsActive(entry.Key()))
            ended.push_back(entry.Key());
    return ended;
}

bool EventStartPopupMoment::ShouldTrigger(InterstitialPlacementId) {
    // Only one end popup appears before this start popup. So wait while more are due, or else the player
    // could join a new week's event, and then read that the week is over.
    if (EndedEvents().size() > 1) return false;
    for (const EventInfo& info : _eventDataSource->ActiveEvents()) {
        const EventProgressState* state = _persister->TryGetClientEventState(info.EventInstanceId);
        if (!state || state->HasSeenEvent()) continue;
        const grovenova::EventPresentation& texts = info.EventDefinition->Presentation();
        _eventInstanceId = info.EventInstanceId;
        _popup = {texts.EventStartTitle(), texts.EventStartDescription()};
        return true;
    }
    return false;
}

void EventStartPopupMoment::Execute(InterstitialPlacementId) {
    _popups->ShowEventStartPopup(_popup, {this, &EventStartPopupMoment::OnClose});
}

void EventStartPopupMoment::OnClose() {
    _persister->MarkEventSeen(_eventInstanceId);
    _persister->SaveCachedInstance();
    OnComplete(false);
}

bool EventEndedPopupMoment::ShouldTrigger(InterstitialPlacementId) {
    if (_namedValueService->IsDisabled(NamedThrottles::Events)) return false;
    const std::vector<std::string> ended = EndedEvents();
    if (ended.empty()) return false;
    _eventInstanceId = ended.back();
    const EventProgressState& state = *_persister->TryGetClientEventState(_eventInstanceId);
    _popup = {state.EventEndTitle(), state.EventEndDescription()};
    return true;
}

void EventEndedPopupMoment::Execute(InterstitialPlacementId) { _popups->ShowEventEndPopup(_popup); }

void EventEndedPopupMoment::OnInitiatedStateTransition(std::string_view transitionName) {
    if (transitionName != "hide_event_end_popup") return;
    _persister->RemoveClientEventState(_eventInstanceId);
    _persister->SaveCachedInstance();
    OnComplete(false);
}

}  // namespace Tallow

#include "client/telemetry/pageviews/PageViewTelemetry.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/ui/screens/TallowNavigationManager.h"

namespace Tallow {

namespace {

std::string PageIdOf(const TallowTelemetryState* state) { return state ? state->TelemetryId : "Unknown"; }

TallowTelemetryState* PageOf(const StatelyState* state) {
    return state ? state->GetBehaviour<TallowTelemetryState>() : nullptr;
}

}  // namespace

INJECT_FIELDS(PageViewTelemetryProvider, Larkhill::Object, _serverClock, _navigationService, _gameEvents,
              _navigationBehaviour)

void PageViewTelemetryProvider::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = PageViewTelemetryProvider;
    Subscribe<&Self::OnStateStartLoading>(_gameEvents,
                                          GameEvents::Application::TallowTelemetryStateStartLoading, this);
    Subscribe<&Self::OnStateEnter>(_gameEvents, GameEvents::Application::TallowTelemetryStateEnter, this);
    Subscribe<&Self::OnStateExit>(_gameEvents, GameEvents::Application::TallowTelemetryStateExit, this);
    Subscribe<&Self::OnNavTransitionBegin>(_navigationService->NavTransitionBegin, this);
    onInitialized();
}

TelemetryStateInfo PageViewTelemetryProvider::PopActiveState() {
    TelemetryStateInfo top = GetActiveStateInfo();
    if (HaveActiveState()) _stateStack.pop_back();
    return top;
}

void PageViewTelemetryProvider::OverrideStateInfoId(const std::string& id) {
    if (TallowTelemetryState* state = GetActiveStateInfo().State) state->TelemetryId = id;
}

bool PageViewTelemetryProvider::TryUpdatePageInfo(const std::string& eventType, const std::string& nextPageId,
                                                  TelemetryPageInfo& info) {
    auto page = std::ranges::find(_telemetryPageInfos, eventType, &TelemetryPageInfo::TelemetryEventType);
    if (page == _telemetryPageInfos.end()) page = _telemetryPageInfos.insert(page, {eventType});
    const bool isNew = page->NextPageId != nextPageId;
    if (isNew) {
        const DateTime now = _serverClock->Now();
        page->EnterTime = page->NextPageId.empty() ? now : page->ExitTime;
        page->ExitTime = now;
        page->CurrentPageId = std::exchange(page->NextPageId, nextPageId);
    }
    info = *page;
    return isNew;
}

void PageViewTelemetryProvider::OnStateStartLoading(const TallowTelemetryState& state) {
    _stateStack.push_back({.State = PageOf(&state.State()), .StartLoadingTime = _serverClock->Now()});
}

void PageViewTelemetryProvider::OnStateEnter(const TallowTelemetryState&) {
    if (HaveActiveState()) _stateStack.back().EnterTime = _serverClock->Now();
}

void PageViewTelemetryProvider::OnStateExit(const TallowTelemetryState&) {
    if (HaveActiveState()) _stateStack.back().ExitTime = _serverClock->Now();
}

void PageViewTelemetryProvider::OnNavTransitionBegin(std::string_view transitionName) {
    TallowTelemetryState* next = FindDestination(transitionName);
    if (!next || !HaveActiveState()) return;
    if (next->IsExitNode)
        next = PageOf(_navigationService->GetCurrentState(
            _navigationBehaviour->ReadOnlyNavSpaces().front().NavSpaceId));
    _stateStack.back().NextState = next;
}

TallowTelemetryState* PageViewTelemetryProvider::FindDestination(std::string_view transitionName) const {
    for (const StatelyNavSpaceModel& space : _navigationBehaviour->ReadOnlyNavSpaces()) {
        const StatelyState* current = _navigationService->GetCurrentState(space.NavSpaceId);
        if (const StatelyState* destination =
                current ? current->GetTransitionDestination(transitionName) : nullptr)
            return PageOf(destination) ? PageOf(destination) : PageOf(destination->StateMachine());
    }
    return nullptr;
}

INJECT_FIELDS(PageViewTelemetryDispatcher, BaseTelemetryDispatcher, _provider, _gameEvents, _frames)

void PageViewTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = PageViewTelemetryDispatcher;
    Larkhill::Subscribe<&Self::OnAppReset>(_frames->OnApplicationExit, this);
    Subscribe<&Self::LogPageVisitedEvent>(_gameEvents, GameEvents::PageTelemetry::LogPageVisitedEvent, this);
    onInitialized();
}

void PageViewTelemetryDispatcher::OnAppReset() { _gameEvents->Unsubscribe(this); }

void PageViewTelemetryDispatcher::PageVisited() {
    if (!_provider->HaveActiveState()) return;
    const TelemetryStateInfo visit = _provider->PopActiveState();
    Tracking::BeaconPageViewEvent event(visit.State ? visit.State->TelemetryEventType : "Unknown",
                                        PageIdOf(visit.NextState));
    event.setNavigatedFrom(PageIdOf(visit.State));
    event.setTimeSpent(ToDuration((visit.ExitTime - visit.EnterTime).TotalSeconds()));
    event.setLoadDuration(ToDuration((visit.EnterTime - visit.StartLoadingTime).TotalMilliseconds()));
    LogEvent(std::move(event));
}

void PageViewTelemetryDispatcher::LogPageVisitedEvent(const TelemetryPageInfo& page) {
    const TelemetryStateInfo visit = _provider->GetActiveStateInfo();
    const bool isFirstPage = page.CurrentPageId.empty();
    Tracking::BeaconPageViewEvent event(
        page.TelemetryEventType, page.NextPageId.empty() ? PageIdOf(visit.NextState) : page.NextPageId);
    event.setNavigatedFrom(isFirstPage ? PageIdOf(visit.State) : page.CurrentPageId);
    const TimeSpan stay = page.ExitTime - (isFirstPage ? visit.EnterTime : page.EnterTime);
    event.addParameterAsUInt("pgdur", ToDuration(stay.TotalSeconds()), true);
    LogEvent(std::move(event));
}

}  // namespace Tallow

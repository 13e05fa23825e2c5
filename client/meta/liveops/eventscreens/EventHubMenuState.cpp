#include "client/meta/liveops/eventscreens/EventHubMenuState.h"

#include "client/ui/stately/INavigationService.h"

namespace Tallow {

void EventHubMenuState::OnEnterSubstate() { _navigationService->HandleNavigationRequest("open_event_hub"); }

}  // namespace Tallow

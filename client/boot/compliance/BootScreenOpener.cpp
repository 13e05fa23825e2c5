#include "client/boot/compliance/BootScreenOpener.h"

#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(BootScreenOpener, Larkhill::Object, _navigationService, _loadingScreenController)

void BootScreenOpener::Open(std::string_view transitionName) {
    Subscribe<&BootScreenOpener::OnTransitionComplete>(_navigationService->NavTransitionComplete, this);
    _navigationService->HandleNavigationRequest(transitionName);
}

void BootScreenOpener::OnTransitionComplete() {
    Unsubscribe<&BootScreenOpener::OnTransitionComplete>(_navigationService->NavTransitionComplete, this);
    _loadingScreenController->HideLoadingScreen();
}

}  // namespace Tallow

#include "client/boot/compliance/BootScreenOpener.h"

#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

INJECT_FIELDS(BootScreenOpener, Larkhill::Object, _navigationService, _loadingScreenController)

void BootScreenOpener::Open(std::string_view transitionName) {
    _navigation.Navigate(*_navigationService, transitionName,
                         [this] { _loadingScreenController->HideLoadingScreen(); });
}

}  // namespace Tallow

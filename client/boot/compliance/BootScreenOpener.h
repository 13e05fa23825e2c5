#pragma once

#include <string_view>

#include "client/gameflow/loading/NavigationWait.h"

namespace Tallow {

class INavigationService;
class LoadingScreenController;

// Opens a screen on which a step of the boot asks the player something. Hides the loading screen once that
// screen is open.
class BootScreenOpener final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Open(std::string_view transitionName);

  private:
    INavigationService* _navigationService = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    NavigationWait _navigation;
};

}  // namespace Tallow

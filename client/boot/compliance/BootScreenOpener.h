#pragma once

#include <string_view>

#include "client/gameflow/loading/NavigationWait.h"

namespace Tallow {

class INavigationService;
class LoadingScreenController;

// Opens a screen for a step of the boot that asks the player something, and then hides the loading screen.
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

#pragma once

#include <string_view>

#include "client/gameflow/loading/NavigationWait.h"

namespace Tallow {

class INavigationService;
class LoadingScreenController;

// For steps of the boot that have a question: opens a screen, and then takes the loading screen away.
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

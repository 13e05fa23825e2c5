#pragma once

#include <string_view>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class INavigationService;
class LoadingScreenController;

// For steps of the boot that have a question: opens a screen, and then takes the loading screen away.
class BootScreenOpener final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Open(std::string_view transitionName);

  private:
    void OnTransitionComplete();

    INavigationService* _navigationService = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
};

}  // namespace Tallow

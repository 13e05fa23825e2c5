#pragma once

#include <optional>

#include "client/gameflow/hub/GameStateResources.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// A menu within the older hub. Open its screen in OnEnterSubstate: once the screen is open, the entry is
// complete.
class GameHubSubstate : public TallowGameStateBase {
    INJECTABLE();

  public:
    void SetResources(GameStateResources resources) { _stateResources = std::move(resources); }

  protected:
    virtual void OnEnterSubstate() {}
    virtual void OnExitSubstate() {}

    INavigationService* _navigationService = nullptr;

  private:
    void OnEnter() final;
    void OnExit() final;

    std::optional<GameStateResources> _stateResources;
    NavigationWait _navigation;
};

}  // namespace Tallow

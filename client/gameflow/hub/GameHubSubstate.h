#pragma once

#include <optional>

#include "client/gameflow/hub/GameStateResources.h"
#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// A menu within GameHubState. OnEnterSubstate must open the menu's screen: the menu counts as entered once
// that screen is open.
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

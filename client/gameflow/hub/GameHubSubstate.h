#pragma once

#include "client/gameflow/loading/NavigationWait.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Tallow {

// A menu within GameHubState. OnEnterSubstate must open the menu's screen: the menu counts as entered once
// that screen is open.
class GameHubSubstate : public TallowGameStateBase {
    INJECTABLE();

  protected:
    virtual void OnEnterSubstate() {}
    virtual void OnExitSubstate() {}

    INavigationService* _navigationService = nullptr;

  private:
    void OnEnter() final;
    void OnExit() final;

    NavigationWait _navigation;
};

}  // namespace Tallow

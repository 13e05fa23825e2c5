#pragma once

#include "client/gameflow/hub/GameHubSubstate.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

// The collection as a menu of the older hub, which only tests install.
class TeamManagerState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "TeamManagerState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuTeamManager; }

  private:
    void OnEnterSubstate() override { _navigationService->HandleNavigationRequest("enter_team"); }
};

}  // namespace Tallow

#pragma once

#include "client/gameflow/hub/GameHubSubstate.h"

namespace Tallow {

// The events menu of the older hub. GameHubSubstateBuilder does not add this state, so it is never entered.
class EventHubMenuState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "EventHubMenuState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuEventHub; }

  private:
    void OnEnterSubstate() override;
};

}  // namespace Tallow

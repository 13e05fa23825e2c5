#pragma once

#include "client/gameflow/hub/GameHubSubstate.h"

namespace Tallow {

// The events menu of the older hub. Only tests enter it, because GameHubSubstateBuilder does not add it.
class EventHubMenuState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "EventHubMenuState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuEventHub; }

  private:
    void OnEnterSubstate() override;
};

}  // namespace Tallow

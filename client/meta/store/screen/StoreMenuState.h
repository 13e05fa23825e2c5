#pragma once

#include "client/gameflow/hub/GameHubSubstate.h"

namespace Tallow {

// The store's menu of the older hub, which only tests install.
class StoreMenuState final : public GameHubSubstate {
  public:
    std::string_view Name() const override { return "StoreMenuState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::MenuStore; }

  private:
    void OnEnterSubstate() override;
};

}  // namespace Tallow

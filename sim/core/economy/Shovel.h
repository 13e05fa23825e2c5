#pragma once

#include "sim/core/runtime/SimSystem.h"

class ChangeShovelCooldownStateMessage;

// The shovel removes plants from the board. Each use starts its cooldown, unless the cooldown is disabled or
// resources are unlimited.
namespace TallowSimCoreLib {

namespace Game::ShovelController {

bool IsShovelOnCooldown(GameContext& context);  // call only in a battle with a shovel
void ResetCooldown(GameContext& context);

// Disables or enables the shovel's cooldown. If the cooldown is disabled while it is running, the shovel is
// ready at once.
void ChangeShovelCooldownState(GameContext& context, const ChangeShovelCooldownStateMessage& message);

}  // namespace Game::ShovelController

namespace Systems {

class ShovelSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
    void Update() override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib

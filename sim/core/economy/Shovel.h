#pragma once

#include "sim/core/runtime/SimSystem.h"

class ChangeShovelCooldownStateMessage;

// The shovel takes plants off the board. It rests after that, unless that is switched off or resources are
// unlimited.
namespace TallowSimCoreLib {

namespace Game::ShovelController {

bool IsShovelOnCooldown(GameContext& context);  // in a battle that has one
void ResetCooldown(GameContext& context);

// The shovel becomes ready at once when it need not rest any more.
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

#pragma once

#include "sim/core/runtime/SimSystem.h"

class RemovePreviewZombiesMessage;

// Before a battle the player sees the zombies to come. They stand on the lawn, but in no lane and on no cell,
// and have no abilities.
namespace TallowSimCoreLib {

namespace Game::ZombiePreviews {

void RemovePreviews(GameContext& context, const RemovePreviewZombiesMessage& message);

}  // namespace Game::ZombiePreviews

namespace Systems {

class ZombiePreviewSystem final : public SimSystem {
  public:
    using SimSystem::SimSystem;
    void Start(const GameInitMessage& init) override;
};

}  // namespace Systems

}  // namespace TallowSimCoreLib

#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::SaveStateFactory {

// Everything that the battle needs to go on where it stands.
std::shared_ptr<const GameInitState> CreateFullSaveState(GameContext& context);

// What the next stage starts with: the units and all that the player has, but no attack in progress, no
// projectiles, and neither tick nor waves.
std::shared_ptr<const GameInitState> CreateTacoTimeSaveState(GameContext& context);

// Marks of the units that no save keeps: start-up makes slopes and boss obstacles again, and a preview is
// over.
inline constexpr ComponentMask UnsavedUnits =
    MaskOf<BossObstacleComponent, InclineComponent, PreviewZombie>();

}  // namespace TallowSimCoreLib::Game::SaveStateFactory

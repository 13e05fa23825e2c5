#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::SaveStateFactory {

// Returns everything that the battle needs to continue where it is now.
std::shared_ptr<const GameInitState> CreateFullSaveState(GameContext& context);

// Returns what the next stage starts with: the units and all that the player has. Leaves out attacks in
// progress, projectiles, the current tick and the waves.
std::shared_ptr<const GameInitState> CreateTacoTimeSaveState(GameContext& context);

// Units with one of these components are not saved. Slopes and boss obstacles are created again at every
// start. Previews are shown only before the battle.
inline constexpr ComponentMask UnsavedUnits =
    MaskOf<BossObstacleComponent, InclineComponent, PreviewZombie>();

}  // namespace TallowSimCoreLib::Game::SaveStateFactory

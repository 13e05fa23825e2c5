#pragma once

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/runtime/GameContext.h"

namespace TallowSimCoreLib::Game::SaveStateFactory {

// Returns what the battle needs to continue where it is now. A few things are lost, such as sun that lies on
// the board (kOmissions in SaveCheck.cpp lists them all).
std::shared_ptr<const GameInitState> CreateFullSaveState(GameContext& context);

// Returns what the next stage starts with, such as the units, the sun and the score. Leaves out attacks in
// progress, projectiles, the current tick and the waves.
std::shared_ptr<const GameInitState> CreateTacoTimeSaveState(GameContext& context);

// Units with one of these components are not saved. Slopes and boss obstacles are created again at every
// start. Previews are shown only before the battle.
inline constexpr ComponentMask UnsavedUnits =
    MaskOf<BossObstacleComponent, InclineComponent, PreviewZombie>();

}  // namespace TallowSimCoreLib::Game::SaveStateFactory

#pragma once

#include <cstdint>
#include <optional>

#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/values/UnitProgression.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Game {

class GameEntity;

// How to make a unit. Name what differs from the defaults:
//
//     UnitSpawner::SpawnUnit(context, {.Id = id, .Position = BoardUtil::GetPosition(cell)});
struct UnitSpawnArgs {
    UnitId Id = UnitId::Invalid;
    UnitProgression Progression = {};
    Game::Position Position = {};
    bool IsPromoted = false;
    std::optional<UnitState> CloneState = {};  // gives health, armor and material in place of the definition
    bool UseExactPosition = false;             // else the unit is moved to the middle of its cells
    bool GeneratesNoScore = false;
    bool IsBossObstacle = false;  // a new one is made when the battle is restored
    int32_t AbilityId = -1;       // that makes it
    InstanceId SourceId = InstanceId::InvalidId;
    const GameEntity* TargetToCopy = nullptr;  // as the next three say
    bool CopyPrefabOrAltChoice = false;
    bool CopyBounceMovement = false;
    bool CopyOrientation = false;
    int32_t DropTableId = 0;
    std::optional<int32_t> AfterSpawnActionDelayOverrideTicks = {};  // in place of the unit's own; 0 for none
};

}  // namespace TallowSimCoreLib::Game

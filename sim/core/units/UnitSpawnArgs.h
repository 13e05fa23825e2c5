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

// The arguments for spawning a unit. Name only those that differ from the defaults:
//
//     UnitSpawner::SpawnUnit(context, {.Id = id, .Position = BoardUtil::GetPosition(cell)});
struct UnitSpawnArgs {
    UnitId Id = UnitId::Invalid;
    UnitProgression Progression = {};
    Game::Position Position = {};
    bool IsPromoted = false;
    std::optional<UnitState> CloneState = {};  // the unit copies its health, armor and material from here
    bool UseExactPosition = false;             // false: a unit of several cells is centred (see AddPosition)
    bool GeneratesNoScore = false;
    bool IsBossObstacle = false;  // true: the unit is not saved, because every start creates it again
    int32_t AbilityId = -1;       // the ability that spawns the unit
    InstanceId SourceId = InstanceId::InvalidId;
    const GameEntity* TargetToCopy = nullptr;  // the next three fields say what to copy from this entity
    bool CopyPrefabOrAltChoice = false;
    bool CopyBounceMovement = false;
    bool CopyOrientation = false;
    int32_t DropTableId = 0;
    // Replaces the delay in the unit's definition. 0 means no delay.
    std::optional<int32_t> AfterSpawnActionDelayOverrideTicks = {};
};

}  // namespace TallowSimCoreLib::Game

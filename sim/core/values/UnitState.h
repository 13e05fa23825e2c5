#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/values/StatValue.h"
#include "sim/core/values/UnitProgression.h"

namespace TallowSimCoreLib::Game {

// A stat that has modifiers. BaseValue is the value without the modifiers, and CurrentValue the value with
// them.
struct ModifiedStatData {
    StatType Type;
    int32_t BaseValue;
    int32_t CurrentValue;

    std::string ToString() const;
};

// A snapshot of a unit, as events give it to code outside the simulation.
struct UnitState {
    Game::UnitId UnitId = Game::UnitId::Invalid;
    Game::InstanceId InstanceId = Game::InstanceId::InvalidId;
    UnitProgression Progression = {};
    bool IsPromoted = false;
    bool IsSuperCharged = false;
    Game::Position Position = {};
    DirectionType Orientation = DIRECTION_TYPE_NONE;
    StatValue Health = {};
    StatValue CombinedArmor = {};
    bool IsArming = false;
    bool IsSummoningIn = false;
    bool IsPushing = false;
    Game::InstanceId PusheeId = Game::InstanceId::InvalidId;
    bool IsGridCellOccupier = false;
    UnitMaterialType Material = MATERIAL_INVALID;
    int32_t SizePercent = 0;
    bool IsStored = false;
    Game::InstanceId Storer = Game::InstanceId::InvalidId;
    bool IsVisibleWhileStored = false;
    bool IsStoring = false;
    std::vector<int32_t> StoredUnits = {};
    bool StoredUnitsAreVisible = false;
    int32_t StateId = 0;
    int32_t TransformationId = 0;
    bool TransformationOnlyChangeAnimationState = false;
    Game::Position Speed = {};
    int32_t SpeedXInCentigridsPerSecond = 0;
    bool ArmorStopsDamage = false;
    // The unit whose appearance this unit copies.
    Game::InstanceId CopyPrefabOrAltChoice = Game::InstanceId::InvalidId;
    Game::InstanceId SourceId = Game::InstanceId::InvalidId;  // the unit that created this unit
    int32_t SourceAbilityId = -1;
    int32_t DropTableId = 0;
    std::vector<StatValue> ArmorStacks = {};
    std::vector<GridCell> OccupiedCells = {};
    std::vector<ModifiedStatData> ModifiedStats = {};

    std::string ToString() const;  // on one line
};

}  // namespace TallowSimCoreLib::Game

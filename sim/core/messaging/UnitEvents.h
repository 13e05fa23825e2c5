#pragma once

// Events about units and the cells on which they stand.
//
// All event structs are plain values. The code that raises an event sets their fields, and handlers only read
// them. The compiler does not warn if a field is left out: the field then has its default value.

#include <cstdint>
#include <vector>

#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/geometry/GridCell.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/values/StatValue.h"
#include "sim/core/values/UnitState.h"

namespace TallowSimCoreLib::Messaging {

struct UnitSpawnedEventArgs {
    Game::UnitState UnitState;
};

// Raised for each unit that is restored from a save. New units raise UnitSpawned instead.
struct UnitInitializedEventArgs {
    Game::UnitState UnitState;
};

struct UnitUnstoredEventArgs {
    Game::UnitState UnitState;
};

struct PlantMovedEventArgs {
    Game::UnitState UnitState;  // the plant's state on its new cell
};

struct StoredUnitEventArgs {
    Game::InstanceId SourceId;  // the unit that stores the other one
    Game::InstanceId TargetId;  // the unit that is stored
    bool IsVisible;
};

struct UnitSummonedEventArgs {
    Game::InstanceId InstanceId;
    Game::Position Position;
};

struct UnitRemovedEventArgs {
    Game::InstanceId InstanceId;
    bool ReachedHouse = false;
};

// Raised when a unit dies, and when sun, a boost or a projectile leaves the board. For units that leave the
// board alive, see UnitRemovedEventArgs.
struct SimObjectDiedEventArgs {
    Game::InstanceId InstanceId;
    bool RemoveDeadUnit = false;
};

struct UnitLevelChangedEventArgs {
    Game::InstanceId InstanceId;
    int32_t Level;
    StatValue Health;
};

struct UnitsPromotedEventArgs {
    std::vector<InstanceId> PromotedUnitInstanceIds;
};

struct UnitPromotedByAbilityEventArgs {
    Game::InstanceId InstanceId;
};

struct UnitPromotedByTacoChargeEventArgs {
    Game::InstanceId InstanceId;
};

struct UnitTransformedEventArgs {
    Game::InstanceId InstanceId;
    int32_t TransformationId;
    bool OnlyChangeAnimationState;
};

struct UnitArmedEventArgs {
    Game::InstanceId InstanceId;
};

struct UnitUnarmedEventArgs {
    Game::InstanceId InstanceId;
};

struct UnitsDetachedEventArgs {
    InstanceId PusherId;
    InstanceId PusheeId;
};

struct ChangedStateEventArgs {
    InstanceId UnitInstanceId;
    int32_t StateId;
};

struct MaterialChangedEventArgs {
    Game::InstanceId InstanceId;
    UnitMaterialType Material;
};

struct HitboxChangedEventArgs {
    Game::InstanceId InstanceId;
    Position NewHitboxSize;
};

struct MoveBehaviorStartedEventArgs {
    Game::InstanceId InstanceId;
};

struct IdleBehaviorStartedEventArgs {
    Game::InstanceId InstanceId;
};

struct ZombiePreviewSpawnedEventArgs {
    UnitState PreviewUnit;
};

struct ZombiePreviewRemovedEventArgs {
    Game::InstanceId InstanceId;
};

struct GoalReachedEventArgs {
    InstanceId IdOfUnitThatReachedGoal;
};

struct PointOfLossEventArgs {
    InstanceId ZombieInstanceId;
};

// Raised when a unit was added to a cell or removed from it. If the unit covers several cells, the event is
// raised for each of these cells.
struct CellOccupancyChangedEventArgs {
    Game::InstanceId InstanceId;
    GridCell Cell;
    bool UnitWasAdded;
    bool IsOccupied;  // true if any unit occupies the cell after the change
};

struct CellRestrictionChangedEventArgs {
    UnitGridCellArea RestrictedArea;
};

}  // namespace TallowSimCoreLib::Messaging

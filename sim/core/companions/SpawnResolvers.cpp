#include "sim/core/companions/SpawnResolvers.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/companions/Companions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/Shapes.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/targeting/RangeUtil.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetIds.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/targeting/TargetPrioritizer.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/units/UnitDefinitionExtensions.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitSpawnArgs.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/units/UnitStateFactory.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/values/Multitudes.h"
#include "sim/core/values/UnitProgression.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using SpawnUnitAction = PayloadAction::SpawnUnitAction;
using MakeSpawnUnitAction = PayloadAction::MakeSpawnUnitAction;

int32_t DrawSpawnOffset(GameContext& context, const SpawnUnitAction& spawn) {
    if (!spawn.HasRandomSpawnOffset()) return 0;
    return RangeUtil::ChooseInRange(context.Rng, context.Parameters.SpawnAbilitySpawnOffset) *
           BoardUtil::WorldUnitsPerCentiTile;
}

UnitSpawnArgs CreateSpawnArgs(const SpawnUnitAction& spawn, const PayloadComponent& payload,
                              const GameEntity& target) {
    Position position = Position::FromComponent(target.Get<PositionComponent>());
    position.X = (spawn.SpawnAtExactXPosition() ? spawn.XPosition() : position.X) + spawn.PlacementOffsetX();
    return {.Id = spawn.UnitId(),
            .Progression = UnitProgression::FromMessage(spawn),
            .Position = position,
            .IsPromoted = spawn.IsPromoted(),
            .UseExactPosition = spawn.SpawnAtExactXPosition(),
            .GeneratesNoScore = spawn.SpawnedUnitsGenerateNoScore(),
            .AbilityId = payload.AbilityId(),
            .SourceId = payload.SourceId(),
            .TargetToCopy = &target,
            .CopyPrefabOrAltChoice = spawn.CopyPrefabOrAltChoiceOfTarget(),
            .CopyBounceMovement = spawn.CopyBounceOfTarget(),
            .CopyOrientation = spawn.CopyOrientationOfTarget()};
}

void MakeCloneOf(const GameEntity& original, UnitSpawnArgs& args) {
    args.CloneState = UnitStateFactory::CreateFrom(original);
    args.Id = args.CloneState->UnitId;
    args.IsPromoted = args.CloneState->IsPromoted;
}

// Returns the cells of the whole board on which the unit may be spawned. The caller must still pick those in
// the target pattern.
GridCellModel::CellList FindCandidateCells(GameContext& context, const MakeSpawnUnitAction& make,
                                           bool isOccupier) {
    GridCellModel::CellList cells;
    const bool withPlants = make.TargetType() == SPAWN_TARGET_CELLS_WITH_PLANTS;
    if (withPlants || make.TargetType() == SPAWN_TARGET_CELLS_WITH_PLANTS_OR_VACANT) {
        cells = withPlants ? context.GridCells.CellsOccupiedByOnlyPlants()
                           : context.GridCells.CellsOccupiedByOnlyPlantsOrVacant();
        if (!cells.empty() || make.FallbackBehaviour() != FALLBACK_PICK_RANDOM_FROM_TARGET_AREA) return cells;
    }
    for (GameEntity& cell : isOccupier ? context.GridCells.VacantCells() : context.GridCells.Cells())
        cells.push_back(&cell);
    return cells;
}

TargetIds PickSpawnCells(GameContext& context, const MakeSpawnUnitAction& make, const GameEntity& unit,
                         bool isOccupier) {
    Position origin = Position::FromComponent(unit.Get<PositionComponent>());
    DirectionType orientation = unit.Get<OrientationComponent>().Value();
    if (make.RowLocality() == TARGET_RELATIVE_TO_BOARD_ORIGIN) origin.Z = 0;
    if (make.ColumnLocality() == TARGET_RELATIVE_TO_BOARD_ORIGIN) {
        origin.X = 0;
        orientation = DIRECTION_TYPE_RIGHT;
    }

    const GridCellModel::CellList candidates = FindCandidateCells(context, make, isOccupier);
    TargetIds cellIds;
    for (const TargetArea& area :
         context.TargetPatternDatabase.GetPattern(make.TargetPatternId()).TargetAreas()) {
        const Rect rect = TargetDetector::GetAttackRect(area, origin, orientation);
        for (const GameEntity* cell : candidates)
            if (rect.Contains(cell->Get<PositionComponent>().X(), cell->Get<PositionComponent>().Z()))
                cellIds.Add(cell->Id());
    }
    TargetPrioritizer::FilterForChosenTargetsInRandomOrder(context, cellIds, make.NumSpawnLocations());
    return cellIds;
}

GameEntity& CreateSpawnPayload(GameContext& context, const MakeSpawnUnitAction& make,
                               const GameEntity& parent, const GameEntity& unit) {
    GameEntity& payload =
        PayloadFactory::CreatePayloadEntity(context, unit, unit.Id(), unit.Get<PositionComponent>(), parent);
    const auto& levels = unit.Get<LevelsComponent>();
    SpawnUnitAction& spawn = *payload.Get<PayloadComponent>().MutableActions()->Add()->MutableSpawnUnit();
    spawn.SetUnitId(make.UnitId());
    spawn.SetUnitLevel(levels.UnitLevel());
    spawn.SetPlantFoodLevel(levels.PlantFoodLevel());
    spawn.SetPromotionLevel(levels.PromotionLevel());
    spawn.SetIsPromoted(unit.Has<PromotedComponent>());
    spawn.SetMinNumUnits(make.NumUnitsPerSpawnLocation());
    spawn.SetMaxNumUnits(make.NumUnitsPerSpawnLocation());
    spawn.SetSpawnDelayBetweenUnits(make.DelayBetweenSpawnsPerLocation());
    spawn.SetHasRandomSpawnOffset(make.HasRandomSpawnOffset());
    return payload;
}

}  // namespace

void SpawnUnitResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                GameEntity& target) {
    const SpawnUnitAction& spawn = action.SpawnUnit();
    UnitSpawnArgs args = CreateSpawnArgs(spawn, payload.Get<PayloadComponent>(), target);
    GameEntity* source = UnitFinder::FindUnit(context, args.SourceId);
    if (spawn.CloneSelf() && source == nullptr) return;
    if (spawn.CloneSelf()) MakeCloneOf(*source, args);

    // Both calls draw a random number even if there is nothing to choose. Replays depend on that.
    const int32_t firstDelayInMs =
        context.Rng.Next(spawn.MinInitialSpawnDelay(), spawn.MaxInitialSpawnDelay() + 1);
    const int32_t count =
        context.Rng.Next(LimitMultitude(spawn.MinNumUnits()), LimitMultitude(spawn.MaxNumUnits()) + 1);
    const int32_t x = args.Position.X;
    for (int32_t index = 0; index < count && UnitFinder::HasRoomForUnit(context); ++index) {
        const int32_t ticks =
            TallowSimTime::ConvertMsToTicks(firstDelayInMs + index * spawn.SpawnDelayBetweenUnits());
        if (index > 0 || !spawn.AttachFirstUnit()) {
            args.Position.X = x + DrawSpawnOffset(context, spawn);
            UnitSpawner::SpawnUnit(context, args, ticks);
        } else if (source != nullptr && !source->Has<PusherComponent>()) {
            PusheeSpawner::SpawnPushee(context, {.Pusher = *source,
                                                 .PusheeId = spawn.UnitId(),
                                                 .DistanceX = DrawSpawnOffset(context, spawn),
                                                 .StaysAttachedWhenBounced = spawn.StayAttachedWhenBounced(),
                                                 .DelayInTicks = ticks});
        }
    }
}

void MakeSpawnUnitResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                    GameEntity& target) {
    const MakeSpawnUnitAction& make = action.MakeSpawnUnit();
    const UnitDefinition& definition = context.UnitDatabase.GetUnitDefinition(make.UnitId());
    const bool isOccupier = UnitDefinitionExtensions::IsGridCellOccupier(definition);
    for (InstanceId cellId : PickSpawnCells(context, make, target, isOccupier)) {
        GameEntity& shot = CreateSpawnPayload(context, make, payload, target);
        if (isOccupier) context.GridCells.AddUnitFromDefinition(definition, cellId, shot);
        ProjectileFactory::ConvertToProjectile(
            context, shot,
            {.Source = target,
             .TargetId = cellId,
             .ActionType = make.ActionType(),
             .TargetType = INVALID_TARGET,
             .EffectContext = EffectContext(target),
             .SourceAbilityEntity = payload,
             .SourcePosition = Position::FromComponent(target.Get<PositionComponent>())});
    }
}

}  // namespace TallowSimCoreLib::Game

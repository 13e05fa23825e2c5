/*
 * Builds the snapshot of a unit that spawn and preview events carry. It only reads the entity:
 * values that each unit must have are fetched with Get, and optional components are looked up with
 * Find or Has, so that a missing one leaves its field at the default. The helpers append to the
 * lists of the state and therefore expect a fresh one.
 */
#include "sim/core/units/UnitStateFactory.h"

#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/movement/SpeedUtil.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/StateComponent.proto.h"
#include "simcore/components/StoredComponent.proto.h"
#include "simcore/components/TransformationComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Used-up stacks are kept, so the client sees each stack in its place: stacks of 3/5 and 0/5 give
// a combined value of 3/10.
void AddArmor(const ArmorComponent& armor, UnitState& state) {
    state.CombinedArmor = ArmorExtensions::CalculateCombinedValue(armor);
    state.ArmorStopsDamage = armor.StopsDamage();
    for (const ArmorStack& stack : armor.Stacks())
        state.ArmorStacks.push_back({stack.CurrentArmor(), stack.TotalArmor()});
}

// The two halves are independent, as a unit can be stored in another and hold units itself.
void AddStorage(const GameEntity& unit, UnitState& state) {
    if (const auto* stored = unit.Find<StoredComponent>()) {
        state.IsStored = true;
        state.Storer = stored->StorerId();
        state.IsVisibleWhileStored = stored->IsVisible();
    }
    if (const auto* storage = unit.Find<UnitStorageComponent>()) {
        state.IsStoring = true;
        state.StoredUnits.assign(storage->UnitIds().begin(), storage->UnitIds().end());
        state.StoredUnitsAreVisible = storage->UnitsAreVisible();
    }
}

// Lists only stats that have modifiers, each with its value before and after them. Health 50 with
// a modifier of -8 is listed with 50 and 42.
void AddModifiedStats(const GameEntity& unit, UnitState& state) {
    StatExtensions::ForEachStat(unit, [&](const Stat& stat) {
        if (!stat.Modifiers().empty())
            state.ModifiedStats.push_back(
                {stat.Type(), stat.CurrentValue(), StatCalculator::Calculate(stat)});
    });
}

}  // namespace

UnitState UnitStateFactory::CreateFrom(const GameEntity& unit) {
    return CreateFrom(unit, unit.Has<PromotedComponent>(), unit.Has<DoPlantFoodComponent>());
}

// The flags come from the caller alone; the matching components are not consulted here.
UnitState UnitStateFactory::CreateFrom(const GameEntity& unit, bool isPromoted, bool isSuperCharged) {
    UnitState state{
        .UnitId = unit.Get<UnitComponent>().UnitId(),
        .InstanceId = unit.Id(),
        .Progression = UnitProgression::FromMessage(unit.Get<LevelsComponent>()),
        .IsPromoted = isPromoted,
        .IsSuperCharged = isSuperCharged,
        .Position = Position::FromComponent(unit.Get<PositionComponent>()),
        .Orientation = unit.Get<OrientationComponent>().Value(),
        .Health = {StatCalculator::Calculate(unit, HEALTH_STAT),
                   StatCalculator::Calculate(unit, MAX_HEALTH_STAT)},
        .IsArming = unit.Has<ArmingComponent>(),
        .IsSummoningIn = unit.Has<SummoningInComponent>(),
        .IsPushing = unit.Has<PusherComponent>(),
        .IsGridCellOccupier = unit.Has<CellOccupierComponent>(),
        .SizePercent = StatCalculator::Calculate(unit, SIZE_PERCENT_STAT),
    };
    // PusherComponent may only be read if it is present, hence the check.
    if (state.IsPushing) state.PusheeId = unit.Get<PusherComponent>().PusheeId();
    if (const auto* material = unit.Find<MaterialComponent>()) state.Material = material->Material();
    if (const auto* behavior = unit.Find<StateComponent>()) state.StateId = behavior->StateId();
    if (const auto* transformation = unit.Find<TransformationComponent>()) {
        state.TransformationId = transformation->TransformationId();
        state.TransformationOnlyChangeAnimationState = transformation->OnlyChangeAnimationState();
    }
    if (const auto* velocity = unit.Find<VelocityComponent>()) {
        state.Speed = Position::FromComponent(*velocity);
        // The converted speed has no direction: a Vx of -333 gives 100. The sign survives in
        // Speed.
        state.SpeedXInCentigridsPerSecond =
            SpeedUtil::GetSpeedXInCentigridsPerSecondFromWorldUnitsPerTickX(velocity->Vx());
    }
    if (const auto* armor = unit.Find<ArmorComponent>()) AddArmor(*armor, state);
    AddStorage(unit, state);
    // Computed from the unit itself and not looked up in the grid, so the cells are right even in
    // a spawn event that precedes the unit's entry there.
    for (GridCell cell : UnitGridCellArea::CreateAreaFromUnit(unit))
        state.OccupiedCells.push_back(cell);
    AddModifiedStats(unit, state);
    return state;
}

}  // namespace TallowSimCoreLib::Game

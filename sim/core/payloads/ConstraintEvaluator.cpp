#include "sim/core/payloads/ConstraintEvaluator.h"

#include <algorithm>

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/DamageTypeModifierCalculator.h"
#include "sim/core/combat/LevelDifferentialCalculator.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/RandomUtil.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/runtime/ValueComparisonUtil.h"
#include "sim/core/targeting/TagsUtility.h"
#include "sim/core/targeting/VisibleTargetEvaluator.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/units/UnitFormationUtils.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/KilledComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// A constraint, and everything that is needed to check it.
struct ConstraintCheck {
    const EffectConstraint& Constraint;
    const ConstraintScope& Scope;
    GameContext& Context;
    const GameEntity& Self;

    int32_t Calculate(const ScalableValue& value) const { return Scope.Self.Calculate(value); }
    bool Compare(int32_t observed, const ScalableValue& reference, ValueComparison comparison) const {
        return ValueComparisonUtil::Compare(observed, Calculate(reference), comparison);
    }

    // Returns the killers of the unit whose death is the trigger. The result is empty if no unit died, or if
    // it had no killer.
    const KilledComponent& Kill() const {
        const GameEntity* dead = Scope.Trigger.DeadUnit;
        return dead != nullptr && dead->Has<KilledComponent>() ? dead->Get<KilledComponent>()
                                                               : KilledComponent::default_instance();
    }
};

bool IsLeftToSharedRoll(const ConstraintCheck&) { return true; }
bool IsNeverMet(const ConstraintCheck&) { return false; }

template <class Component>
bool SelfHas(const ConstraintCheck& check) {
    return check.Self.Has<Component>();
}

template <bool (&test)(const ConstraintCheck&)>
bool Not(const ConstraintCheck& check) {
    return !test(check);
}

bool RollForProcChance(const ConstraintCheck& check) {
    return RandomUtil::RollForPercentChance(check.Context.Rng,
                                            check.Calculate(check.Constraint.ProcChance().PercentChance()));
}

bool HasCrossedHealthThreshold(const ConstraintCheck& check) {
    return check.Scope.Self.GetUnitHealthPercent() <=
           check.Calculate(check.Constraint.HealthThreshold().HealthPercent());
}

bool HasCrossedArmorThreshold(const ConstraintCheck& check) {
    return check.Scope.Self.GetUnitArmorPercent() <=
           check.Calculate(check.Constraint.ArmorThreshold().ArmorPercent());
}

bool HasVisibleTarget(const ConstraintCheck& check) {
    return VisibleTargetEvaluator::CheckVisibleTargetAndTrackLocation(check.Context, *check.Scope.Ability);
}

bool DoesNotHaveVisibleTarget(const ConstraintCheck& check) {
    return !VisibleTargetEvaluator::HasVisibleTarget(check.Context, *check.Scope.Ability);
}

bool HasPlantsOnBoard(const ConstraintCheck& check) {
    return !check.Context.GridCells.PlantOccupiedCells().empty();
}

bool IsWithinDistanceFromHouse(const ConstraintCheck& check) {
    const auto& distance = check.Constraint.DistanceFromHouse();
    return ValueComparisonUtil::Compare(
        check.Self.Get<PositionComponent>().X(),
        distance.DistanceFromHouseInCentigrids() * BoardUtil::WorldUnitsPerCentiTile, distance.Comparison());
}

bool DeadUnitIsSelf(const ConstraintCheck& check) { return check.Scope.Trigger.DeadUnit == &check.Self; }

bool DeadUnitIsZombie(const ConstraintCheck& check) {
    const GameEntity* dead = check.Scope.Trigger.DeadUnit;
    return dead != nullptr && dead->Has<ZombieComponent>();
}

bool DeadUnitWasKilledBySelf(const ConstraintCheck& check) {
    return TagsUtility::Contains(check.Kill().KillerIds(), check.Self.Id());
}

bool IsKilledByAbilityWithTags(const ConstraintCheck& check) {
    const auto& killer = check.Constraint.KilledByAbilityWithTags();
    return TagsUtility::HasAnyTags(check.Kill().KillerAbilityTags(), killer.Tags()) == killer.MustHaveTags();
}

bool HasEnoughChargesLeft(const ConstraintCheck& check) {
    const auto& charges = check.Constraint.ChargesLeft();
    return check.Compare(check.Scope.Self.GetAbilityChargesLeft(check.Scope.AbilityId), charges.ChargeCount(),
                         charges.Comparison());
}

// Compares the target's health with the threshold of the constraint. The threshold stands for damage that
// `check.Self` would deal to the target. So the threshold is first modified like damage: by the difference in
// levels and, if the constraint says so, by the damage types.
bool TargetMeetsThreshold(const ConstraintCheck& check) {
    const GameEntity* target = UnitFinder::FindUnit(check.Context, check.Scope.TargetId);
    if (target == nullptr) return false;
    const auto& threshold = check.Constraint.TargetHealthThreshold();

    int32_t health = StatCalculator::Calculate(*target, HEALTH_STAT);
    if (threshold.ShouldIncludeArmor()) health += ArmorExtensions::CalculateCombinedValue(*target).Current;

    int32_t damage = check.Calculate(threshold.Health());
    if (threshold.ShouldConsiderDamageTypes())
        damage =
            DamageTypeModifierCalculator::CalculateValue(check.Context, damage, check.Self, *target).Value;
    damage = LevelDifferentialCalculator::CalculateWithDamageResistance(check.Context, damage, check.Self,
                                                                        *target);
    return ValueComparisonUtil::Compare(health, damage, threshold.Comparison());
}

bool TargetIsUnarmored(const ConstraintCheck& check) {
    const GameEntity* target = check.Context.SimObjects.FindSimObject(check.Scope.TargetId);
    return target != nullptr && !target->Has<ArmorComponent>();
}

bool HasCorrectSunAmount(const ConstraintCheck& check) {
    const auto& sun = check.Constraint.SunAmount();
    return check.Compare(GameResourcesModel::GetResourceValue(check.Context, SUN), sun.Amount(),
                         sun.Comparison());
}

// True if enough time has passed since a unit was detached from this one, or if none was ever attached to it.
bool HasEnoughTimeSinceObstacleDetached(const ConstraintCheck& check) {
    const auto* tracker = check.Self.Find<UnitAttachmentTracker>();
    if (tracker == nullptr)
        return !check.Self.Has<FormationParentComponent>() && !check.Self.Has<PusherComponent>();
    const int32_t timeInMs = check.Calculate(check.Constraint.TimeSinceObstacleDetached().TimeInMs());
    return check.Context.CurrentTick() - tracker->DetachTimeInTicks() >=
           TallowSimTime::ConvertMsToTicks(timeInMs);
}

bool HasEnoughOrbitingProjectiles(const ConstraintCheck& check) {
    const auto& orbiters = check.Constraint.OrbitingProjectiles();
    return check.Compare(check.Scope.Self.GetUnitOrbitingProjectileCount(), orbiters.NumOrbitingProjectiles(),
                         orbiters.Comparison());
}

bool HasEnoughUnitsOnBoard(const ConstraintCheck& check) {
    const auto& units = check.Constraint.NumberOfUnits();
    int32_t count = 0;
    for (const GameEntity& unit : UnitFinder::GetAllUnits(check.Context))
        if (unit.Get<UnitComponent>().UnitId() == units.UnitId()) ++count;
    return check.Compare(count, units.NumUnits(), units.Comparison());
}

bool IsAtCorrectLevel(const ConstraintCheck& check) {
    const auto& level = check.Constraint.UnitLevel();
    return check.Compare(check.Scope.Self.GetLevelToScaleBy(level.LevelType()), level.LevelValue(),
                         level.Comparison());
}

bool IsAtCorrectTownLevel(const ConstraintCheck& check) {
    const auto& level = check.Constraint.TownLevel();
    return check.Compare(check.Context.Parameters.CurrentTownLevel, level.Level(), level.Comparison());
}

bool HasStat(const ConstraintCheck& check) {
    const auto& stat = check.Constraint.Stat();
    return check.Compare(StatCalculator::Calculate(check.Self, stat.StatType()), stat.StatValue(),
                         stat.Comparison());
}

bool IsSelfInLane(const ConstraintCheck& check) {
    const int32_t lane = check.Constraint.SelfNotInLane().Lane();
    return BoardUtil::IsRowOnBoard({.Row = lane}) &&
           check.Context.Partitions.GetUnits(lane).Contains(check.Self);
}

bool HasCorrectUnitStorageState(const ConstraintCheck& check) {
    return check.Self.Has<UnitStorageComponent>() ==
           check.Constraint.SelfHasStoredUnit().MustHaveUnitInStorage();
}

bool CanRepopulateUnitFormation(const ConstraintCheck& check) {
    return UnitFormationUtils::CanRepopulateFormation(check.Self);
}

bool HasCorrectPreviousBehavior(const ConstraintCheck& check) {
    const auto& previous = check.Constraint.PreviousBehavior();
    const auto* unit = check.Self.Find<UnitComponent>();
    const int32_t behaviorId = unit != nullptr ? unit->PreviousBehaviorId() : 0;
    return (behaviorId == previous.PreviousBehaviorId()) == previous.PreviousBehaviorMustMatch();
}

bool HasCorrectAttackerTags(const ConstraintCheck& check) {
    const GameEntity* payload = check.Scope.Trigger.SourcePayload;
    if (payload == nullptr) return false;
    const auto& attacker = check.Constraint.AttackerTags();
    const auto* tags = payload->Find<UnitTagsComponent>();
    if (tags == nullptr) return !attacker.DoesHaveTags();
    return attacker.DoesHaveTags() ? TagsUtility::HasAllTags(tags->Tags(), attacker.Tags())
                                   : !TagsUtility::HasAnyTags(tags->Tags(), attacker.Tags());
}

bool SelfHasLaneChangeCooldown(const ConstraintCheck& check) {
    return check.Self.Has<MoveToAdjacentLaneCooldownComponent>() ==
           check.Constraint.SelfHasLaneChangeCooldown().MustBeOnCooldown();
}

bool IsOnCellWithTags(const ConstraintCheck& check) {
    const auto& wanted = check.Constraint.OnCellWithTags();
    const GridCellModel& cells = check.Context.GridCells;
    const UnitGridCellArea area = UnitGridCellArea::CreateTrueLogicalAreaFromUnit(check.Self);
    switch (wanted.EvaluationType()) {
        case MUST_HAVE_ANY_OF:
            return cells.GridCellsHaveAnyTags(area, wanted.Tags());
        case MUST_HAVE_ALL_OF:
            return cells.GridCellsHaveAllTags(area, wanted.Tags());
        case MUST_NOT_HAVE_ANY_OF:
            return !cells.GridCellsHaveAnyTags(area, wanted.Tags());
        default:
            return false;
    }
}

constexpr int kInActions = static_cast<int>(ConstraintPlace::Action);
constexpr int kInTriggers = static_cast<int>(ConstraintPlace::Trigger);
constexpr int kInGroups = static_cast<int>(ConstraintPlace::TimelineGroup);
constexpr int kAnywhere = kInActions | kInTriggers | kInGroups;
constexpr int kNowhere = 0;

struct ConstraintRule {
    EffectConstraint::ConstraintCase Constraint;
    int Places;
    bool (&IsMet)(const ConstraintCheck& check);
};

// clang-format off
// How each kind of constraint is checked and where it works, in the order of the schema.
constexpr ConstraintRule kConstraintRules[] = {
    {EffectConstraint::kProcChance,                      kInActions | kInTriggers, RollForProcChance},
    {EffectConstraint::kHealthThreshold,                 kInActions | kInTriggers, HasCrossedHealthThreshold},
    {EffectConstraint::kArmorThreshold,                  kInActions | kInTriggers, HasCrossedArmorThreshold},
    {EffectConstraint::kOnlyTriggerOnce,                 kNowhere,                 IsNeverMet},
    {EffectConstraint::kMustHaveVisibleTarget,           kInTriggers,              HasVisibleTarget},
    {EffectConstraint::kMustHavePlantsOnBoard,           kInActions | kInTriggers, HasPlantsOnBoard},
    {EffectConstraint::kDistanceFromHouse,               kInActions | kInTriggers, IsWithinDistanceFromHouse},
    {EffectConstraint::kSelfDied,                        kInTriggers,              DeadUnitIsSelf},
    {EffectConstraint::kOtherUnitDied,                   kInTriggers,              Not<DeadUnitIsSelf>},
    {EffectConstraint::kZombieDied,                      kInTriggers,              DeadUnitIsZombie},
    {EffectConstraint::kOnlyTriggerNTimes,               kNowhere,                 IsNeverMet},
    {EffectConstraint::kChargesLeft,                     kInActions,               HasEnoughChargesLeft},
    {EffectConstraint::kMustNotHaveVisibleTarget,        kInTriggers,              DoesNotHaveVisibleTarget},
    {EffectConstraint::kSelfIsKiller,                    kInTriggers,              DeadUnitWasKilledBySelf},
    {EffectConstraint::kTargetHealthThreshold,           kInGroups,                TargetMeetsThreshold},
    {EffectConstraint::kTargetIsUnarmored,               kInGroups,                TargetIsUnarmored},
    {EffectConstraint::kSunAmount,                       kInActions | kInTriggers, HasCorrectSunAmount},
    {EffectConstraint::kTimeSinceObstacleDetached,       kInTriggers,              HasEnoughTimeSinceObstacleDetached},
    {EffectConstraint::kOrbitingProjectiles,             kInTriggers,              HasEnoughOrbitingProjectiles},
    {EffectConstraint::kNumberOfUnits,                   kInActions | kInTriggers, HasEnoughUnitsOnBoard},
    {EffectConstraint::kUnitLevel,                       kInActions | kInTriggers, IsAtCorrectLevel},
    {EffectConstraint::kSharedTriggerProcChance,         kInTriggers,              IsLeftToSharedRoll},
    {EffectConstraint::kSharedActionProcChance,          kInActions,               IsLeftToSharedRoll},
    {EffectConstraint::kTownLevel,                       kInActions,               IsAtCorrectTownLevel},
    {EffectConstraint::kStat,                            kInTriggers,              HasStat},
    {EffectConstraint::kSelfIsUnarmored,                 kAnywhere,                Not<SelfHas<ArmorComponent>>},
    {EffectConstraint::kSharedTimelineProcChance,        kInGroups,                IsLeftToSharedRoll},
    {EffectConstraint::kSelfNotInLane,                   kAnywhere,                Not<IsSelfInLane>},
    {EffectConstraint::kSelfIsPushing,                   kAnywhere,                SelfHas<PusherComponent>},
    {EffectConstraint::kSelfHasStoredUnit,               kAnywhere,                HasCorrectUnitStorageState},
    {EffectConstraint::kKilledByAbilityWithTags,         kInTriggers,              IsKilledByAbilityWithTags},
    {EffectConstraint::kDoesNotHaveBehaviorChangeQueued, kInTriggers,              Not<SelfHas<WillChangeBehaviorComponent>>},
    {EffectConstraint::kCanRepopulateUnitFormation,      kInTriggers,              CanRepopulateUnitFormation},
    {EffectConstraint::kPreviousBehavior,                kInActions,               HasCorrectPreviousBehavior},
    {EffectConstraint::kBossMastery,                     kNowhere,                 IsNeverMet},
    {EffectConstraint::kAttackerTags,                    kInTriggers,              HasCorrectAttackerTags},
    {EffectConstraint::kSelfHasLaneChangeCooldown,       kAnywhere,                SelfHasLaneChangeCooldown},
    {EffectConstraint::kOnCellWithTags,                  kInTriggers,              IsOnCellWithTags},
};
// clang-format on

}  // namespace

bool ConstraintEvaluator::AllMet(const ConstraintList& constraints, ConstraintPlace place,
                                 const ConstraintScope& scope) {
    // Stop at the first constraint that is not met, so that later ones draw no random numbers.
    for (const EffectConstraint& constraint : constraints) {
        const ConstraintRule* rule =
            std::ranges::find(kConstraintRules, constraint.Constraint_case(), &ConstraintRule::Constraint);
        if (rule == std::end(kConstraintRules) || (rule->Places & static_cast<int>(place)) == 0) return false;
        if (!rule->IsMet({constraint, scope, scope.Context, scope.Self.UnitEntity()})) return false;
    }
    return true;
}

}  // namespace TallowSimCoreLib::Game

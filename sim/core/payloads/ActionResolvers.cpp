#include "sim/core/payloads/ActionResolvers.h"

#include "sim/core/abilities/AbilityActionResolvers.h"
#include "sim/core/abilities/DeathTriggers.h"
#include "sim/core/board/ChangeHitboxResolver.h"
#include "sim/core/combat/ArmorResolvers.h"
#include "sim/core/combat/DamageResolvers.h"
#include "sim/core/combat/IndirectDamage.h"
#include "sim/core/combat/MaterialChanger.h"
#include "sim/core/combat/StatModifierApplicationResolver.h"
#include "sim/core/combat/StatResolvers.h"
#include "sim/core/combat/UnitHealer.h"
#include "sim/core/companions/CompanionResolvers.h"
#include "sim/core/companions/SpawnResolvers.h"
#include "sim/core/companions/UnitStorage.h"
#include "sim/core/economy/SunGenerator.h"
#include "sim/core/movement/Bounces.h"
#include "sim/core/movement/Knockback.h"
#include "sim/core/movement/LaneChanges.h"
#include "sim/core/movement/Walking.h"
#include "sim/core/powerups/PlantFoodSpender.h"
#include "sim/core/powerups/UnitPromoter.h"
#include "sim/core/projectiles/ImpactResolvers.h"
#include "sim/core/projectiles/ProjectileConsumer.h"
#include "sim/core/runtime/RandomUtil.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TagResolvers.h"
#include "sim/core/targeting/TargetValidators.h"
#include "sim/core/units/RemovalResolvers.h"
#include "sim/core/waves/DelayFutureWavesResolver.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

using namespace TargetValidators;

// Applies an action to one target, or once for the whole payload if the action takes no target.
struct Resolver {
    using TargetFunction = void(GameContext&, const PayloadAction&, GameEntity& payload, GameEntity& target);
    using PayloadFunction = void(GameContext&, const PayloadAction&, GameEntity& payload);

    constexpr Resolver(TargetFunction* resolve) : ForTarget(resolve) {}
    constexpr Resolver(PayloadFunction* resolve) : ForPayload(resolve) {}

    TargetFunction* ForTarget = nullptr;
    PayloadFunction* ForPayload = nullptr;
};

struct ActionRule {
    PayloadAction::ActionCase Action;
    TargetValidator IsValidTarget;  // null: only IsExposed is checked
    Resolver Resolve;
    bool TakesCells = false;  // false: the action skips targets that are not units
};

constexpr bool kCellsToo = true;

constexpr TargetValidator CanBeThrown = Both<HasNoKinematicMovement, IsVulnerable>;
constexpr TargetValidator CanBeShifted = Both<HasNoKinematicOrLaneMovement, IsVulnerable>;
constexpr TargetValidator CanBePushedToLane = Both<CanMoveToAdjacentLane, IsVulnerable>;

// clang-format off

// The rules for all actions of payloads, in the order in which PayloadAction declares them. If an action has
// two rules, the first is applied to all targets before the second.
constexpr ActionRule kActionRules[] = {
    {PayloadAction::kDamage,                     Both<IsUnarmored, IsVulnerable>, HealthDamageResolver::Resolve},
    {PayloadAction::kDamage,                     Both<IsArmored, IsVulnerable>,   ArmorDamageResolver::Resolve},
    {PayloadAction::kKnockback,                  IsVulnerable,                    KnockbackResolver::Resolve},
    {PayloadAction::kStatModifier,               Both<IsExposed, IsVulnerable>,   StatModifierApplicationResolver::Resolve},
    {PayloadAction::kApplyAbility,               nullptr,                         AbilityApplicationResolver::Resolve},
    {PayloadAction::kExplode,                    nullptr,                         ExplosionResolver::Resolve},
    {PayloadAction::kDestroySelf,                nullptr,                         DestroySelfResolver::Resolve},
    {PayloadAction::kChangeState,                nullptr,                         ChangeStateResolver::Resolve},
    {PayloadAction::kAddArmor,                   nullptr,                         AddArmorResolver::Resolve},
    {PayloadAction::kAutoArm,                    IsArming,                        AutoArmResolver::Resolve},
    {PayloadAction::kHeal,                       nullptr,                         HealthHealResolver::Resolve},
    {PayloadAction::kSpawnUnit,                  nullptr,                         SpawnUnitResolver::Resolve, kCellsToo},
    {PayloadAction::kMakeSpawnUnit,              nullptr,                         MakeSpawnUnitResolver::Resolve},
    {PayloadAction::kHealArmor,                  IsArmored,                       ArmorHealResolver::Resolve},
    {PayloadAction::kUnarmSelf,                  nullptr,                         UnarmSelfResolver::Resolve},
    {PayloadAction::kPushAwayFromLane,           CanBePushedToLane,               PushAwayFromLaneResolver::Resolve},
    {PayloadAction::kPullTowardLane,             CanBePushedToLane,               PullTowardLaneResolver::Resolve},
    {PayloadAction::kModifySun,                  nullptr,                         ModifySunResolver::Resolve},
    {PayloadAction::kRemoveStat,                 nullptr,                         RemoveStatResolver::Resolve},
    {PayloadAction::kHealOrAddArmor,             nullptr,                         HealOrAddArmorResolver::Resolve},
    {PayloadAction::kMoveToRandomLane,           CanMoveToRandomLane,             MoveToRandomLaneResolver::Resolve},
    {PayloadAction::kAddTag,                     nullptr,                         AddTagResolver::Resolve},
    {PayloadAction::kRemoveTag,                  nullptr,                         RemoveTagResolver::Resolve},
    {PayloadAction::kAddTargetingImmunity,       nullptr,                         AddTargetingImmunityResolver::Resolve},
    {PayloadAction::kRemoveTargetingImmunity,    nullptr,                         RemoveTargetingImmunityResolver::Resolve},
    {PayloadAction::kAddTargetingRequirement,    nullptr,                         AddTargetingRequirementResolver::Resolve},
    {PayloadAction::kRemoveTargetingRequirement, nullptr,                         RemoveTargetingRequirementResolver::Resolve},
    {PayloadAction::kPullTowardSelf,             CanBeThrown,                     PullTowardSelfResolver::Resolve},
    {PayloadAction::kTransform,                  nullptr,                         TransformResolver::Resolve},
    {PayloadAction::kChangeMovementDirection,    nullptr,                         ChangeMovementDirectionResolver::Resolve},
    {PayloadAction::kChangeStatBaseValue,        nullptr,                         ChangeStatBaseValueResolver::Resolve},
    {PayloadAction::kBounce,                     CanBeThrown,                     BounceResolver::Resolve},
    {PayloadAction::kChangeBehaviorState,        nullptr,                         ChangeBehaviorStateResolver::Resolve},
    {PayloadAction::kDeathSpotTrigger,           IsDead,                          DeathSpotTriggerResolver::Resolve},
    {PayloadAction::kSpawnPushedObstacle,        nullptr,                         SpawnPushedObstacleResolver::Resolve},
    {PayloadAction::kRestoreCharges,             nullptr,                         RestoreChargesResolver::Resolve},
    {PayloadAction::kStoreUnit,                  CanBeStored,                     StoreUnitResolver::Resolve},
    {PayloadAction::kPromoteUnit,                nullptr,                         PromoteUnitResolver::Resolve},
    {PayloadAction::kGenerateImpactActions,      nullptr,                         ImpactActionsResolver::Resolve, kCellsToo},
    {PayloadAction::kTeleportToUnit,             nullptr,                         TeleportToUnitResolver::Resolve},
    {PayloadAction::kImpact,                     nullptr,                         ImpactResolver::Resolve, kCellsToo},
    {PayloadAction::kChangeMaterial,             nullptr,                         ChangeMaterialResolver::Resolve},
    {PayloadAction::kChangeHitbox,               nullptr,                         ChangeHitboxResolver::Resolve},
    {PayloadAction::kRemoveArmorStack,           IsArmored,                       RemoveArmorStackResolver::Resolve},
    {PayloadAction::kRemoveUnit,                 nullptr,                         RemoveUnitResolver::Resolve},
    {PayloadAction::kChangeMovementSpeed,        CanMove,                         ChangeMovementSpeedResolver::Resolve},
    {PayloadAction::kApplyPlantFood,             nullptr,                         ApplyPlantFoodResolver::Resolve},
    {PayloadAction::kDetachAttachedUnit,         nullptr,                         DetachAttachedUnitResolver::Resolve},
    {PayloadAction::kRepopulateUnitFormation,    nullptr,                         RepopulateUnitFormationResolver::Resolve},
    {PayloadAction::kSetSunGenerationRate,       nullptr,                         SetSunGenerationRateResolver::Resolve},
    {PayloadAction::kDestroy,                    nullptr,                         DestroyResolver::Resolve},
    {PayloadAction::kDeflectConsumedProjectile,  nullptr,                         DeflectConsumedProjectileResolver::Resolve},
    {PayloadAction::kManualActivateAbility,      nullptr,                         ManualActivateAbilityResolver::Resolve},
    {PayloadAction::kShiftPosition,              CanBeShifted,                    ShiftPositionResolver::Resolve},
    {PayloadAction::kDelayFutureWaves,           nullptr,                         DelayFutureWavesResolver::Resolve},
    {PayloadAction::kPreventReachingGoal,        nullptr,                         PreventReachingGoalResolver::Resolve},
    {PayloadAction::kMoveSelfToTargetLane,       nullptr,                         MoveSelfToTargetLaneResolver::Resolve, kCellsToo},
};

// clang-format on

void ResolveForTargets(GameContext& context, const ActionRule& rule, const PayloadAction& action,
                       GameEntity& payload) {
    const auto& targets = payload.Get<TargetsComponent>().Targets();
    // The action may destroy the payload, for example a projectile together with the unit that it orbits.
    for (int i = 0; payload.IsAlive() && i < targets.size(); ++i) {
        GameEntity* target = context.SimObjects.FindSimObject(targets[i]);
        if (target == nullptr) continue;
        if (action.HasProcChancePerTarget() &&
            !RandomUtil::RollForPercentChance(context.Rng, action.ProcChance()))
            continue;
        if (!rule.TakesCells && !target->Has<UnitComponent>()) continue;
        if (rule.IsValidTarget != nullptr && !rule.IsValidTarget(context, payload, *target)) continue;
        if (!IsExposed(context, payload, *target)) continue;
        rule.Resolve.ForTarget(context, action, payload, *target);
    }
}

}  // namespace

void ActionResolvers::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload) {
    for (const ActionRule& rule : kActionRules) {
        if (!payload.IsAlive()) return;
        if (rule.Action != action.Action_case()) continue;
        if (rule.Resolve.ForTarget != nullptr) ResolveForTargets(context, rule, action, payload);
        if (rule.Resolve.ForPayload != nullptr) rule.Resolve.ForPayload(context, action, payload);
    }
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/payloads/ActionResolvers.h"

#include "sim/core/combat/ArmorResolvers.h"
#include "sim/core/combat/DamageResolvers.h"
#include "sim/core/combat/MaterialChanger.h"
#include "sim/core/combat/StatResolvers.h"
#include "sim/core/combat/UnitHealer.h"
#include "sim/core/economy/SunGenerator.h"
#include "sim/core/powerups/PlantFoodSpender.h"
#include "sim/core/powerups/UnitPromoter.h"
#include "sim/core/runtime/RandomUtil.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/targeting/TargetValidators.h"
#include "sim/core/units/RemovalResolvers.h"
#include "sim/core/waves/DelayFutureWavesResolver.h"
#include "simcore/components/PayloadComponent.pb.h"
#include "simcore/components/TargetsComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

using namespace TargetValidators;

// Does an action to one target, or once for the whole payload if it takes no target.
struct Resolver {
    using TargetFunction = void(GameContext&, const PayloadAction&, GameEntity& payload, GameEntity& target);
    using PayloadFunction = void(GameContext&, const PayloadAction&, GameEntity& payload);

    constexpr Resolver() = default;
    constexpr Resolver(TargetFunction* resolve) : ForTarget(resolve) {}
    constexpr Resolver(PayloadFunction* resolve) : ForPayload(resolve) {}

    TargetFunction* ForTarget = nullptr;
    PayloadFunction* ForPayload = nullptr;
};

struct ActionRule {
    PayloadAction::ActionCase Action;
    TargetValidator IsValidTarget = nullptr;  // null: every target within reach
    Resolver Resolve = {};                    // none: not written yet
};

// clang-format off

// What payloads can do, in the order of the schema. Where an action has two rules, the first goes through all targets
// before the second.
constexpr ActionRule kActionRules[] = {
    {PayloadAction::kDamage,                     Both<IsUnarmored, IsVulnerable>, HealthDamageResolver::Resolve},
    {PayloadAction::kDamage,                     Both<IsArmored, IsVulnerable>,   ArmorDamageResolver::Resolve},
    {PayloadAction::kKnockback},
    {PayloadAction::kStatModifier},
    {PayloadAction::kApplyAbility},
    {PayloadAction::kExplode},
    {PayloadAction::kDestroySelf,                nullptr,                         DestroySelfResolver::Resolve},
    {PayloadAction::kChangeState},
    {PayloadAction::kAddArmor,                   nullptr,                         AddArmorResolver::Resolve},
    {PayloadAction::kAutoArm},
    {PayloadAction::kHeal,                       nullptr,                         HealthHealResolver::Resolve},
    {PayloadAction::kSpawnUnit},
    {PayloadAction::kMakeSpawnUnit},
    {PayloadAction::kHealArmor,                  IsArmored,                       ArmorHealResolver::Resolve},
    {PayloadAction::kUnarmSelf},
    {PayloadAction::kPushAwayFromLane},
    {PayloadAction::kPullTowardLane},
    {PayloadAction::kModifySun,                  nullptr,                         ModifySunResolver::Resolve},
    {PayloadAction::kRemoveStat,                 nullptr,                         RemoveStatResolver::Resolve},
    {PayloadAction::kHealOrAddArmor,             nullptr,                         HealOrAddArmorResolver::Resolve},
    {PayloadAction::kMoveToRandomLane},
    {PayloadAction::kAddTag},
    {PayloadAction::kRemoveTag},
    {PayloadAction::kAddTargetingImmunity},
    {PayloadAction::kRemoveTargetingImmunity},
    {PayloadAction::kAddTargetingRequirement},
    {PayloadAction::kRemoveTargetingRequirement},
    {PayloadAction::kPullTowardSelf},
    {PayloadAction::kTransform,                  nullptr,                         TransformResolver::Resolve},
    {PayloadAction::kChangeMovementDirection},
    {PayloadAction::kChangeStatBaseValue,        nullptr,                         ChangeStatBaseValueResolver::Resolve},
    {PayloadAction::kBounce},
    {PayloadAction::kChangeBehaviorState},
    {PayloadAction::kDeathSpotTrigger},
    {PayloadAction::kSpawnPushedObstacle},
    {PayloadAction::kRestoreCharges},
    {PayloadAction::kStoreUnit},
    {PayloadAction::kPromoteUnit,                nullptr,                         PromoteUnitResolver::Resolve},
    {PayloadAction::kGenerateImpactActions},
    {PayloadAction::kTeleportToUnit},
    {PayloadAction::kImpact},
    {PayloadAction::kChangeMaterial,             nullptr,                         ChangeMaterialResolver::Resolve},
    {PayloadAction::kChangeHitbox},
    {PayloadAction::kRemoveArmorStack,           IsArmored,                       RemoveArmorStackResolver::Resolve},
    {PayloadAction::kRemoveUnit,                 nullptr,                         RemoveUnitResolver::Resolve},
    {PayloadAction::kChangeMovementSpeed},
    {PayloadAction::kApplyPlantFood,             nullptr,                         ApplyPlantFoodResolver::Resolve},
    {PayloadAction::kDetachAttachedUnit},
    {PayloadAction::kRepopulateUnitFormation},
    {PayloadAction::kSetSunGenerationRate,       nullptr,                         SetSunGenerationRateResolver::Resolve},
    {PayloadAction::kDestroy,                    nullptr,                         DestroyResolver::Resolve},
    {PayloadAction::kDeflectConsumedProjectile},
    {PayloadAction::kManualActivateAbility},
    {PayloadAction::kShiftPosition},
    {PayloadAction::kDelayFutureWaves,           nullptr,                         DelayFutureWavesResolver::Resolve},
    {PayloadAction::kPreventReachingGoal},
    {PayloadAction::kMoveSelfToTargetLane},
};

// clang-format on

void ResolveForTargets(GameContext& context, const ActionRule& rule, const PayloadAction& action,
                       GameEntity& payload) {
    const auto& targets = payload.Get<TargetsComponent>().Targets();
    for (int i = 0; i < targets.size(); ++i) {  // an action may add others
        GameEntity* target = context.SimObjects.FindSimObject(targets[i]);
        if (target == nullptr) continue;
        if (action.HasProcChancePerTarget() &&
            !RandomUtil::RollForPercentChance(context.Rng, action.ProcChance()))
            continue;
        if (rule.IsValidTarget != nullptr && !rule.IsValidTarget(context, payload, *target)) continue;
        if (!IsWithinReach(context, payload, *target)) continue;
        rule.Resolve.ForTarget(context, action, payload, *target);
    }
}

}  // namespace

void ActionResolvers::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload) {
    for (const ActionRule& rule : kActionRules) {
        if (rule.Action != action.Action_case()) continue;
        if (rule.Resolve.ForTarget != nullptr) ResolveForTargets(context, rule, action, payload);
        if (rule.Resolve.ForPayload != nullptr) rule.Resolve.ForPayload(context, action, payload);
    }
}

}  // namespace TallowSimCoreLib::Game

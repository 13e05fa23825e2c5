#include "sim/core/abilities/ActionGenerators.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/abilities/ChainActionGenerator.h"
#include "sim/core/combat/DamagePredictor.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadPredictedTargetResolver.h"
#include "sim/core/projectiles/ProjectileConsumer.h"
#include "sim/core/projectiles/ProjectileFactory.h"
#include "sim/core/targeting/TargetSetter.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Creates one payload for all targets.
GameEntity& CreateInstantAction(GameContext& context, GameEntity& ability,
                                const AbilityTimelineDefinition& timeline) {
    const auto& targets = TargetSetter::ChooseTargets(context, ability, timeline);
    GameEntity& payload =
        PayloadFactory::CreatePayload(context, *ability.UnitEntity, *ability.AbilityDefinition, timeline);
    PayloadPredictedTargetResolver::ResolvePredictedTargets(context, payload, targets);
    payload.Get<TargetsComponent>().MutableTargets()->MergeFrom(targets);
    payload.Set<DoActionComponent>();
    return payload;
}

bool ShouldPredictDamage(const GameEntity& projectile) {
    return projectile.Has<TargetedComponent>() &&
           PayloadExtensions::HasAction(projectile.Get<PayloadComponent>(), PayloadAction::kDamage);
}

// Creates one projectile for each target. If the ability has no targets, creates a single projectile without
// a target.
void CreateProjectiles(GameContext& context, GameEntity& ability, const AbilityTimelineDefinition& timeline,
                       const ActionTypeDefinition& actionType) {
    const auto& targets = TargetSetter::ChooseTargets(context, ability, timeline);
    if (targets.empty())
        ProjectileFactory::CreateProjectile(context, ability, timeline, actionType, InstanceId::InvalidId);
    for (const InstanceId targetId : targets) {
        GameEntity& projectile =
            ProjectileFactory::CreateProjectile(context, ability, timeline, actionType, targetId);
        if (ShouldPredictDamage(projectile)) DamagePredictor::PredictDamage(context, projectile, targetId);
    }
}

}  // namespace

void ActionGenerators::CreatePayload(GameContext& context, GameEntity& ability,
                                     const AbilityTimelineDefinition& timeline,
                                     const ActionTypeDefinition& actionType) {
    switch (actionType.ActionType_case()) {
        case ActionTypeDefinition::kMelee:
        case ActionTypeDefinition::kInstant:
            CreateInstantAction(context, ability, timeline);
            return;
        case ActionTypeDefinition::kLinearProjectile:
        case ActionTypeDefinition::kLobberProjectile:
        case ActionTypeDefinition::kOrbitingProjectile:
        case ActionTypeDefinition::kRicochetProjectile:
        case ActionTypeDefinition::kTargetedProjectile:
            return CreateProjectiles(context, ability, timeline, actionType);
        case ActionTypeDefinition::kChain:
            return ChainActionGenerator::Create(context, ability, timeline, actionType.Chain());
        case ActionTypeDefinition::kDeflectProjectile:
            return ConsumeProjectileUtil::ConsumeProjectile(context, ability,
                                                            CreateInstantAction(context, ability, timeline));
        case ActionTypeDefinition::ACTIONTYPE_NOT_SET:
            return;
    }
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/payloads/PayloadFactory.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/abilities/TimelineExtensions.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/PayloadActionBuilder.h"
#include "sim/core/payloads/SharedProcChanceConstraintEvaluator.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/runtime/UnitId.h"
#include "sim/core/targeting/FactionUtils.h"
#include "simcore/components/DamageTypeComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

struct PayloadOrigin {
    InstanceId SourceId;
    Game::UnitId UnitId;
    int32_t AbilityId;
    bool IgnoresEnemyImmunity;
};

GameEntity& CreatePayloadEntity(GameContext& context, const GameEntity& source, const PayloadOrigin& origin,
                                const PositionComponent& position) {
    GameEntity& payload = context.SimObjects.CreateSimObject();
    auto& component = payload.Add<PayloadComponent>();
    component.SetSourceId(origin.SourceId);
    component.SetSourceUnitId(origin.UnitId);
    component.SetAbilityId(origin.AbilityId);
    payload.Add<TargetsComponent>();
    payload.Add<PositionComponent>() = position;
    payload.Set<IgnoreEnemyImmunity>(origin.IgnoresEnemyImmunity);

    payload.Add<LevelsComponent>() = source.Get<LevelsComponent>();
    payload.Set<PromotedComponent>(source.Has<PromotedComponent>());
    payload.Add<OrientationComponent>() = source.Get<OrientationComponent>();
    FactionUtils::AssignFactionFrom(source, payload);
    payload.Add<DamageTypeComponent>() = source.Get<DamageTypeComponent>();
    return payload;
}

// Adds the tags to the payload. Adds UnitTagsComponent even if there are no tags. Without this component,
// resistances that work only against certain tags would reduce the payload's damage too (DamageCalculator).
void AddUnitTags(GameEntity& payload, const google::protobuf::RepeatedField<int32_t>& tags) {
    payload.GetOrAdd<UnitTagsComponent>().MutableTags()->MergeFrom(tags);
}

void AddUnitTagsFrom(GameEntity& payload, const GameEntity& other) {
    const auto* tags = other.Find<UnitTagsComponent>();
    AddUnitTags(payload, tags != nullptr ? tags->Tags() : UnitTagsComponent().Tags());
}

// Replays depend on the order in which the random numbers are drawn: first those for the constraints of all
// actions, then the one that chooses among the actions with SharedActionProcChance, then those for the
// effects.
void AddPayloadActions(GameContext& context, const GameEntity& source, GameEntity& payload,
                       const AbilityTimelineDefinition& timeline) {
    const ConstraintScope scope = {.Context = context,
                                   .Self = EffectContext(source),
                                   .AbilityId = payload.Get<PayloadComponent>().AbilityId()};
    const auto& actions = timeline.Actions();
    SharedProcChanceConstraintEvaluator evaluated(ConstraintPlace::Action);
    for (int i = 0; i < actions.size(); ++i) {
        const ConstraintList& constraints = actions[i].Constraints();
        evaluated.Add(i, ConstraintEvaluator::AllMet(constraints, ConstraintPlace::Action, scope),
                      constraints, scope.Self);
    }
    evaluated.EvaluateSharedProcChanceConstraints(context.Rng);

    PayloadActionBuilder builder(context, source, payload, scope.Self);
    for (const EvaluatedConstraints& action : evaluated)
        builder.AddAction(actions[action.Index], action.ConstraintsAreMet);
}

}  // namespace

GameEntity& PayloadFactory::CreatePayload(GameContext& context, const GameEntity& source,
                                          const AbilityDefinition& ability,
                                          const AbilityTimelineDefinition& timeline) {
    GameEntity& payload = Game::CreatePayloadEntity(context, source,
                                                    {.SourceId = source.Id(),
                                                     .UnitId = source.Get<UnitComponent>().UnitId(),
                                                     .AbilityId = ability.Id(),
                                                     .IgnoresEnemyImmunity = ability.IgnoreEnemyImmunity()},
                                                    source.Get<PositionComponent>());

    AddPayloadActions(context, source, payload, timeline);

    AddUnitTags(payload, TimelineExtensions::GetTargetingDefinition(timeline, ability).Tags());
    AddUnitTagsFrom(payload, source);
    return payload;
}

GameEntity& PayloadFactory::CreatePayloadEntity(GameContext& context, const GameEntity& source,
                                                InstanceId sourceId, const PositionComponent& position,
                                                const GameEntity& parent) {
    const auto& parentPayload = parent.Get<PayloadComponent>();
    GameEntity& payload =
        Game::CreatePayloadEntity(context, source,
                                  {.SourceId = sourceId,
                                   .UnitId = parentPayload.SourceUnitId(),
                                   .AbilityId = parentPayload.AbilityId(),
                                   .IgnoresEnemyImmunity = parent.Has<IgnoreEnemyImmunity>()},
                                  position);
    AddUnitTagsFrom(payload, parent);
    return payload;
}

GameEntity& PayloadFactory::CreateSystemPayloadEntity(GameContext& context, const GameEntity& source) {
    return Game::CreatePayloadEntity(context, source,
                                     {.SourceId = source.Id(),
                                      .UnitId = SystemUnitId,
                                      .AbilityId = SystemAbilityId,
                                      .IgnoresEnemyImmunity = false},
                                     source.Get<PositionComponent>());
}

Position PayloadFactory::GetProjectileSpawnOffset(GameContext& context, const GameEntity& source,
                                                  int32_t abilityId) {
    const AbilityDefinition* ability = context.AbilityDatabase.FindAbility(abilityId);
    if (ability != nullptr && !ability->ProjectileSpawnPoints().empty())
        return BoardUtil::ConvertToBoardPosition(ability->ProjectileSpawnPoints()[0].Position());
    if (source.Definition != nullptr && !source.Definition->ProjectileSpawnPoints().empty())
        return BoardUtil::ConvertToBoardPosition(source.Definition->ProjectileSpawnPoints()[0].Position());
    return Position::Origin;
}

}  // namespace TallowSimCoreLib::Game

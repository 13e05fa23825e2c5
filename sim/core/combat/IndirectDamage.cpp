#include "sim/core/combat/IndirectDamage.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "combat/schemas/shared/UnitAttributeDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/abilities/AbilityEffectFinder.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/AbilityEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/EffectContext.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/payloads/PayloadFactory.h"
#include "sim/core/payloads/PayloadGeneratingPayloadUtils.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/targeting/TargetDetector.h"
#include "sim/core/targeting/TargetIds.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/targeting/TargetSetter.h"
#include "sim/core/units/UnitFinder.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib {

namespace Game {

namespace {

// Creates a payload that deals this damage, and returns its list of targets, which is still empty.
TargetIds& CreateSystemDamage(GameContext& context, const GameEntity& source, int32_t damage) {
    GameEntity& payload = PayloadFactory::CreateSystemPayloadEntity(context, source);
    PayloadExtensions::AddDamageWithoutProcChance(payload.Get<PayloadComponent>(), damage);
    payload.Set<DoActionComponent>();
    return *payload.Get<TargetsComponent>().MutableTargets();
}

void AddExplosionEffects(GameContext& context, const GameEntity& explosion, GameEntity& blast) {
    const auto& carried = explosion.Get<PayloadComponent>();
    auto& dealt = blast.Get<PayloadComponent>();
    PayloadExtensions::AddDamageWithoutProcChance(dealt,
                                                  PayloadExtensions::GetValue(carried, EXPLOSION_DAMAGE));
    PayloadExtensions::SetValue(dealt, BONUS_ARMOR_DAMAGE,
                                PayloadExtensions::GetValue(carried, BONUS_ARMOR_DAMAGE));

    const AbilityEffect& effect =
        AbilityEffectFinder::FindEffect(context, carried.AbilityId(), AbilityEffect::kExplode);
    PayloadGeneratingPayloadUtils::AddActions(context, explosion, blast, blast, effect.Explode().Actions());
}

}  // namespace

void DamageReflector::ReflectDamage(GameContext& context, const GameEntity& unit, InstanceId attackerId,
                                    int32_t dealt) {
    if (dealt <= 0 || !unit.Has<ReflectDamageComponent>()) return;

    for (const UnitAttributeDefinition& attribute : unit.Definition->Attributes()) {
        if (!attribute.HasReflectDamage()) continue;
        const int32_t percent =
            EffectContext(unit).Calculate(attribute.ReflectDamage().PercentOfDamageToReflect());
        TargetIds& targets =
            CreateSystemDamage(context, unit, MathUtil::MultiplyByIntPercent(dealt, percent));

        const TargetingDefinition& targeting = attribute.ReflectDamage().Targeting();
        if (targeting.Targeting() == TARGET_TYPE_ATTACKER) {  // hits the attacker at any distance
            if (UnitFinder::FindUnit(context, attackerId) != nullptr) targets.Add(attackerId);
            TargetSetter::RemoveUnactionableTargets(context, targets, unit, targeting);
        } else {
            TargetSetter::SetTargets(context, targets, unit, targeting);
        }
    }
}

void ExplosionResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload) {
    const auto& explode = action.Explode();
    const auto& carried = payload.Get<PayloadComponent>();
    GameEntity& blast = PayloadFactory::CreatePayloadEntity(context, payload, carried.SourceId(),
                                                            payload.Get<PositionComponent>(), payload);
    if (explode.Location() == EXPLODE_RELATIVE_TO_TARGET)
        PayloadGeneratingPayloadUtils::SetPayloadLocation(context, payload, blast);
    TargetDetector::AddOverlappingTargets(
        *blast.Get<TargetsComponent>().MutableTargets(), blast,
        context.TargetPatternDatabase.GetPattern(explode.TargetPatternId()).TargetAreas(),
        UnitFinder::GetTargetableEnemies(context, payload));
    AddExplosionEffects(context, payload, blast);
    blast.Set<DoActionComponent>();
    blast.Set<NoCascadePointsComponent>(explode.NoCascadePointsIfKill());

    context.Output.Dispatch(
        ExplosionCreatedEventArgs{.Position = Position::FromComponent(blast.Get<PositionComponent>()),
                                  .RangeInCentigrids = PayloadExtensions::GetValue(carried, EXPLOSION_RANGE),
                                  .SourceId = carried.SourceId(),
                                  .PayloadId = payload.Id(),
                                  .VisualTag = explode.VisualTag()});
}

}  // namespace Game

void Systems::DamageOverTimeSystem::Update(GameEntity& unit) {
    Stat& stat = *StatExtensions::FindStat(unit, LIFE_SPAN_DOT);
    stat.SetStatTickCounter(stat.StatTickCounter() - 1);
    if (stat.StatTickCounter() > 0) return;
    stat.SetStatTickCounter(context.Parameters.DotTickRateInTicks);
    CreateSystemDamage(context, unit, StatCalculator::Calculate(stat)).Add(unit.Id());
}

}  // namespace TallowSimCoreLib

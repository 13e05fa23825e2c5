#include "sim/core/payloads/PayloadGeneratingPayloadUtils.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/payloads/ConstraintEvaluator.h"
#include "sim/core/payloads/PayloadActionBuilder.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/TargetsComponent.proto.h"

namespace TallowSimCoreLib::Game::PayloadGeneratingPayloadUtils {

EffectContext CreateEffectContext(GameContext& context, const GameEntity& parent) {
    return {parent, context.UnitDatabase.GetUnitDefinition(parent.Get<PayloadComponent>().SourceUnitId())};
}

void SetPayloadLocation(GameContext& context, const GameEntity& parent, GameEntity& payload) {
    const auto& targets = parent.Get<TargetsComponent>().Targets();
    const GameEntity* target = targets.empty() ? nullptr : context.SimObjects.FindSimObject(targets[0]);
    if (target != nullptr) payload.Get<PositionComponent>() = target->Get<PositionComponent>();
}

void AddActions(GameContext& context, const GameEntity& parent, const GameEntity& source, GameEntity& payload,
                const google::protobuf::RepeatedPtrField<AbilityActionDefintion>& actions) {
    const ConstraintScope scope = {.Context = context,
                                   .Self = CreateEffectContext(context, parent),
                                   .AbilityId = parent.Get<PayloadComponent>().AbilityId()};
    PayloadActionBuilder builder(context, source, payload, scope.Self);
    for (const AbilityActionDefintion& action : actions)
        builder.AddAction(action,
                          ConstraintEvaluator::AllMet(action.Constraints(), ConstraintPlace::Action, scope));
}

}  // namespace TallowSimCoreLib::Game::PayloadGeneratingPayloadUtils

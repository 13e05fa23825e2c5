#include "sim/core/combat/ArmorResolvers.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/combat/ArmorExtensions.h"
#include "sim/core/combat/ArmorThresholdChecker.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/values/Multitudes.h"
#include "simcore/components/ArmorComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void AddArmor(GameContext& context, const PayloadComponent& payload, GameEntity& target, bool stopsDamage) {
    const int32_t amount = PayloadExtensions::GetValue(payload, ARMOR_VALUE);
    const int32_t stacks = PayloadExtensions::GetValue(payload, ARMOR_STACKS);
    ArmorExtensions::AddArmorStacks(
        target, std::vector<StatValue>(LimitMultitude(stacks), StatValue{amount, amount}), stopsDamage);
    context.Output.Dispatch(
        ArmorAddedEventArgs{.ArmorAmount = amount,
                            .UnitInstanceId = target.Id(),
                            .CombinedArmor = ArmorExtensions::CalculateCombinedValue(target)});
}

int32_t CalculateHealAmount(const PayloadComponent& payload, const ArmorStack& stack) {
    const int32_t percent = PayloadExtensions::GetValue(payload, ARMOR_PERCENT_HEALING);
    const int32_t amount = PayloadExtensions::GetValue(payload, ARMOR_FLAT_HEALING) +
                           MathUtil::MultiplyByIntPercent(stack.TotalArmor(), percent);
    return std::min(amount, stack.TotalArmor() - stack.CurrentArmor());
}

}  // namespace

void AddArmorResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                               GameEntity& target) {
    AddArmor(context, payload.Get<PayloadComponent>(), target, action.AddArmor().StopsDamage());
}

void ArmorHealResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload,
                                GameEntity& target) {
    const auto& healing = payload.Get<PayloadComponent>();
    ArmorStack& stack = (*target.Get<ArmorComponent>().MutableStacks())[0];
    const int32_t amount = CalculateHealAmount(healing, stack);
    stack.SetCurrentArmor(stack.CurrentArmor() + amount);
    context.Output.Dispatch(
        UnitArmorHealedEventArgs{.SourceId = healing.SourceId(),
                                 .PayloadId = payload.Id(),
                                 .TargetId = target.Id(),
                                 .ArmorHealingAmount = amount,
                                 .TopStack = {stack.CurrentArmor(), stack.TotalArmor()},
                                 .CombinedArmor = ArmorExtensions::CalculateCombinedValue(target),
                                 .SourceAbilityId = healing.AbilityId()});
    ArmorThresholdChecker::CheckThreshold(context, target);
}

void HealOrAddArmorResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload,
                                     GameEntity& target) {
    if (target.Has<ArmorComponent>())
        ArmorHealResolver::Resolve(context, action, payload, target);
    else
        AddArmor(context, payload.Get<PayloadComponent>(), target, action.HealOrAddArmor().StopsDamage());
}

void RemoveArmorStackResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&,
                                       GameEntity& target) {
    ArmorExtensions::RemoveFirstStack(target);
    context.Output.Dispatch(ArmorStackRemovedEventArgs{
        .TargetId = target.Id(), .CombinedArmor = ArmorExtensions::CalculateCombinedValue(target)});
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/combat/UnitHealer.h"

#include "combat/schemas/shared/AbilityEffectDefinition.proto.h"
#include "sim/core/combat/StatCalculator.h"
#include "sim/core/combat/StatExtensions.h"
#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/payloads/PayloadExtensions.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void Heal(GameContext& context, GameEntity& target, int32_t healAmount, int32_t newHealth,
          int32_t sourceAbilityId) {
    StatExtensions::SetCurrentStatValue(target, HEALTH_STAT, newHealth);
    context.Output.Dispatch(UnitHealedEventArgs{.SourceAbilityId = sourceAbilityId,
                                                .TargetId = target.Id(),
                                                .HealAmount = healAmount,
                                                .AbsoluteHealth = newHealth});
}

}  // namespace

void UnitHealer::ApplyFullHeal(GameContext& context, GameEntity& target) {
    const int32_t health = StatCalculator::Calculate(target, HEALTH_STAT);
    const int32_t maxHealth = StatCalculator::Calculate(target, MAX_HEALTH_STAT);
    if (health != maxHealth) Heal(context, target, maxHealth - health, maxHealth, -1);
}

// Adds the payload's healing to the target's health, up to the maximum. If the health is already above the
// maximum, reduces it to the maximum.
void HealthHealResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload,
                                 GameEntity& target) {
    const auto& healing = payload.Get<PayloadComponent>();
    const int32_t health = StatExtensions::GetCurrentStatValue(target, HEALTH_STAT);
    const int32_t newHealth = std::min(health + PayloadExtensions::GetValue(healing, HEALING),
                                       StatCalculator::Calculate(target, MAX_HEALTH_STAT));
    Heal(context, target, newHealth - health, newHealth, healing.AbilityId());
}

}  // namespace TallowSimCoreLib::Game

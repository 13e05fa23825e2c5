#include "sim/core/combat/ArmorExtensions.h"

#include "simcore/components/ArmorComponent.proto.h"

namespace TallowSimCoreLib::Game {

void ArmorExtensions::AddArmorStacks(GameEntity& entity, const std::vector<StatValue>& stacks,
                                     bool stopsDamage) {
    if (stacks.empty()) return;

    ArmorComponent& armor = entity.GetOrAdd<ArmorComponent>();
    armor.SetStopsDamage(stopsDamage);
    for (StatValue value : stacks) {
        ArmorStack& stack = *armor.MutableStacks()->Add();
        stack.SetCurrentArmor(value.Current);
        stack.SetTotalArmor(value.Max);
    }
}

void ArmorExtensions::RemoveFirstStack(GameEntity& entity) {
    auto& stacks = *entity.Get<ArmorComponent>().MutableStacks();
    stacks.DeleteSubrange(0, 1);
    if (stacks.empty()) entity.Remove<ArmorComponent>();
}

StatValue ArmorExtensions::CalculateCombinedValue(const ArmorComponent& armor) {
    StatValue sum;
    for (const ArmorStack& stack : armor.Stacks()) {
        sum.Current += stack.CurrentArmor();
        sum.Max += stack.TotalArmor();
    }
    return sum;
}

StatValue ArmorExtensions::CalculateCombinedValue(const GameEntity& entity) {
    const auto* armor = entity.Find<ArmorComponent>();
    return armor != nullptr ? CalculateCombinedValue(*armor) : StatValue{};
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/combat/StatModifierFactory.h"

#include "sim/core/runtime/TallowSimTime.h"

namespace TallowSimCoreLib::Game {

StatModifier StatModifierFactory::Create(const EffectContext& effectContext, const ModifierData& data,
                                         const EffectDuration& duration) {
    StatModifier modifier;
    modifier.SetType(data.Stat());
    modifier.SetValueType(data.ValueType());
    modifier.SetValue(effectContext.Calculate(data.Value()));
    modifier.SetStackId(data.StackId());
    switch (duration.Duration_case()) {
        case EffectDuration::kTimed:
            modifier.SetDurationType(TIMED_DURATION);
            modifier.SetRemainingDuration(
                TallowSimTime::ConvertMsToTicks(effectContext.Calculate(duration.Timed().TimeInMs())));
            break;
        case EffectDuration::kAttacks:
            modifier.SetDurationType(ATTACK_CYCLE_DURATION);
            modifier.SetRemainingDuration(effectContext.Calculate(duration.Attacks().NumAttacks()));
            break;
        default:
            modifier.SetDurationType(PERMANENT_DURATION);
    }
    return modifier;
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/combat/StatModifierFactory.h"

#include "sim/core/payloads/EffectDurationUtil.h"

namespace TallowSimCoreLib::Game {

StatModifier StatModifierFactory::Create(const EffectContext& effectContext, const ModifierData& data,
                                         const EffectDuration& duration) {
    StatModifier modifier;
    modifier.SetType(data.Stat());
    modifier.SetValueType(data.ValueType());
    modifier.SetValue(effectContext.Calculate(data.Value()));
    modifier.SetStackId(data.StackId());
    EffectDurationUtil::SetDuration(modifier, effectContext, duration);
    return modifier;
}

}  // namespace TallowSimCoreLib::Game

#pragma once

#include "sim/core/payloads/EffectContext.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/ModifierDuration.proto.h"

namespace TallowSimCoreLib::Game::EffectDurationUtil {

// Sets how long a StatModifier or an AbilityEntry lasts.
template <class Message>
void SetDuration(Message& message, const EffectContext& effectContext, const EffectDuration& duration) {
    switch (duration.Duration_case()) {
        case EffectDuration::kTimed:
            message.SetDurationType(TIMED_DURATION);
            message.SetRemainingDuration(
                TallowSimTime::ConvertMsToTicks(effectContext.Calculate(duration.Timed().TimeInMs())));
            break;
        case EffectDuration::kAttacks:
            message.SetDurationType(ATTACK_CYCLE_DURATION);
            message.SetRemainingDuration(effectContext.Calculate(duration.Attacks().NumAttacks()));
            break;
        default:
            message.SetDurationType(PERMANENT_DURATION);
    }
}

}  // namespace TallowSimCoreLib::Game::EffectDurationUtil

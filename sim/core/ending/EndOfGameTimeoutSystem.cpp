/*
 * Counts the ticks that a decided battle waits, and starts over whenever the battle is undecided
 * again.
 */
#include "sim/core/ending/EndOfGameTimeoutSystem.h"

#include <limits>

#include "sim/core/values/EndOfGameDataTracker.h"
#include "sim/core/values/GlobalGameParameters.h"

namespace TallowSimCoreLib::Systems {

void EndOfGameTimeoutSystem::Start(const GameInitMessage&) {
    const int32_t timeout = context.Parameters.EndOfGameTimeoutInTicks;
    // A timeout of 0 or less means no limit, for which the largest count stands in.
    context.EndOfGameDataTracker.SetTimeout(timeout > 0 ? timeout : std::numeric_limits<int32_t>::max());
}

void EndOfGameTimeoutSystem::Update() {
    if (context.EndOfGameDataTracker.HasDisabledUnitBehaviors)
        context.EndOfGameDataTracker.Update();
    else
        context.EndOfGameDataTracker.ResetTimeout();
}

}  // namespace TallowSimCoreLib::Systems

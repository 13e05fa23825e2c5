#pragma once

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

// Runs one tick of these systems, in this order.
template <class... Systems>
void RunTick(GameContext& context) {
    auto update = [](SimSystem&& system) { system.Update(); };
    (update(Systems(context)), ...);
}

}  // namespace TallowSimCoreLib::Systems

#pragma once

#include <memory>
#include <vector>

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

using SimSystems = std::vector<std::unique_ptr<SimSystem>>;

// The systems of a battle, in the order in which they run. The two tables in SimSystemFactory.cpp list them.
namespace SimSystemFactory {
SimSystems CreateSystems(GameContext& context, const GameInitMessage& init);
SimSystems CreateReactiveSystems(GameContext& context, const GameInitMessage& init);
}  // namespace SimSystemFactory

}  // namespace TallowSimCoreLib::Systems

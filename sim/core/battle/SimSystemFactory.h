#pragma once

#include <memory>
#include <vector>

#include "sim/core/runtime/SimSystem.h"

namespace TallowSimCoreLib::Systems {

using SimSystems = std::vector<std::unique_ptr<SimSystem>>;

// Makes the systems of a battle, in the order of their work. Two tables in SimSystemFactory.cpp say which
// there are.
namespace SimSystemFactory {
SimSystems CreateSystems(GameContext& context, const GameInitMessage& init);
SimSystems CreateReactiveSystems(GameContext& context, const GameInitMessage& init);
}  // namespace SimSystemFactory

}  // namespace TallowSimCoreLib::Systems

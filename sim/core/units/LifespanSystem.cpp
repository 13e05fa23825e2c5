/*
 * Takes one tick off a lifespan per update and marks the entity dead at zero, so a lifespan of 1
 * ends at the first update.
 */
#include "sim/core/units/LifespanSystem.h"

#include "simcore/components/LifespanComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void LifespanSystem::Update(GameEntity& entity) {
    auto& lifespan = entity.Get<LifespanComponent>();
    lifespan.SetTicksRemaining(lifespan.TicksRemaining() - 1);
    if (lifespan.TicksRemaining() <= 0) entity.Set<DeadComponent>();
}

}  // namespace TallowSimCoreLib::Systems

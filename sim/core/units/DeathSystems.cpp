#include "sim/core/units/DeathSystems.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void ResolveDeathSystem::Update(GameEntity& unit) {
    const SimObjectDiedEventArgs death{.InstanceId = unit.Id(),
                                       .RemoveDeadUnit = unit.Has<RemovedComponent>()};
    UnitDestroyer::DestroyUnit(context, unit);
    context.Output.Dispatch(death);
}

void ResolveRemovalSystem::Update(GameEntity& unit) {
    UnitDestroyer::DestroyUnitWithRemovedMessage(context, unit);
}

void RemoveOutOfBoundsUnitSystem::Update(GameEntity& unit) {
    if (context.Parameters.IsOutOfBounds(unit.Get<PositionComponent>().X()))
        UnitDestroyer::DestroyUnitWithRemovedMessage(context, unit);
}

}  // namespace TallowSimCoreLib::Systems

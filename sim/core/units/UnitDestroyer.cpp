#include "sim/core/units/UnitDestroyer.h"

#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/AbilitiesComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

void UnitDestroyer::DestroyUnit(GameContext& context, GameEntity& unit) {
    AbilityDestroyer::DestroyAbilities(context, unit);
    context.GridCells.RemoveUnitFromPosition(unit);
    context.Partitions.RemoveSimObject(unit);
    context.SimObjects.DestroySimObject(unit);
}

void UnitDestroyer::DestroyUnitWithRemovedMessage(GameContext& context, GameEntity& unit) {
    const InstanceId id = unit.Get<SimObjectComponent>().InstanceId();
    DestroyUnit(context, unit);
    context.Output.Dispatch(UnitRemovedEventArgs{.InstanceId = id});
}

}  // namespace TallowSimCoreLib::Game

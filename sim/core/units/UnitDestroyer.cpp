#include "sim/core/units/UnitDestroyer.h"

#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/companions/UnitStorage.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/projectiles/ProjectileDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitDetacher.h"
#include "simcore/components/AbilitiesComponent.proto.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// True if the unit may still occupy cells. A preview never occupied any cells. A stored unit may have left
// its cells when it was stored.
bool HasCellsToLeave(GameContext& context, const GameEntity& unit) {
    if (unit.Has<StoredComponent>()) return context.GridCells.IsInGrid(unit);
    return !unit.Has<PreviewZombie>();
}

void DestroyOrbiters(GameContext& context, GameEntity& unit) {
    auto* body = unit.Find<OrbitingParentBodyComponent>();
    while (body != nullptr && !body->OrbiterIds().empty()) {
        GameEntity* orbiter = context.SimObjects.FindSimObject(*body->OrbiterIds().rbegin());
        body->MutableOrbiterIds()->RemoveLast();
        if (orbiter != nullptr) ProjectileDestroyer::Destroy(context, *orbiter);
    }
}

}  // namespace

void UnitDestroyer::DestroyUnit(GameContext& context, GameEntity& unit) {
    AbilityDestroyer::DestroyAbilities(context, unit);
    if (HasCellsToLeave(context, unit)) context.GridCells.RemoveUnitFromPosition(unit);
    if (unit.Has<UniqueOnBoardComponent>())
        LoadoutItems::PauseCooldownCountdown(context, unit.Get<UnitComponent>().UnitId(), false);
    UnitDetacher::DetachFromPartners(context, unit);
    DestroyOrbiters(context, unit);
    UnitUnstorer::ReleaseUnitStorage(context, unit);
    UnitDetacher::DetachFromFormations(context, unit);
    context.Partitions.RemoveSimObject(unit);
    context.SimObjects.DestroySimObject(unit);
}

void UnitDestroyer::DestroyUnitWithRemovedMessage(GameContext& context, GameEntity& unit) {
    const InstanceId id = unit.Id();
    DestroyUnit(context, unit);
    context.Output.Dispatch(UnitRemovedEventArgs{.InstanceId = id});
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/units/UnitDestroyer.h"

#include "sim/core/abilities/AbilityDestroyer.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/board/SpatialPartitions.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/projectiles/ProjectileDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitDetacher.h"
#include "simcore/components/AbilitiesComponent.pb.h"
#include "simcore/components/LoadoutItemComponent.pb.h"
#include "simcore/components/ProjectileComponent.pb.h"
#include "simcore/components/UnitComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

// The packet of a plant that may stand on the board only once waits as long as it does.
void ResumeCooldownCountdown(GameContext& context, const GameEntity& unit) {
    if (!unit.Has<UniqueOnBoardComponent>()) return;
    if (GameEntity* packet = LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets,
                                                            unit.Get<UnitComponent>().UnitId()))
        packet->Get<LoadoutItemComponent>().SetCountdownDisabled(false);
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
    context.GridCells.RemoveUnitFromPosition(unit);
    ResumeCooldownCountdown(context, unit);
    UnitDetacher::DetachFromPartners(context, unit);
    DestroyOrbiters(context, unit);
    UnitDetacher::TryDetachFormation(context, unit);
    context.Partitions.RemoveSimObject(unit);
    context.SimObjects.DestroySimObject(unit);
}

void UnitDestroyer::DestroyUnitWithRemovedMessage(GameContext& context, GameEntity& unit) {
    const InstanceId id = unit.Id();
    DestroyUnit(context, unit);
    context.Output.Dispatch(UnitRemovedEventArgs{.InstanceId = id});
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/loadout/SpawnPlantValidator.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "simcore/components/LoadoutItemComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Returns the first reason why the player may not plant the unit on the cell now, or None. If `packet` is
// null, the plant has no cooldown.
TallowSimErrorCode GetErrorCode(GameContext& context, GridCell cell, UnitId unitId,
                                const GameEntity* packet) {
    if (context.UnitDatabase.FindUnitDefinition(unitId) == nullptr)
        return TallowSimErrorCode::InvalidUnitForPlanting;
    const UnitDefinition& plant = context.UnitDatabase.GetUnitDefinition(unitId);
    const UnitGridCellArea area = UnitGridCellArea::CreateFootprint(plant, cell);
    if (!BoardUtil::AllGridCellsAreOnBoard(area)) return TallowSimErrorCode::GridCellNotOnBoard;
    if (context.GridCells.AnyGridCellIsOccupied(area)) return TallowSimErrorCode::GridCellOccupied;
    if (context.GridCells.AnyGridCellIsRestricted(area) ||
        context.GridCells.AnyGridCellIsRestrictedByTags(plant, area))
        return TallowSimErrorCode::GridCellRestricted;

    if (plant.Faction() != PLANTS) return TallowSimErrorCode::InvalidUnitForPlanting;
    if (packet != nullptr && LoadoutItems::IsOnCooldown(*packet) &&
        !GameResourcesModel::HasUnlimitedResources(context))
        return TallowSimErrorCode::UnitOnCooldown;
    if (!GameResourcesModel::HasEnoughResources(context, SUN, plant.UnitProperties().Plant().SunCost()))
        return TallowSimErrorCode::NotEnoughSun;
    return TallowSimErrorCode::None;
}

}  // namespace

TallowSimErrorCode SpawnPlantValidator::GetErrorCodeForLoadoutIndex(GameContext& context, GridCell cell,
                                                                    int32_t loadoutIndex) {
    const GameEntity* packet =
        LoadoutItems::GetLoadoutEntityByIndex(context, LoadoutItems::Packets, loadoutIndex);
    if (packet == nullptr) return TallowSimErrorCode::InvalidUnitForPlanting;
    return GetErrorCode(context, cell, packet->Get<LoadoutItemComponent>().UnitId(), packet);
}

TallowSimErrorCode SpawnPlantValidator::GetErrorCodeForUnitId(GameContext& context, GridCell cell,
                                                              UnitId unitId) {
    return GetErrorCode(context, cell, unitId,
                        LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, unitId));
}

TallowSimErrorCode SpawnInstantUsePlantValidator::GetErrorCode(GameContext& context, GridCell cell,
                                                               UnitId unitId) {
    const GameEntity* item = LoadoutItems::GetLoadoutEntity(context, LoadoutItems::InstantUsePlants, unitId);
    if (item == nullptr) return TallowSimErrorCode::NoInstantUsePlantAvailable;
    if (LoadoutItems::IsOnCooldown(*item) && !GameResourcesModel::HasUnlimitedResources(context))
        return TallowSimErrorCode::UnitOnCooldown;
    // The battle is won, so the boost would do nothing.
    if (context.EndOfGameDataTracker.HasDisabledUnitBehaviors)
        return TallowSimErrorCode::NoInstantUsePlantAvailable;
    return GetOccupancyErrorCode(context, cell, unitId);
}

TallowSimErrorCode SpawnInstantUsePlantValidator::GetOccupancyErrorCode(GameContext& context, GridCell cell,
                                                                        UnitId unitId) {
    const UnitDefinition* plant = context.UnitDatabase.FindUnitDefinition(unitId);
    if (plant == nullptr) return TallowSimErrorCode::InvalidUnitForPlanting;
    return BoardUtil::AllGridCellsAreOnBoard(UnitGridCellArea::CreateFootprint(*plant, cell))
               ? TallowSimErrorCode::None
               : TallowSimErrorCode::GridCellNotOnBoard;
}

}  // namespace TallowSimCoreLib::Game

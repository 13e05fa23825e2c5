#pragma once

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Messaging {

// Why an input was refused.
enum class TallowSimErrorCode {
    None,
    NotEnoughSun,
    NoPromotableUnits,
    NotEnoughPlantFood,
    InvalidUnitForPlantFood,
    GridCellOccupied,
    GridCellNotOnBoard,
    GridCellRestricted,
    UnitOnCooldown,
    InvalidInstanceIdForMoving,
    InvalidInstanceIdForReclaiming,
    InvalidUnitForPlanting,
    NotEnoughPromotionsLeft,
    InvalidSimObjectForPromoting,
    InvalidInstanceIdsForSwapping,
    NotEnoughInstantUsePlantChargesLeft,
    NoInstantUsePlantAvailable,
    InvalidLoadoutForPlantFood,
    InvalidLoadoutForPromotionUse,
    CannotSwapDifferentSizedUnits,
    CannotPlantFoodWhilePlantFooding,
    ShovelNotEnabled,
    ShovelOnCooldown,
    InvalidInstanceIdForSunCollect,
    InvalidInstanceIdForOnBoardBoostActivation,
};

}  // namespace TallowSimCoreLib::Messaging

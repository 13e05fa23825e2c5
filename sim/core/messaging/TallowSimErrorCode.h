#pragma once

#include <cstdint>
#include <string>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Messaging {

// clang-format off
#define TALLOW_SIM_ERROR_CODES(CODE) \
    CODE(None) \
    CODE(NotEnoughSun) \
    CODE(NoPromotableUnits) \
    CODE(NotEnoughPlantFood) \
    CODE(InvalidUnitForPlantFood) \
    CODE(GridCellOccupied) \
    CODE(GridCellNotOnBoard) \
    CODE(GridCellRestricted) \
    CODE(UnitOnCooldown) \
    CODE(InvalidInstanceIdForMoving) \
    CODE(InvalidInstanceIdForReclaiming) \
    CODE(InvalidUnitForPlanting) \
    CODE(NotEnoughPromotionsLeft) \
    CODE(InvalidSimObjectForPromoting) \
    CODE(InvalidInstanceIdsForSwapping) \
    CODE(NotEnoughInstantUsePlantChargesLeft) \
    CODE(NoInstantUsePlantAvailable) \
    CODE(InvalidLoadoutForPlantFood) \
    CODE(InvalidLoadoutForPromotionUse) \
    CODE(CannotSwapDifferentSizedUnits) \
    CODE(CannotPlantFoodWhilePlantFooding) \
    CODE(ShovelNotEnabled) \
    CODE(ShovelOnCooldown) \
    CODE(InvalidInstanceIdForSunCollect) \
    CODE(InvalidInstanceIdForOnBoardBoostActivation)
// clang-format on

// Why an input was refused.
enum class TallowSimErrorCode : int32_t {
#define CODE(name) name,
    TALLOW_SIM_ERROR_CODES(CODE)
#undef CODE
};

std::string ToString(TallowSimErrorCode code);

}  // namespace TallowSimCoreLib::Messaging

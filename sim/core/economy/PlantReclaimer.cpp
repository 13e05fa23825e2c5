/*
 * Carries out the digging up of a plant and works out its refund. The input is refused with an
 * error before anything changes; after that it is reported, the sun is paid, the cooldown starts,
 * the bonuses are told and the plant is destroyed. The final event repeats the refund that was
 * paid.
 */
#include "sim/core/economy/PlantReclaimer.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/economy/Shovel.h"
#include "sim/core/economy/SunGenerator.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/ShovelComponent.proto.h"
#include "simcore/components/SunGeneratorComponent.proto.h"
#include "simcore/messages/ReclaimPlantMessage.proto.h"

namespace TallowSimCoreLib::Game {

TallowSimErrorCode PlantReclaimer::ReclaimPlant(GameContext& context, const ReclaimPlantMessage& message) {
    GameEntity* plant = UnitFinder::FindPlant(context, message.UnitInstanceId());
    if (plant == nullptr) return TallowSimErrorCode::InvalidInstanceIdForReclaiming;
    const auto* shovel = context.FindUnique<ShovelComponent>();
    // This check must come before the cooldown check, which may only be called when there is a
    // shovel.
    if (shovel == nullptr) return TallowSimErrorCode::ShovelNotEnabled;
    if (ShovelController::IsShovelOnCooldown(context)) return TallowSimErrorCode::ShovelOnCooldown;

    context.Output.Dispatch(message);
    // The refund reads the plant's definition, so it is calculated while the plant still exists.
    const PercentRemainder refund = PlantReclaimUtils::CalculateCostToReturn(
        *plant->Definition, shovel->Config(), context.Unique<SunGeneratorComponent>().IncrementValue());
    SunGenerator::AddSunPercent(context, refund);
    ShovelController::ResetCooldown(context);
    BonusController::HandleShovelUsed(context);
    UnitDestroyer::DestroyUnit(context, *plant);
    context.Output.Dispatch(
        PlantReclaimedEventArgs{message.UnitInstanceId(), refund.Whole, refund.Remainder});
    return TallowSimErrorCode::None;
}

PercentRemainder PlantReclaimUtils::CalculateCostToReturn(const UnitDefinition& plant,
                                                          const ShovelConfig& shovel,
                                                          int32_t sunIncrementValue) {
    const auto cost = static_cast<int32_t>(plant.UnitProperties().Plant().SunCost());
    // For a cost of 125, 50 percent returned and an increment of 50, this is 6250 percent, or 62
    // suns and 50 hundredths of a sun. Half a sun is 1 percent of 50, so the result is 62 whole
    // suns and a remainder of 1.
    const PercentRemainder sun(shovel.SunPercentReturned() * cost);
    return PercentRemainder(sun.Whole * 100 + MathUtil::GetPercent(sun.Remainder, sunIncrementValue * 100));
}

uint32_t PlantReclaimUtils::CalculateCostToReturn(const UnitDefinition& plant) {
    // The integer division rounds down: a cost of 125 gives 62.
    return plant.UnitProperties().Plant().SunCost() * 50 / 100;
}

}  // namespace TallowSimCoreLib::Game

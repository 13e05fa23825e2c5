#include "sim/core/powerups/PacketStrikes.h"

#include <algorithm>

#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/powerups/PlantFoodSpender.h"
#include "sim/core/powerups/UnitPromoter.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game::PacketStrikes {

namespace {

using Charges = LoadoutItemSpecialChargeComponent;

Charges* FindCharges(GameContext& context, UnitId unitId) {
    GameEntity* packet = LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, unitId);
    return packet != nullptr ? &packet->Get<Charges>() : nullptr;
}

// Returns true with this chance, in thousandths of a percent. A roll that equals the chance succeeds, too. If
// the chance is 0, draws no random number.
template <class RolledEventArgs>
bool Roll(GameContext& context, UnitId unitId, int32_t percentMilleChance) {
    if (percentMilleChance < 1) return false;
    const int32_t roll = context.Rng.Next(0, 100000);
    context.Output.Dispatch(RolledEventArgs{unitId, roll, percentMilleChance});
    return roll <= percentMilleChance;
}

void ApplyTacoStrike(GameContext& context, GameEntity& plant, UnitId unitId, const Charges& charges) {
    if (charges.IsTacoCharged()) UnitPromoter::PromoteFromTacoStrike(context, plant);
    SetTacoStrikeCharge(context, unitId, false);
    if (Roll<TacoStrikeRolledEventArgs>(context, unitId, charges.TacoStrikePercentMilleChance()))
        SetTacoStrikeCharge(context, unitId, true);
}

void ApplyFirstStrike(GameContext& context, GameEntity& plant, UnitId unitId, const Charges& charges) {
    constexpr int32_t kShortestDelay = 2;
    if (charges.IsSupercharged() && plant.IsAlive()) {  // ApplyTacoStrike may have destroyed the plant
        PlantFoodSpender::ActivateFirstStrike(
            context, plant, std::max(kShortestDelay, context.Parameters.FirstStrikePlantFoodDelayTicks));
        SetFirstStrikeCharge(context, unitId, false);
    }
    if (Roll<FirstStrikeRolledEventArgs>(context, unitId, charges.FirstStrikePercentMilleChance()))
        SetFirstStrikeCharge(context, unitId, true);
}

}  // namespace

bool IsSuperCharged(GameContext& context, UnitId unitId) {
    const Charges* charges = FindCharges(context, unitId);
    return charges != nullptr && charges->IsSupercharged();
}

bool IsTacoCharged(GameContext& context, UnitId unitId) {
    const Charges* charges = FindCharges(context, unitId);
    return charges != nullptr && charges->IsTacoCharged();
}

void SetFirstStrikeCharge(GameContext& context, UnitId unitId, bool isCharged) {
    Charges* charges = FindCharges(context, unitId);
    if (charges == nullptr || charges->IsSupercharged() == isCharged) return;
    charges->SetIsSupercharged(isCharged);
    context.Output.Dispatch(UnitSuperchargeUpdatedEventArgs{unitId, isCharged});
}

void SetTacoStrikeCharge(GameContext& context, UnitId unitId, bool isCharged) {
    Charges* charges = FindCharges(context, unitId);
    if (charges == nullptr || charges->IsTacoCharged() == isCharged) return;
    charges->SetIsTacoCharged(isCharged);
    context.Output.Dispatch(UnitTacoChargeUpdatedEventArgs{unitId, isCharged});
}

void ApplyStrikes(GameContext& context, GameEntity& plant) {
    const UnitId unitId = plant.Get<UnitComponent>().UnitId();
    const Charges* charges = FindCharges(context, unitId);
    if (charges == nullptr) return;
    ApplyTacoStrike(context, plant, unitId, *charges);
    ApplyFirstStrike(context, plant, unitId, *charges);
}

}  // namespace TallowSimCoreLib::Game::PacketStrikes

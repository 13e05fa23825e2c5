#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class PayloadAction;
class PromoteUnitMessage;
class SpendPromotionUseOnLoadoutMessage;
class SpendPromotionUseOnSunMeterMessage;

namespace TallowSimCoreLib::Game {

// A promoted unit gets its promotion abilities in addition to its other abilities. A unit can be promoted
// only once.
namespace UnitPromoter {

// Spends one promotion use to promote the unit. If PromoteIndividualUnits is false, all plants of the same
// kind are promoted with it.
TallowSimErrorCode Promote(GameContext& context, const PromoteUnitMessage& message);

// Promotes the plant. Abilities that act at once may destroy the plant before this returns.
void PromoteFromTacoStrike(GameContext& context, GameEntity& plant);

}  // namespace UnitPromoter

namespace PromoteUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// These functions spend a promotion use without a unit on the board. SpendPromotionOnSunMeter gives the
// player sun for it. SpendPromotionUseOnLoadout charges a seed packet, so that the next plant from this
// packet is promoted.
namespace PromotionUsesSpender {
TallowSimErrorCode SpendPromotionOnSunMeter(GameContext& context,
                                            const SpendPromotionUseOnSunMeterMessage& message);
TallowSimErrorCode SpendPromotionUseOnLoadout(GameContext& context,
                                              const SpendPromotionUseOnLoadoutMessage& message);
}  // namespace PromotionUsesSpender

}  // namespace TallowSimCoreLib::Game

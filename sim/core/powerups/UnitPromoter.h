#pragma once

#include "sim/core/messaging/TallowSimErrorCode.h"
#include "sim/core/runtime/GameContext.h"

class PayloadAction;
class PromoteUnitMessage;
class SpendPromotionUseOnLoadoutMessage;
class SpendPromotionUseOnSunMeterMessage;

namespace TallowSimCoreLib::Game {

// A promoted unit has its promotion abilities besides the others. Nobody is promoted twice.
namespace UnitPromoter {

// For one promotion use: that unit, or in most battles all plants of its kind.
TallowSimErrorCode Promote(GameContext& context, const PromoteUnitMessage& message);

// What the new abilities do at once is done before this returns, and may be the end of the plant.
void PromoteFromTacoStrike(GameContext& context, GameEntity& plant);

}  // namespace UnitPromoter

namespace PromoteUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// What else a promotion use buys: sun, or the promotion of the next plant from a packet.
namespace PromotionUsesSpender {
TallowSimErrorCode SpendPromotionOnSunMeter(GameContext& context,
                                            const SpendPromotionUseOnSunMeterMessage& message);
TallowSimErrorCode SpendPromotionUseOnLoadout(GameContext& context,
                                              const SpendPromotionUseOnLoadoutMessage& message);
}  // namespace PromotionUsesSpender

}  // namespace TallowSimCoreLib::Game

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

// Spends one promotion use. In most battles, this promotes all plants of the same kind, otherwise only this
// unit.
TallowSimErrorCode Promote(GameContext& context, const PromoteUnitMessage& message);

// Promotes the plant. Abilities that act at once may destroy the plant before this returns.
void PromoteFromTacoStrike(GameContext& context, GameEntity& plant);

}  // namespace UnitPromoter

namespace PromoteUnitResolver {
void Resolve(GameContext& context, const PayloadAction& action, GameEntity& payload, GameEntity& target);
}

// Other ways to spend a promotion use: in exchange for sun, or to promote the next plant from a packet.
namespace PromotionUsesSpender {
TallowSimErrorCode SpendPromotionOnSunMeter(GameContext& context,
                                            const SpendPromotionUseOnSunMeterMessage& message);
TallowSimErrorCode SpendPromotionUseOnLoadout(GameContext& context,
                                              const SpendPromotionUseOnLoadoutMessage& message);
}  // namespace PromotionUsesSpender

}  // namespace TallowSimCoreLib::Game

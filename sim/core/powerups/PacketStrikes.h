#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game::PacketStrikes {

// A seed packet can hold two kinds of charge for the next plant that comes from it. A first strike charge,
// also called super charge, feeds the plant with plant food. A taco strike charge promotes the plant. The
// player can buy charges, or get them by chance when planting. A plant without a packet has no charges and
// cannot get any.

bool IsSuperCharged(GameContext& context, UnitId unitId);
bool IsTacoCharged(GameContext& context, UnitId unitId);
void SetFirstStrikeCharge(GameContext& context, UnitId unitId, bool isCharged);
void SetTacoStrikeCharge(GameContext& context, UnitId unitId, bool isCharged);

// Applies the charges of the packet to a plant that has just been planted from it. Then rolls for new
// charges.
void ApplyStrikes(GameContext& context, GameEntity& plant);

}  // namespace TallowSimCoreLib::Game::PacketStrikes

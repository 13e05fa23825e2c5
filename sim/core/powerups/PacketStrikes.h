#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game::PacketStrikes {

// A seed packet can hold two charges for the next plant that comes from it: with the first strike's it starts
// with plant food, with the taco strike's it is promoted. The player buys them, or luck brings them with a
// planting. A plant without a packet has neither and gets none.

bool IsSuperCharged(GameContext& context, UnitId unitId);
bool IsTacoCharged(GameContext& context, UnitId unitId);
void SetFirstStrikeCharge(GameContext& context, UnitId unitId, bool isCharged);
void SetTacoStrikeCharge(GameContext& context, UnitId unitId, bool isCharged);

// Uses the charges up on a plant that has just come from its packet, and rolls for new ones.
void ApplyStrikes(GameContext& context, GameEntity& plant);

}  // namespace TallowSimCoreLib::Game::PacketStrikes

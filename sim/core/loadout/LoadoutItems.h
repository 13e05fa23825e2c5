#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Matcher.h"
#include "sim/core/runtime/UnitId.h"

class SetInstantUsePlantBoostUsesRemainingMessage;

namespace TallowSimCoreLib::Game {

// The cards from which the player takes plants, each an entity of its own: seed packets, instant-use plants
// and the plant that defends the house. Of several cards with one plant, its id means the first.
namespace LoadoutItems {

inline constexpr Matcher Packets = AllOf<LoadoutItemComponent, LoadoutItemSpecialChargeComponent>();
inline constexpr Matcher InstantUsePlants = AllOf<LoadoutItemComponent, InstantUsePlantLoadoutItem>();

GameEntity& CreateLoadoutItem(GameContext& context, int32_t index, UnitId unitId);

GameEntity* GetLoadoutEntity(GameContext& context, const Matcher& loadout, UnitId unitId);  // null: none
GameEntity* GetLoadoutEntityByIndex(GameContext& context, const Matcher& loadout, int32_t index);

bool IsOnCooldown(const GameEntity& item);
void ResetCooldown(GameContext& context, GameEntity& item);  // after a use
void SetCooldown(GameContext& context, GameEntity& item, int32_t ticksRemaining, int32_t ticksTotal);

// The packet of a plant that may stand on the board only once waits as long as it does.
void PauseCooldownCountdown(GameContext& context, UnitId unitId, bool isPaused);

// Of cards that are paid for with charges.
void AddUses(GameContext& context, GameEntity& item, int32_t uses);
void SetUses(GameContext& context, GameEntity& item, int32_t uses);
bool SpendUse(GameContext& context, GameEntity& item);  // false if there is none left

}  // namespace LoadoutItems

namespace InstantUsePlantLoadout {
void SetUsesRemaining(GameContext& context, const SetInstantUsePlantBoostUsesRemainingMessage& message);
}

}  // namespace TallowSimCoreLib::Game

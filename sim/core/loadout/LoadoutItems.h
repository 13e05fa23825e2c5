#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Matcher.h"
#include "sim/core/runtime/UnitId.h"

class SetInstantUsePlantBoostUsesRemainingMessage;

namespace TallowSimCoreLib::Game {

// The cards from which plants come: seed packets, instant-use plants and the plant that defends
// the house. Each card is an entity. If several cards have the same plant, functions with a unitId use the
// first of them.
namespace LoadoutItems {

inline constexpr Matcher Packets = AllOf<LoadoutItemComponent, LoadoutItemSpecialChargeComponent>();
inline constexpr Matcher InstantUsePlants = AllOf<LoadoutItemComponent, InstantUsePlantLoadoutItem>();

GameEntity& CreateLoadoutItem(GameContext& context, int32_t index, UnitId unitId);

// These functions find a card by its plant or by its index. They return null if there is no such card.
GameEntity* GetLoadoutEntity(GameContext& context, const Matcher& loadout, UnitId unitId);
GameEntity* GetLoadoutEntityByIndex(GameContext& context, const Matcher& loadout, int32_t index);

bool IsOnCooldown(const GameEntity& item);
void ResetCooldown(GameContext& context, GameEntity& item);  // starts the full cooldown, as after a use
void SetCooldown(GameContext& context, GameEntity& item, int32_t ticksRemaining, int32_t ticksTotal);

// Pauses the cooldown of the plant's packet, or lets it continue. This is for plants that may be on the board
// only once: the cooldown is paused while the plant is there.
void PauseCooldownCountdown(GameContext& context, UnitId unitId, bool isPaused);

// AddUses limits how often the player can use a new card. Call the other two functions only for cards with
// such a limit.
void AddUses(GameContext& context, GameEntity& item, int32_t uses);
void SetUses(GameContext& context, GameEntity& item, int32_t uses);
bool SpendUse(GameContext& context, GameEntity& item);  // false if no use is left

}  // namespace LoadoutItems

namespace InstantUsePlantLoadout {
void SetUsesRemaining(GameContext& context, const SetInstantUsePlantBoostUsesRemainingMessage& message);
}

}  // namespace TallowSimCoreLib::Game

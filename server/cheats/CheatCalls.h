#pragma once

#include "server/Call.h"

// Calls that only developers may use. No count or balance gets below 0. Unknown items, currencies, kinds of
// energy, features and tracks are refused.
namespace GameServer::CheatCalls {

// AddCurrency, AddItems, RemoveItem and ResetInventory respond with the whole inventory.
Response AddCurrency(Call& call);
Response AddItems(Call& call);
Response RemoveItem(Call& call);
Response ResetInventory(Call& call);
Response UpdateItemAttribute(Call& call);

Response AddEnergy(Call& call);
Response DeductEnergy(Call& call);
Response AddEnergyV1(Call& call);
Response DeductEnergyV1(Call& call);

Response UnlockFeature(Call& call);
Response SetCheckpoint(Call& call);
Response RestartCheckpoint(Call& call);

// GetCheatableLevels responds with the levels of content/server/CheatableLevels.json. ProgressToLevel sets
// the player's plants, seeds and balances to the values of one of these levels, even if the player has more.
Response GetCheatableLevels(Call& call);
Response ProgressToLevel(Call& call);

Response SetTimeOffset(Call& call);  // applies to all players, until the server ends

}  // namespace GameServer::CheatCalls

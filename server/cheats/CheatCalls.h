#pragma once

#include "server/Call.h"

// What only developers may ask for. No count goes below 0; what the game doesn't know is refused.
namespace GameServer::CheatCalls {

// These four answer with the whole inventory.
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

// Of content/server/CheatableLevels.json. A skip sets plants, seeds and balances, also downwards.
Response GetCheatableLevels(Call& call);
Response ProgressToLevel(Call& call);

Response SetTimeOffset(Call& call);  // for all players, until the server ends

}  // namespace GameServer::CheatCalls

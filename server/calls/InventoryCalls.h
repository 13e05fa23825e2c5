#pragma once

#include "server/Call.h"

namespace GameServer::InventoryCalls {

// For the boot: brings items, balances and energy up to date, and puts the upgrade offers into the envelope.
void StartInventory(Call& call, GameApiResponse& envelope);

Response GetInventory(Call& call);
Response GetOffers(Call& call);

Response BuyEnergyWithGems(Call& call);
Response BuyEnergyWithAd(Call& call);
// The same with the answers of the first version.
Response BuyEnergyWithGemsV1(Call& call);
Response BuyEnergyWithAdV1(Call& call);

}  // namespace GameServer::InventoryCalls

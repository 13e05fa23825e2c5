#pragma once

#include "server/Call.h"

namespace GameServer::InventoryCalls {

// Called at the boot. Brings items, balances and energy up to date, and adds the upgrade offers to the
// envelope.
void StartInventory(Call& call, GameApiResponse& envelope);

Response GetInventory(Call& call);
Response GetOffers(Call& call);

Response BuyEnergyWithGems(Call& call);
Response BuyEnergyWithAd(Call& call);
// Like BuyEnergyWithGems and BuyEnergyWithAd, but with the responses of the protocol's first version.
Response BuyEnergyWithGemsV1(Call& call);
Response BuyEnergyWithAdV1(Call& call);

}  // namespace GameServer::InventoryCalls

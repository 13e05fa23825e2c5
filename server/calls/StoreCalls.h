#pragma once

#include "server/Call.h"

// The store, and the upgrades of plants, which are bought through it.
namespace GameServer::StoreCalls {

void StartStore(Call& call, GameApiResponse& envelope);  // for the boot's answer

Response GetOffers(Call& call);
Response GrantOffers(Call& call);
Response PurchaseOffer(Call& call);
Response PurchaseMtxOffer(Call& call);

}  // namespace GameServer::StoreCalls

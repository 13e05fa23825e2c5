#pragma once

#include "server/Call.h"

// The store, and the upgrades of plants, which are bought through it.
namespace GameServer::StoreCalls {

void StartStore(Call& call, GameApiResponse& envelope);  // renews the offers and adds them to the envelope

Response GetOffers(Call& call);
Response GrantOffers(Call& call);
Response PurchaseOffer(Call& call);
Response PurchaseMtxOffer(Call& call);

}  // namespace GameServer::StoreCalls

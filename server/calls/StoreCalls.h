#pragma once

#include "server/Call.h"

// The requests to the store, where players buy offers and upgrades of plants.
namespace GameServer::StoreCalls {

void StartStore(Call& call, GameApiResponse& envelope);  // renews the offers and adds them to the envelope

Response GetOffers(Call& call);
Response GrantOffers(Call& call);
Response PurchaseOffer(Call& call);
Response PurchaseMtxOffer(Call& call);

}  // namespace GameServer::StoreCalls

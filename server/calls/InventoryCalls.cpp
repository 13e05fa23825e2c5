#include "server/calls/InventoryCalls.h"

#include "server/owned/EnergyPools.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "shared/dto/EnergyDTO.proto.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/gamestate/energy/EnergyGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"
#include "shared/dto/gamestate/inventory/InventoryGameState.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer::InventoryCalls {
namespace {

template <class Answer>
Response AnswerWithEnergyAndGems(Call& call) {
    Answer answer;
    *answer.MutableEnergy()->MutableEnergyStatus() = call.player->State().EnergyGameState().EnergyStatus();
    answer.MutableUpdatedCurrency()->SetCurrencyAlias("Gems");
    answer.MutableUpdatedCurrency()->SetBalance(Owned(*call.player).Balance("Gems"));
    return Response::Of(answer);
}

}  // namespace

void StartInventory(Call& call, GameApiResponse& envelope) {
    const Owned owned(*call.player);
    const EnergyPools energy(*call.player, call.world.Now());
    *envelope.MutableGameState()->MutableInventoryGameState()->MutableOffers() =
        ItemCatalog::Shipped().upgradeOffers.Offers();
}

Response GetInventory(Call& call) {
    const Owned owned(*call.player);
    InventoryResponse answer;
    *answer.MutableItems() = owned.Inventory().Items();
    *answer.MutableCurrencies() = owned.Inventory().Currencies();
    return Response::Of(answer);
}

Response GetOffers(Call&) { return Response::Of(ItemCatalog::Shipped().upgradeOffers); }

Response BuyEnergyWithGems(Call& call) {
    const auto request = call.Body<PurchaseEnergyWithGemRequest>();
    EnergyPools(*call.player, call.world.Now())
        .BuyWithGems(request.EnergyType(), request.Cost(), request.Quantity());
    return call.AnswerWithState({});
}

Response BuyEnergyWithAd(Call& call) {
    EnergyPools(*call.player, call.world.Now())
        .BuyWithAd(call.Body<PurchaseEnergyWithAdsRequest>().EnergyType());
    return call.AnswerWithState({});
}

Response BuyEnergyWithGemsV1(Call& call) {
    BuyEnergyWithGems(call);
    return AnswerWithEnergyAndGems<PurchaseEnergyWithGemResponse>(call);
}

Response BuyEnergyWithAdV1(Call& call) {
    BuyEnergyWithAd(call);
    return AnswerWithEnergyAndGems<PurchaseEnergyWithAdsResponse>(call);
}

}  // namespace GameServer::InventoryCalls

#include "server/calls/StoreCalls.h"

#include "sdk/TestReceipt.h"
#include "server/calls/ProgressCalls.h"
#include "server/PlayerFile.proto.h"
#include "server/store/Shop.h"
#include "shared/dto/GameApiResponse.proto.h"
#include "shared/dto/notification/inventory/InventoryNotification.proto.h"
#include "shared/dto/notification/Notification.proto.h"
#include "shared/dto/OfferTrackingRequestDTO.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace GameServer::StoreCalls {
namespace {

// Returns the name of the plant's attribute that an upgrade of this type raises.
std::string LevelKeyOf(const std::string& upgradeType) {
    if (upgradeType == "PlantFoodLevel") return "plantFoodLevel";
    return upgradeType == "TacoAbilityLevel" ? "tacoAbilityLevel" : "level";
}

void Upgrade(Owned owned, const PurchaseRequest& request, GameApiResponse& answer) {
    const auto& offers = ItemCatalog::Shipped().upgradeOffers.Offers();
    const auto offer = std::ranges::find(offers, request.OfferAlias(), &::Offer::OfferAlias);
    InventoryItem* plant = owned.FindItem(request.UpgradeItemId());
    if (offer == offers.end() || !plant || plant->ItemType() != "PLANT" || plant->ItemCount() < 1 ||
        AttributeOf(plant->Static(), "id") != AttributeOf(offer->Attributes(), "plantId"))
        throw Refuse(NoSale::InvalidOffer,
                     request.OfferAlias() + " is no upgrade of " + request.UpgradeItemId());

    const auto has = [&](const std::string& key) { return std::stoi(AttributeOf(plant->Dynamic(), key)); };
    const auto asks = [&](const char* key) { return std::stoi(AttributeOf(offer->Attributes(), key)); };
    const std::string levelKey = LevelKeyOf(AttributeOf(offer->Attributes(), "upgradeType"));
    if (asks("level") != has(levelKey) + 1 || has("level") < asks("requiredPlantLevel"))
        throw Refuse(NoSale::WrongPayment, request.OfferAlias() + " is not the next level");

    SetAttribute(*plant->MutableDynamic(), levelKey, std::to_string(asks("level")));
    owned.Pay(offer->Price());

    auto& notice = *answer.MutableNotifications()->Add()->MutableInventory()->MutablePurchaseCompleted();
    notice.SetOfferAlias(offer->OfferAlias());
    *notice.MutableResourcesSpent() = offer->Price();
}

}  // namespace

void StartStore(Call& call, GameApiResponse& envelope) {
    ProgressCalls::StartProgress(*call.player);
    Shop shop(call);
    shop.Renew();
    shop.ListAll(envelope);
}

Response GetOffers(Call& call) {
    GameApiResponse answer;
    StartStore(call, answer);
    return call.AnswerWithState(std::move(answer));
}

Response GrantOffers(Call& call) {
    const auto request = call.Body<OfferTrackingRequest>();
    for (const auto& trigger : request.Triggers())
        for (const std::string& alias : trigger.OfferAliases())
            Shop(call).Grant(alias);
    return GetOffers(call);
}

Response PurchaseOffer(Call& call) {
    const auto request = call.Body<PurchaseRequest>();
    GameApiResponse answer;
    if (request.UpgradeItemId().empty())
        Shop(call).Sell(request, answer);
    else
        Upgrade(Owned(*call.player), request, answer);
    return call.AnswerWithState(std::move(answer));
}

Response PurchaseMtxOffer(Call& call) {
    const auto request = call.Body<MTXPurchaseRequest>();
    if (request.TransactionId().empty() ||
        request.Receipt() != TestReceipt(request.TransactionId(), request.PlatformSku()))
        throw Refuse(NoSale::InvalidOffer, "The receipt is not that of this transaction");
    GameApiResponse answer;
    Shop(call).Deliver(request.PlatformSku(), request.TransactionId(), answer);
    return call.AnswerWithState(std::move(answer));
}

}  // namespace GameServer::StoreCalls

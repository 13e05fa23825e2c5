#include "app/store/Store_testing.h"

#include "client/meta/economy/currency/CurrencyDataManager.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/ui/companions/AutomationIdentifier.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/scrolling/TallowScrollRect.h"
#include "engine/core/SceneObject.h"
#include "engine/pointer/Hand.h"
#include "server/LocalServer.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"
#include "server/store/Shop.h"
#include "shared/dto/gamestate/feature/UnlockedFeatureGameState.proto.h"
#include "shared/dto/gamestate/GameState.proto.h"

namespace Tallow {

namespace {

Engine::SceneObject* FindCard(const std::string& alias) {
    for (const char* list : {"quickOffers", "shelves"})
        for (Engine::SceneObject* cards : Engine::Hand::FindAll(list))
            for (AutomationIdentifier* card : cards->GetAllBelow<AutomationIdentifier>())
                if (card->AutomationId == "UAF_" + alias) return &card->Object();
    return nullptr;
}

}  // namespace

void StoreTest::OpenStore() {
    if (!player.IsRunning() || !player.IsOn("home")) player.ReachHub();
    player.Tap("openStore");
    player.WaitForScreen("store");
    player.Wait(0.2);
}

bool StoreTest::Shows(const std::string& alias) { return FindCard(alias); }

std::string StoreTest::Card(const std::string& alias) {
    static int count = 0;
    player.WaitUntil("the card of " + alias, [&] { return Shows(alias); });
    const std::string name = alias + "#" + std::to_string(++count);
    FindCard(alias)->SetName(name);
    return name;
}

void StoreTest::ScrollTo(const std::string& name) {
    auto* shelves = Engine::Hand::Find("shelves").Get<TallowScrollRect>();
    for (int step = 20; step >= 0 && !Engine::Hand::CanTouch(name); --step) {
        shelves->SetNormalizedPosition(Engine::Axis::Vertical, step / 20.f);
        player.Frame();
    }
}

void StoreTest::TapBuy(const std::string& alias) {
    player.Rest();
    const std::string button = Card(alias) + "/buy";
    if (!player.Sees("quickOffers")) ScrollTo(button);
    player.Tap(button);
    if (alias.starts_with("gems_")) ConfirmPayment();
}

void StoreTest::ConfirmPayment() {
    player.WaitFor("confirm");
    player.Wait(1);
    player.Tap("confirm");
}

void StoreTest::AcceptThanks() {
    player.Tap("endPurchase");
    player.WaitUntilGone("endPurchase");
}

void StoreTest::ExpectInputWorks() {
    player.WaitForScreen("noPurchase");
    EXPECT_FALSE(player.Get<InputBlockerController>().IsActive());
    EXPECT_FALSE(player.Get<WaitForNetworkScreenController>().IsActive());
    if (player.IsOn("store")) player.Tap("closeStore");
    player.WaitForScreen("home");
    OpenStore();
}

int64_t StoreTest::Balance(const std::string& currency) {
    return Player::Get<CurrencyDataManager>().GetCurrencyBalance(currency);
}

int32_t StoreTest::PurchasesOf(const std::string& alias) {
    const StoreOfferInfoPtr offer = Player::Get<StoreDataManager>().GetOfferInfoByAlias(alias);
    return offer ? offer->AttributeInfo().PurchaseCount : -1;
}

void StoreTest::ChangePlayer(const std::function<void(GameServer::PlayerFile&)>& change) {
    const GameServer::Request request = player.Server().Requests("boot-player-state").back();
    player.Server().Change([&](GameServer::World& world) {
        const std::string id = world.sessions.Find(request)->playerId;
        GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
        change(file);
        GameServer::PlayerStore::Save(world.dataFolder, id, file);
    });
}

void StoreTest::SetBalance(const std::string& currency, int64_t balance) {
    ChangePlayer([&](GameServer::PlayerFile& file) {
        GameServer::Owned owned(file);
        owned.AddCurrency(currency, balance - owned.Balance(currency));
    });
}

// Changes the offer on the running server and for all later starts.
void StoreTest::ChangeOffer(const std::string& alias,
                            const std::function<void(GameServer::OfferEntry&)>& change) {
    for (GameServer::OfferEntry& offer : *player.Content().storeOffers->MutableOffers())
        if (offer.Alias() == alias) change(offer);
}

void StoreTest::UnlockFeature(int32_t featureId) {
    ChangePlayer([&](GameServer::PlayerFile& file) {
        file.MutableState()->MutableUnlockedFeatureGameState()->MutableUnlockedFeatures()->Add(featureId);
    });
}

void StoreTest::ForgetPurchases() {
    ChangePlayer([](GameServer::PlayerFile& file) {
        file.MutableState()->ClearInventoryGameState();
        file.MutableCounters()->erase("owned/started");
    });
    Fetch();
}

void StoreTest::SendDataAction(const std::string& action, const std::string& key) {
    DataActionDispatcher(player.Get<IUIDataProvidingService>(), action, UIDataKeyRoot(key)).TriggerAction();
}

void StoreTest::Fetch() {
    bool hasEnded = false;
    player.Get<StoreController>().FetchStoreOffers([&](const TallowError&) { hasEnded = true; });
    player.WaitUntil("the offers", [&] { return hasEnded; });
    player.Wait(0.2);
}

}  // namespace Tallow

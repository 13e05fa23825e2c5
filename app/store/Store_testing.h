#pragma once

#include "app/Player_testing.h"

namespace GameServer {
class OfferEntry;
class PlayerFile;
}  // namespace GameServer

namespace Tallow {

// Plays the store on the full boot. A new player has 100 gems and 400 acorns.
class StoreTest : public PlayerTest {
  protected:
    StoreTest() { player.UseFullBoot(); }

    void OpenStore();  // opens the store from home; starts the game if necessary
    // Returns the name of the offer's card on the topmost screen that shows it, for paths such as
    // Card(alias) + "/buy".
    std::string Card(const std::string& alias);
    bool Shows(const std::string& alias);
    void ScrollTo(const std::string& name);  // scrolls the store's shelves
    void TapBuy(const std::string& alias);   // also confirms the payment for a pack of gems
    void ConfirmPayment();
    void AcceptThanks();
    // Triggers the data action as a button would.
    void SendDataAction(const std::string& action, const std::string& key);
    void ExpectInputWorks();  // also expects that no screen of a purchase is open

    static int64_t Balance(const std::string& currency = "Gems");
    static int32_t PurchasesOf(const std::string& alias);

    // These change the server's data. The client notices only after Fetch.
    void ChangePlayer(const std::function<void(GameServer::PlayerFile&)>& change);
    void SetBalance(const std::string& currency, int64_t balance);
    void ChangeOffer(const std::string& alias, const std::function<void(GameServer::OfferEntry&)>& change);
    void UnlockFeature(int32_t featureId);
    void Fetch();
    void ForgetPurchases();  // resets the player's purchases, then calls Fetch
};

}  // namespace Tallow

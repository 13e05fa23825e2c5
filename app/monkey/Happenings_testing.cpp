#include "app/monkey/Happenings_testing.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/store/catalog/StoreController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/network/session/IBackendAuthenticationProvider.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/ClubControl.h"
#include "server/LocalServer.h"
#include "server/owned/Owned.h"
#include "server/PlayerFile.proto.h"
#include "server/PlayerStore.h"

namespace Tallow {
namespace {

// Changes what the player owns on the server, and lets the game fetch it.
void ChangeOwned(Player& player, const std::function<void(GameServer::Owned&)>& change) {
    const std::string id = Player::Get<IBackendAuthenticationProvider>().UserId();
    player.Server().Change([&](GameServer::World& world) {
        GameServer::PlayerFile file = GameServer::PlayerStore::Load(world.dataFolder, id);
        GameServer::Owned owned(file);
        change(owned);
        GameServer::PlayerStore::Save(world.dataFolder, id, file);
    });
    Player::Get<StoreController>().FetchStoreOffers([](const TallowError&) {});
}

std::string OwnId() { return Player::Get<IIdentityProvider>().CurrentPersonaId(); }
bool IsInClub(const char* personaId) { return !KestrelClubs::MembershipOf(personaId).clubId.empty(); }

const Happening kHappenings[] = {
    {"another player joins or leaves", Needs::Club,
     [](Player&, const Pick& pick) {
         // Choose players who don't ask for seeds, because such a request appears up to a minute late.
         const char* const id = std::array{"7042", "7044"}[pick(2)];
         IsInClub(id) ? KestrelClubs::Leave("club-1", id) : KestrelClubs::Join("club-1", id);
     }},
    {"a member who needs seeds leaves", Needs::Club,
     [](Player&, const Pick&) {
         if (IsInClub("7004")) KestrelClubs::Leave("club-1", "7004");
     }},
    {"a request to join", Needs::Club,
     [](Player& player, const Pick&) {
         // On the page of join requests, only 7041 asks, who never joins. This page keeps the row of a player
         // who has joined, but a reopened page has no such row.
         const char* const id = player.IsOn("joinRequests") ? "7041" : "7042";
         if (!IsInClub(id)) KestrelClubs::AskToJoin("club-1", id);
     }},
    {"a new role", Needs::Club,
     [](Player&, const Pick& pick) {
         KestrelClubs::SetRole("club-1", std::array{"7002", "7003", "7005", OwnId().c_str()}[pick(4)],
                               std::array{"Member", "Elder", "Co-Leader"}[pick(3)]);
     }},
    {"a line in the chat", Needs::Club,
     [](Player&, const Pick& pick) {
         KestrelClubs::Speak("club-1", std::array{"7001", "7002", "7003"}[pick(3)], "I love my garden");
         KestrelClubs::Deny("club-1", "nobody");  // saves the line, because Speak doesn't
     }},
    {"a new name", Needs::Club,
     [](Player& player, const Pick&) {
         if (!player.TakesTap("chooseName")) return;
         player.Tap("chooseName");
         player.Tap("aliasInput");
         player.Type("Holly");
         player.Tap("saveAlias");
         player.Wait(30);  // a late answer may hide the new name until the club is fetched again
     }},
    {"money", Needs::FullBoot,
     [](Player& player, const Pick& pick) {
         const char* const currency = std::array{"Gems", "Coins", "Beakers"}[pick(3)];
         ChangeOwned(player, [&](GameServer::Owned& owned) {
             owned.AddCurrency(currency, pick(3000) - owned.Balance(currency));
         });
     }},
    {"seeds", Needs::FullBoot,
     [](Player& player, const Pick& pick) {
         ChangeOwned(player, [&](GameServer::Owned& owned) { owned.AddItems("burrbow_seed", pick(40)); });
     }},
    {"coins", Needs::Nothing,
     [](Player&, const Pick& pick) { Player::Get<IPlayerInventoryDataManager>().AddCoins(pick(999), {}); }},
    {"a boost", Needs::Nothing,
     [](Player&, const Pick&) { Player::Get<IPlayerInventoryDataManager>().AddBoost(123, 1); }},
    {"one life less", Needs::Nothing,
     [](Player&, const Pick&) { Player::Get<IPlayerLivesDataManager>().ConsumeOneLife(); }},
    {"the page of a plant", Needs::Nothing,
     [](Player& player, const Pick&) {
         if (!player.IsOn("plantDetails")) OpenPlant(2);
     }},
    {"a tap", Needs::Nothing,
     [](Player& player, const Pick& pick) {
         TapAnyOf(player,
                  {"buy", "levelUp", "upgradePlantFood", "refill", "freeCoins", "refreshDeals",
                   "watchForEnergy", "buyEnergy", "promote/_button", "demote/_button", "kick/_button",
                   "requestSeed", "confirmDonation", "usageSharing", "ownAds", "partnerAds", "sound"},
                  pick);
     }},
    {"hours", Needs::Nothing, [](Player& player, const Pick& pick) { player.Skip(3600 * pick(30)); }},
    {"two minutes", Needs::Nothing,
     [](Player& player, const Pick&) {
         // The open page of seeds must show the new member's request, even if the clock was set back.
         if (player.TakesTap("openAsk") && !IsInClub("7043")) {
             player.TurnClock(-7200);
             KestrelClubs::Join("club-1", "7043");
         }
         player.Wait(130);
     }},
    {"the background", Needs::Nothing,
     [](Player& player, const Pick& pick) { player.StayInBackground(std::pow(10, pick(5))); }},
    {"a new size", Needs::Nothing,
     [](Player& player, const Pick& pick) {
         Engine::Screen::Resize(900 + pick(800), 600 + pick(300));
         player.Frame();  // moves the buttons to their new places, so that the next tap hits
     }},
    {"an error message", Needs::Nothing,
     [](Player&, const Pick&) {
         Player::Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::RequestTimedOut)
                                                 .SetIgnorableObject(DoNothingIgnorableObject::Instance));
     }},
};

}  // namespace

std::span<const Happening> AllHappenings() { return kHappenings; }

void OpenPlant(int32_t id) {
    ShowUnitDetailsConfig{id, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                         Player::Get<INavigationService>());
}

std::string TapAnyOf(Player& player, std::vector<std::string> buttons, const Pick& pick) {
    std::erase_if(buttons, [&](const std::string& name) { return !player.TakesTap(name); });
    if (buttons.empty()) return "";
    const std::string& button = buttons[pick(static_cast<int>(buttons.size()))];
    player.Hand().Tap(button);
    return button;
}

}  // namespace Tallow

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <random>

#include "app/LawnHand.h"
#include "app/monkey/FromEnvironment_testing.h"
#include "app/monkey/Monkey_testing.h"
#include "app/store/Store_testing.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/core/Time.h"
#include "engine/platform/Alert.h"
#include "engine/pointer/Hand.h"
#include "sdk/kestrel/Control.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {
namespace {

// What the player owns, as the game shows it.
using Belongings = std::map<std::string, int64_t>;

// Runs errands, such as a purchase, on bad networks, and closes the game after each attempt. After the
// restart, the errand must have had its full effect, or none.
struct Errands : StoreTest, testing::WithParamInterface<int> {
    struct Errand {
        const char* name;
        void (Errands::*run)();  // returns once the game says that the errand has succeeded
        Belongings change;
    };
    static const Errand kErrands[];

    void Buy(const std::string& offer) {
        OpenStore();
        TapBuy(offer);
        player.WaitFor("endPurchase");
    }
    void BuyGems() { Buy("gems_100"); }
    void TakeGift() { Buy("gift_acorns"); }
    void BuyForGems(const std::string& offer) {
        OpenStore();
        TapBuy(offer);
        ConfirmPayment();
        player.WaitFor("endPurchase");
    }
    void BuyAcorns() { BuyForGems("acorns_500"); }
    void BuySeeds() { BuyForGems("seeds_burrbow"); }
    void RefillLives() {
        player.Tap("purse/lives");
        player.Tap("refill");
        player.WaitFor("livesFull");
    }
    void UpgradePlant() {
        ShowUnitDetailsConfig{2, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                            Player::Get<INavigationService>());
        player.Tap("levelUp");
        player.WaitUntil("the new level", [&] { return player.Read("level") == "Level 2"; });
    }
    void SetName() {
        for (const char* button : {"openSettings", "openProfile", "editAlias", "aliasInput"})
            player.Tap(button);
        player.Type("Holly");
        player.Tap("saveAlias");
        player.WaitForScreen("profileShown");
        player.WaitUntil("the name", [&] { return player.Read("alias") == "Holly"; });
    }
    void WinBattle() {
        player.Tap("openPreview");
        player.Tap("play");
        player.WaitUntil("the battle",
                         [] { return LawnHand::IsInBattle() && LawnHand::Scene().IsRunning(); });
        LawnHand::Scene().CoreSim().ContextOnlyForCheatingAndAutomation().Send(CheatWinGameMessage());
        player.Tap("collect");
        player.WaitForScreen("preview");
    }
    void JoinClub() { InsistUntilOn("inClub", {"joinClub", "showClub", "closeClubs", "openClubs"}); }
    void GiveSeeds() {
        for (const char* button : {"openClubs", "seedsTab", "give", "confirmDonation"})
            player.Tap(button);
        player.WaitUntil("the ribbons", [&] { return player.Read("brindles") == "20"; });
    }
    void AskForSeeds() {
        for (const char* button : {"openClubs", "seedsTab", "openAsk", "prefab.clubs.AskCard", "requestSeed"})
            player.Tap(button);
        player.WaitFor("ownRequest");
    }
    void LeaveClub() { InsistUntilOn("noClub", {"option1", "leaveClub", "openClubs"}); }
    // Every two seconds, taps the first of these buttons that takes a tap, until the game is in `state`. So
    // the player tries again after an error message.
    void InsistUntilOn(const char* state, std::initializer_list<const char*> buttons) {
        player.WaitUntil(state, [&] {
            const auto next =
                std::ranges::find_if(buttons, [&](auto button) { return player.TakesTap(button); });
            if (next != buttons.end()) player.Hand().Tap(*next);
            player.Wait(2);
            return player.IsOn(state);
        });
    }

    static Belongings Own() {
        auto& plants = Player::Get<PlantDataManager>();
        const auto& identity = Player::Get<IIdentityProvider>();
        Belongings all{
            {"payments", Kestrel::Control::PaymentCount()},
            {"coins", Player::Get<IPlayerInventoryDataManager>().Coins()},
            {"lives", Player::Get<IPlayerLivesDataManager>().AvailableLives()},
            {"level", Player::Get<TrackController>().GetCurrentLevelNumber()},
            {"plant level", plants.GetPlantInfoById(2)->CurrentLevel()},
            {"name", identity.CurrentPersona().displayName == "Holly"},
            {"club", Player::Get<CurrentGroupsDataManager>().CurrentClub() != nullptr},
            {"request for seeds",
             Player::Get<AskForSeedsInfoDataManager>().Find(identity.CurrentPersonaId()) != nullptr},
        };
        for (const char* currency : {"Gems", "Coins", "Beakers", "Brindles"})
            all[currency] = Balance(currency);
        for (const char* seed : {"burrbow_SEED", "barrichoke_SEED", "lampberry_SEED"})
            all["seeds"] += plants.GetPlantInfoBySeedItemAlias(seed)->SeedCount;
        return all;
    }

    // Answers an error message, as a player would: mostly by its first button, such as "Try again".
    void AnswerError() {
        if (Engine::Alert::Current()) Engine::Alert::Press();
        if (!player.TakesTap("prefab.ui_ErrorDialog/button1")) return;
        const bool givesUp = random() % 4 == 0 && player.TakesTap("prefab.ui_ErrorDialog/button2");
        player.Hand().Tap(givesUp ? "prefab.ui_ErrorDialog/button2" : "prefab.ui_ErrorDialog/button1");
    }

    // Starts the program, and waits until everything that the player has paid for has arrived.
    void StartAgain() {
        player.ReachHub();
        Player::Get<SeedDonationApiV2>().ConsumeGiveSeeds();  // fetches what the clubs' page shows
        player.Wait(5);
        player.WaitUntil("home, and the end of all payments", [&] {
            if (player.Sees("endPurchase")) AcceptThanks();
            return player.IsOn("home") && Kestrel::Control::UnfinishedTransactionIds().empty();
        });
    }

    // Runs the errand on a bad network, for at most `patience` seconds. Returns true if the game shows that
    // the errand has succeeded.
    bool Try(const Errand& errand, double patience) {
        const double end = Engine::Time::Real() + patience;
        player.UseBadNetwork(random());
        player.WhileWaiting([=, this] {
            if (Engine::Time::Real() > end) throw std::runtime_error("The player has lost patience");
            AnswerError();
        });
        bool hasSucceeded = true;
        try {
            (this->*errand.run)();
        } catch (const std::runtime_error&) {
            hasSucceeded = false;
        }
        player.WhileWaiting(nullptr);
        return hasSucceeded;
    }

    std::mt19937 random{static_cast<uint32_t>(GetParam())};
};

const Errands::Errand Errands::kErrands[] = {
    {"refills the lives", &Errands::RefillLives, {{"coins", -300}, {"lives", 1}}},
    {"buys gems for money", &Errands::BuyGems, {{"payments", 1}, {"Gems", 100}}},
    {"buys acorns for gems", &Errands::BuyAcorns, {{"Gems", -40}, {"Coins", 500}}},
    {"buys seeds for gems", &Errands::BuySeeds, {{"Gems", -30}, {"seeds", 10}}},
    {"takes a gift", &Errands::TakeGift, {{"Coins", 50}}},
    {"upgrades a plant", &Errands::UpgradePlant, {{"Coins", -100}, {"seeds", -10}, {"plant level", 1}}},
    {"sets a name", &Errands::SetName, {{"name", 1}}},
    {"wins a battle", &Errands::WinBattle, {{"level", 1}, {"coins", 50}}},
    {"joins a club", &Errands::JoinClub, {{"club", 1}}},
    {"gives seeds", &Errands::GiveSeeds, {{"seeds", -4}, {"Brindles", 20}}},
    {"asks for seeds", &Errands::AskForSeeds, {{"request for seeds", 1}}},
    {"leaves the club", &Errands::LeaveClub, {{"club", -1}}},
};

TEST_P(Errands, EndWithWhatThePlayerHasSeen) {
    for (const char* trouble : kServerTrouble)
        player.ExpectError(trouble);
    const double start = Engine::Time::Real();
    StartAgain();
    Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    for (const Errand& errand : kErrands) {
        const Belongings before = Own();
        Belongings after = before;
        for (const auto& [thing, change] : errand.change)
            after[thing] += change;

        for (double patience = 1 + random() % 40 / 10.0; Own() == before; patience *= 2) {
            SCOPED_TRACE(fmt::format("{}, and closes the game after {:.1f} s", errand.name, patience));
            ASSERT_LT(patience, 2000) << "this errand never succeeds";
            const bool hasSucceeded = Try(errand, patience);
            if (hasSucceeded) {
                for (const auto& [thing, change] : errand.change)
                    EXPECT_EQ(Own()[thing], after[thing]) << thing;
            }
            random() % 2 ? player.Kill() : player.Quit();
            player.UseBadNetwork(0);
            StartAgain();
            ASSERT_THAT(Own(), testing::AnyOf(after, hasSucceeded ? after : before));
        }
    }
    std::printf("MONKEY_SEED=%d: %.0f seconds of game time\n", GetParam(), Engine::Time::Real() - start);
}

// Each seed takes about 200 seconds of game time. The default seeds were chosen because they find many
// faults, for example a server that carries out a repeated purchase twice.
INSTANTIATE_TEST_SUITE_P(MonkeySeeds, Errands,
                         testing::Range(FromEnvironment("MONKEY_SEED", 9),
                                        FromEnvironment("MONKEY_SEED", 9) +
                                            (FromEnvironment("MONKEY_SECONDS", 600) + 199) / 200));

}  // namespace
}  // namespace Tallow

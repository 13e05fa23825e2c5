#include <fmt/format.h>

#include "app/Events_testing.h"
#include "app/hud/Hud_testing.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/liveops/events/EventApi.h"
#include "client/meta/liveops/events/EventDataSource.h"
#include "client/meta/progression/TrackController.h"
#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "client/ui/stately/INavigationService.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {
namespace {

// Kills the program at each change of a file during an action of the player. The next start must find the
// state from before the action or from after it, but nothing between.
class Kills : public HudTest, public testing::WithParamInterface<bool> {
  protected:
    static constexpr int32_t kPlant = 2, kBoost = 123;

    void SetUp() override {
        player.UseFullBoot(GetParam());
        RunWeeklyEventAtOnce(player);
        player.ReachHub();
        player.Tap("joinEvent");
        player.WaitUntilGone("joinEvent");
    }

    static std::string Belongings() {
        const auto& battles = Player::Get<IWinStreakDataManager>();
        std::string text = fmt::format(
            "level {}, {} coins, {} lives, {} boosts, {} wins, {} in a row, {} losses",
            Player::Get<TrackController>().GetCurrentLevelNumber(), Inventory().Coins(),
            Player::Get<IPlayerLivesDataManager>().AvailableLives(), Inventory().BoostsOnHand(kBoost),
            battles.Wins(), battles.WinStreak(), battles.Losses());
        for (const EventInfo& event : Player::Get<EventDataSource>().ActiveEvents())
            text += fmt::format(", event at {}", event.Progress);
        if (!GetParam()) return text;
        const PlantInfo& plant = *Player::Get<PlantDataManager>().GetPlantInfoById(kPlant);
        return text + fmt::format(", plant at {} with {} seeds, {} acorns", plant.CurrentLevel(),
                                  plant.SeedCount,
                                  Player::Get<CurrencyDataSource>().GetCurrencyBalance("Coins"));
    }

    // Kills the program at each write during `play`, and starts it again. Returns the Belongings after each
    // of these starts. If several results in a row are equal, returns only one of them.
    std::vector<std::string> Outcomes(const std::function<void()>& play) {
        std::vector<std::string> found;
        player.KillAtEachWrite(
            [&] {
                play();
                _shown = Belongings();
            },
            [&] {
                player.ReachHub();
                found.push_back(Belongings());
            });
        found.erase(std::unique(found.begin(), found.end()), found.end());
        return found;
    }

    void ExpectWhole(const std::function<void()>& play) {
        const std::string before = Belongings();
        const std::vector<std::string> found = Outcomes(play);
        EXPECT_THAT(found, testing::ElementsAre(before, _shown));
    }

    template <class End>
    void PlayLevelUntil(const char* screen) {
        Player::Get<TrackController>().EnterCurrentLevel();
        WaitUntilRunning();
        Cheat<End>();
        player.WaitForScreen(screen);
        player.Wait(2);
    }

    void OpenPreview() {
        player.Tap("openPreview");
        player.WaitForScreen("preview");
    }

  private:
    std::string _shown;  // what Belongings() returned at the end of `play`
};

INSTANTIATE_TEST_SUITE_P(, Kills, testing::Bool(),
                         [](const auto& boot) { return boot.param ? "FullBoot" : "ShippedBoot"; });

TEST_P(Kills, AWinIsRecordedWithItsCoinsWhichTheNextHubPays) {
    const int64_t coins = Inventory().Coins();
    const auto found = Outcomes([&] { PlayLevelUntil<CheatWinGameMessage>("win"); });
    ASSERT_EQ(found.size(), 2u);
    EXPECT_THAT(found[0], testing::StartsWith(fmt::format("level 1, {} coins", coins)));
    EXPECT_THAT(found[1], testing::StartsWith(fmt::format("level 2, {} coins", coins + 50 + 100)));
    EXPECT_THAT(found[1], testing::HasSubstr("1 wins, 1 in a row, 0 losses, event at 1"));

    EXPECT_EQ(player.Read("giftCount"), "+150");
    player.Quit();
    player.ReachHub();
    EXPECT_EQ(Belongings(), found[1]);
}

TEST_P(Kills, TheCoinsOfAWinArePaidOnceWhetherTheyAreCollectedOrNot) {
    PlayLevelUntil<CheatWinGameMessage>("win");
    EXPECT_THAT(Outcomes([&] {
                    player.Tap("collect");
                    player.Tap("claimEventRewards");
                    player.WaitForScreen("landing");
                }),
                testing::SizeIs(1));
}

TEST_P(Kills, ALossAndASkipAreRecordedCompletelyOrNotAtAll) {
    Player::Get<TrackController>().SwitchLevel(13);
    ExpectWhole([&] { PlayLevelUntil<CheatLoseGameMessage>("loss"); });

    PlayLevelUntil<CheatLoseGameMessage>("loss");
    player.Tap("skip");
    ExpectWhole([&] {
        player.Tap("option1");
        player.WaitForScreen("landing");
    });
}

TEST_P(Kills, OnlyABattleThatEndsCostsABoost) {
    Inventory().AddBoost(kBoost, 1);
    const int64_t boosts = Inventory().BoostsOnHand(kBoost);
    const std::string before = Belongings();
    const auto begin = [&] {
        OpenPreview();
        player.Tap("boost");
        player.Tap("play");
        WaitUntilRunning();
        EXPECT_EQ(Inventory().BoostsOnHand(kBoost), boosts - 1);
    };
    EXPECT_THAT(Outcomes(begin), testing::ElementsAre(before));

    begin();
    Cheat<CheatLoseGameMessage>();
    player.WaitForScreen("loss");
    player.Kill();
    player.ReachHub();
    EXPECT_EQ(Inventory().BoostsOnHand(kBoost), boosts - 1);

    Inventory().AddBoost(kBoost, 1);
    begin();
    player.Quit();  // quits the program during the battle
    player.ReachHub();
    EXPECT_EQ(Inventory().BoostsOnHand(kBoost), boosts - 1);
}

TEST_P(Kills, EachPurchaseIsPaidAndReceivedOrNeither) {
    Inventory().AddBoost(kBoost, -1);
    Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    OpenPreview();
    ExpectWhole([&] {
        player.Tap("boost");
        player.WaitForScreen("boostOffer");
        player.Tap("buyBoost");
        player.WaitFor("bought");
    });
    ExpectWhole([&] {
        player.Tap("purse/lives");
        player.Tap("refill");
        player.WaitFor("livesDone");
    });
    // The parameter is false for the shipped boot, in which plants can't be upgraded.
    if (!GetParam()) return;
    ExpectWhole([&] {
        ShowUnitDetailsConfig{kPlant, true}.Open(Player::Get<IGlobalDataTransfer>(),
                                                 Player::Get<INavigationService>());
        player.Tap("levelUp");
        player.WaitUntil("the new level", [] {
            return Player::Get<PlantDataManager>().GetPlantInfoById(kPlant)->CurrentLevel() == 2;
        });
    });
}

}  // namespace
}  // namespace Tallow

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <random>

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
#include "engine/platform/SafeFile.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;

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

// Damages one of the player's files at a time while the program is not running.
class DamagedFiles : public Kills {
  protected:
    std::vector<fs::path> RecordsAndPreferences() const {
        const fs::path folder = player.DataFolder();
        std::vector<fs::path> files{folder / "preferences.json"};
        for (const auto& entry : fs::recursive_directory_iterator(folder / "Persistence/PlayerData"))
            if (entry.is_regular_file()) files.push_back(entry.path());
        return files;
    }

    static void FillWithRandomBytes(const fs::path& file) {
        std::string bytes = Engine::SafeFile::Read(file).value();
        std::ranges::generate(bytes, std::minstd_rand());
        Engine::SafeFile::Replace(file, bytes, file.string() + "~");
    }
    static void CutInHalf(const fs::path& file) { fs::resize_file(file, fs::file_size(file) / 2); }
    static void Empty(const fs::path& file) { fs::resize_file(file, 0); }
    static void Delete(const fs::path& file) { fs::remove(file); }
};

constexpr auto kNameOfBoot = [](const auto& boot) { return boot.param ? "FullBoot" : "ShippedBoot"; };
INSTANTIATE_TEST_SUITE_P(, Kills, testing::Bool(), kNameOfBoot);
INSTANTIATE_TEST_SUITE_P(, DamagedFiles, testing::Bool(), kNameOfBoot);

TEST_P(Kills, AWinIsRecordedWithItsCoinsWhichTheNextHubPays) {
    const int64_t coins = Inventory().Coins();
    const auto found = Outcomes([&] { PlayLevelUntil<CheatWinGameMessage>("win"); });
    ASSERT_EQ(found.size(), 2u);
    EXPECT_THAT(found[0], testing::StartsWith(fmt::format("level 1, {} coins", coins)));
    EXPECT_THAT(found[1], testing::StartsWith(fmt::format("level 2, {} coins", coins + 50 + 100)));
    EXPECT_THAT(found[1], testing::HasSubstr("1 wins, 1 in a row, 0 losses, event at 1"));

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

TEST_P(DamagedFiles, CostThePlayerNothing) {
    PlayLevelUntil<CheatWinGameMessage>("win");
    player.Quit();
    player.ReachHub();
    Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    Inventory().AddBoost(kBoost, 1);
    const std::string before = Belongings();
    EXPECT_THAT(before, testing::HasSubstr("level 2, 650 coins, 4 lives, 2 boosts"));
    player.Quit();
    player.ExpectError("is damaged, and was set aside");
    const fs::path folder = player.DataFolder(), whole = folder.string() + ".whole";
    fs::copy(folder, whole, fs::copy_options::recursive);
    for (const fs::path& file : RecordsAndPreferences())
        for (const auto damage : {FillWithRandomBytes, CutInHalf, Empty, Delete}) {
            damage(file);
            player.ReachHub();
            EXPECT_EQ(Belongings(), before) << file;
            player.Quit();
            fs::remove_all(folder);
            fs::copy(whole, folder, fs::copy_options::recursive);
        }
}

}  // namespace
}  // namespace Tallow

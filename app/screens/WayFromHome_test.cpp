#include "app/combat/PlayedBattle_testing.h"
#include "app/Events_testing.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/panels/PanelBase.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/content/Operation.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/UIImage.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {
namespace {

using Engine::Hand;

struct WayFromHome : PlayedBattleTest {
    ~WayFromHome() override { Engine::Content::Operation::SetFrameBudget(INFINITY); }

    // Runs one long frame that loads little, as on a busy machine.
    void SlowFrame() {
        Engine::Content::Operation::SetFrameBudget(0);
        player.Skip(0.1);
        Engine::Content::Operation::SetFrameBudget(INFINITY);
    }

    // Returns an object's opacity, including the fades of its parents.
    static float Opacity(const char* name) {
        const auto found = Hand::FindAll(name);
        return found.empty() ? 0 : Engine::CanvasGroup::AlphaOf(*found.front());
    }

    // Taps a control that leads from the screen with the object `from` to the screen with the object `to`.
    // Adds up the opacities of both objects in each frame, and returns the lowest sum.
    float LowestOpacity(const char* tapped, const char* from, const char* to) {
        player.Rest();
        player.Tap(tapped);
        float least = 1;
        for (int frame = 0; frame < 600 && (Opacity(from) > 0 || Opacity(to) < 1); ++frame) {
            SlowFrame();
            least = std::min(least, Opacity(from) + Opacity(to));
        }
        EXPECT_EQ(Opacity(to), 1) << to;
        return least;
    }

    // Taps `tapped`, which leads to another game state. The loading screen must appear before the screen that
    // contains the object `from` closes, and stay until the screen that contains the object `to` is complete.
    void ExpectToBeCovered(const char* tapped, const char* from, const char* to) {
        player.Rest();
        player.Tap(tapped);
        bool isCovered = false;
        float least = 1;
        for (int frame = 0; frame < 600 && !(isCovered && Opacity("LoadingScreen") == 0); ++frame) {
            SlowFrame();
            const float cover = Opacity("LoadingScreen");
            isCovered |= cover == 1;
            least = std::min(least, std::max(cover, Opacity(isCovered ? to : from)));
        }
        EXPECT_TRUE(isCovered) << tapped;
        EXPECT_EQ(least, 1) << "from " << tapped << " to " << to;
    }
    void ExpectToBeCovered(const char* tapped, const char* to) { ExpectToBeCovered(tapped, tapped, to); }

    // Returns how much the veils darken the lawn, from 0 to 1.
    static float Darkness() {
        float light = 1;
        for (const Engine::SceneObject* veil : Hand::FindAll("_veil"))
            light *= 1 - veil->Get<Engine::UIImage>()->Color().a * Engine::CanvasGroup::AlphaOf(*veil);
        return 1 - light;
    }

    // Leaves the battle with the button `tapped`, which is in a window over the lawn. The lawn must stay dark
    // until the next window is open, which contains the object `to`.
    void ExpectToStayDark(const char* tapped, const char* to) {
        player.Rest();
        player.Wait(0.3);
        const float before = Darkness();
        player.Tap(tapped);
        player.Tap("option1");  // confirms that the player wants to leave
        float least = Darkness();
        for (int frame = 0; frame < 600 && Opacity(to) < 1; ++frame) {
            SlowFrame();
            least = std::min(least, Darkness());
        }
        EXPECT_EQ(Opacity(to), 1) << to;
        EXPECT_GT(least, 0.9f * before) << "after " << tapped;
    }

    // Counts sprites and puppets on the panel that contains the object.
    static size_t CountPictures(const char* name) {
        const Engine::SceneObject& panel = Hand::Find(name).GetAbove<PanelBase>()->Object();
        return panel.GetAllBelow<IUnitPuppetAvatarView>().size() +
               std::ranges::count_if(panel.GetAllBelow<Engine::UIImage>(), [](const Engine::UIImage* image) {
                   return image->Enabled() && image->Sprite();
               });
    }

    void ExpectToComeWhole(const char* tapped, const char* cross) {
        player.Rest();
        player.Tap(tapped);
        for (int frame = 0; frame < 600 && Opacity(cross) == 0; ++frame)
            SlowFrame();
        const size_t atFirst = CountPictures(cross);
        player.Wait(2);
        EXPECT_EQ(atFirst, CountPictures(cross)) << cross;
    }
};

TEST_F(WayFromHome, TheOldScreenStaysUntilTheNextScreenCoversItOnASlowMachine) {
    for (const bool isFullBoot : {false, true}) {
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        for (auto [button, cross] : {std::pair{"openSettings", "close"},
                                     {"openPreview", "closePreview"},
                                     {"openCollection", "close"},
                                     {"openStore", "closeStore"},
                                     {"openClubs", "closeClubs"}}) {
            if (!player.Sees(button)) continue;
            EXPECT_GT(LowestOpacity(button, button, cross), 0.5f) << cross;
            EXPECT_GT(LowestOpacity(cross, cross, button), 0.5f) << button;
        }
        player.Quit();
    }
}

TEST_F(WayFromHome, TheLoadingScreenStaysUntilTheNextScreenIsComplete) {
    const auto leaveBattle = [&](const char* to) {
        WaitUntilRunning();
        QuitBattle();
        ExpectToBeCovered("leave", to);
    };
    for (const bool isFullBoot : {false, true}) {
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        player.Get<IPlayerLivesDataManager>().RefillLives({});
        auto& track = player.Get<TrackController>();
        track.EnterCurrentLevel();
        leaveBattle("openPreview");
        player.Tap("openPreview");
        ExpectToBeCovered("play", "lawn");
        leaveBattle("closePreview");
        player.Tap("closePreview");

        for (const TrackDefinition& each : track.Tracks().Tracks()) {
            player.Get<IPlayerLivesDataManager>().RefillLives({});
            track.SwitchTrack(each.TrackId());
            track.SwitchLevel(each.Levels().size() + 1);
            player.Tap("openPreview");
            ExpectToBeCovered("playAgain", "openPreview", "closeLevels");
            ExpectToBeCovered("enterLevel", "lawn");
            leaveBattle("closeLevels");
            player.Get<GameEventManager>().Broadcast(GameEvents::Game::EnterLevel,
                                                     each.Levels()[0].BattleId());
            WaitUntilRunning();
            Cheat<CheatWinGameMessage>();
            ExpectToBeCovered("collect", "closeLevels");
            ExpectToBeCovered("closeLevels", "openPreview");
            track.ResetProgress();
        }
        player.Quit();
    }
}

TEST_F(WayFromHome, TheLawnStaysDarkBetweenTheWindowsAtTheEndOfABattle) {
    EnterPractice();
    player.Tap("pause");
    ExpectToStayDark("quit", "leave");
    ExpectToBeCovered("leave", "openPreview");

    EnterPractice();
    SpawnZombie(kWalker, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    ExpectToStayDark("giveUp", "leave");
}

TEST_F(WayFromHome, TheGiftAfterABattleStaysUntilTheLoadingScreenCoversIt) {
    RunWeeklyEventAtOnce(player);
    player.ReachHub();
    player.Tap("joinEvent");
    player.Get<TrackController>().EnterCurrentLevel();
    WaitUntilRunning();
    Cheat<CheatWinGameMessage>();
    player.Tap("collect");
    ExpectToBeCovered("claimEventRewards", "openPreview");
    EXPECT_FALSE(player.Sees("claimEventRewards"));
}

TEST_F(WayFromHome, AScreenOpensWithAllItsSprites) {
    player.UseFullBoot();
    player.ReachHub();
    ExpectToComeWhole("openPreview", "closePreview");
    player.Navigate("enter_home");
    ExpectToComeWhole("openCollection", "plantCard");
    ExpectToComeWhole("plantCard", "closeDetails");
    ExpectToComeWhole("beaten", "closeZombie");
}

TEST_F(WayFromHome, ASecondVisitTakesNoMoreMemory) {
    player.UseFullBoot();
    player.ReachHub();
    std::vector<size_t> held;
    for (int round = 0; round < 4; ++round) {
        for (const char* button : {"openSettings", "openPreview", "openCollection", "openStore"}) {
            player.Tap(button);
            player.Wait(1);
            player.Navigate("enter_home");
        }
        held.push_back(Engine::Content::Operation::CountUnreleased());
    }
    EXPECT_EQ(held[3], held[1]);
}

}  // namespace
}  // namespace Tallow

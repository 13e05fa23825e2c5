#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/ui/layers/UILayerType.h"
#include "client/ui/panels/IUIPanelService.h"
#include "combat/schemas/shared/Track.proto.h"
#include "engine/fields/Assets.h"
#include "engine/pointer/Hand.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

// Goes from the hub into a battle and back, by taps alone.
struct AroundBattles : PlayedBattleTest {
    static constexpr int32_t kEarlyBud = 123;

    static IPlayerInventoryDataManager& Inventory() { return Player::Get<IPlayerInventoryDataManager>(); }
    static const StartCombatConfig& Battle() { return *Player::Get<BattleDataController>().ActiveConfig(); }

    void OpenPreview() {
        player.ReachHub();
        player.Tap("openPreview");
        player.WaitForScreen("preview");
    }
    void StartLevel() {
        player.Tap("play");
        WaitUntilRunning();
    }
    void GiveUp() {
        QuitBattle();
        player.Tap("leave");
        player.WaitForScreen("preview");
    }
    // Returns how many Early Buds the battle begins with.
    int64_t CountEarlyBuds() {
        return std::ranges::count(Battle().GameInitState.PreSpawnData().Units(), kEarlyBud,
                                  &PreSpawnUnitInstance::UnitId);
    }
    bool StandsStill() {
        const int32_t tick = Simulation().CurrentTick();
        player.Wait(0.3);
        return Simulation().CurrentTick() == tick;
    }
};

TEST_F(AroundBattles, AWinLeadsToTheNextPreviewAndAKillLosesNothing) {
    OpenPreview();
    StartLevel();
    EXPECT_NE(Battle().IntroNarrative, nullptr);
    PlayToTheEnd();
    player.Tap("collect");
    player.WaitForScreen("preview");
    EXPECT_EQ(player.Read("levelNumber"), "Level 2 of 15");
    EXPECT_EQ(player.Read("play"), "PLAY!");
    const std::string coins = player.Read("purse/coins");
    EXPECT_GT(Inventory().Coins(), 500);
    player.SavePicture("hub-after-win");

    player.Kill();
    player.ReachHub();
    EXPECT_EQ(player.Read("homeLevel"), "Level 2");
    EXPECT_EQ(player.Read("purse/coins"), coins);
    EXPECT_EQ(player.Read("purse/lives"), "5");
}

TEST_F(AroundBattles, OneTapSkipsTheOpeningFlight) {
    RequestPractice();
    WaitUntilEntered();
    WaitForPhase("EstablishingShots");
    player.WaitFor("lawn");
    player.Tap("lawn");
    player.Wait(0.2);
    EXPECT_NE(Phase(), "EstablishingShots");
}

TEST_F(AroundBattles, PanelsFadeUnlessTheLoadingScreenHidesThem) {
    player.ReachHub();
    auto& loadingScreen = Player::Get<LoadingScreenController>();
    const auto isFading = [&] {
        constexpr const char* kPanel = "prefab.NetworkConnectionIndicator";
        auto& panels = Player::Get<IUIPanelService>();
        panels.ActivatePanel({kPanel, LayerIdOf(UILayerType::MainLayer)});
        player.WaitUntil("the panel", [&] { return panels.IsPanelDisplayed(kPanel); });
        const bool fadesIn = !panels.IsPanelDisplayedAndNotAnimating(kPanel);
        player.Wait(1);
        panels.DeactivatePanel(kPanel);
        EXPECT_EQ(panels.IsPanelDisplayed(kPanel), fadesIn);
        return fadesIn;
    };
    EXPECT_TRUE(isFading());
    loadingScreen.ShowLoadingScreen();
    loadingScreen.ShowLoadingScreen();
    player.Wait(1);
    EXPECT_FALSE(isFading());
    loadingScreen.HideLoadingScreen();
    EXPECT_TRUE(isFading());
    loadingScreen.ShowLoadingScreen();
    loadingScreen.HideLoadingScreen();  // interrupts the fade
    EXPECT_TRUE(isFading());
    loadingScreen.ShowLoadingScreen();
    player.Wait(1);
    player.SoftReboot();
    const auto isHomeShown = [](auto isShown) {
        constexpr const char* kHome = "prefab.ui_Home";
        return Larkhill::Injector::Instance() && (Player::Get<IUIPanelService>().*isShown)(kHome);
    };
    player.WaitUntil("home", [&] { return isHomeShown(&IUIPanelService::IsPanelDisplayed); });
    EXPECT_TRUE(isHomeShown(&IUIPanelService::IsPanelDisplayedAndNotAnimating));
    player.ReachHub();
    EXPECT_TRUE(isFading());
}

TEST_F(AroundBattles, TheSightOfALevelIsInItsPreviewAndInItsGarden) {
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(8);
    OpenPreview();
    const auto* image = Engine::Hand::Find("sight").Get<Engine::UIImage>();
    const auto sight = Engine::Assets::Load<Engine::SpriteAtlas>("atlas.08CountingSheep");
    EXPECT_EQ(image->Sprite(), sight->Find("sight"));
    EXPECT_EQ(image->Object().Size(), image->NativeSize());

    StartLevel();
    std::map<const Engine::Sprite*, const Engine::Renderer*> shown;
    for (const auto* part : Context().BoardView.BoardComponent()->Object().GetAllBelow<Engine::Renderer>())
        shown[part->Sprite.get()] = part;
    for (const auto& sprite : sight->sprites)
        EXPECT_TRUE(shown.contains(sprite.get()));

    const Engine::Renderer& openEyes = *shown.at(sight->Find("sight.peeks").get());
    for (float opacity : {1, 0, 1})
        player.WaitUntil("the sheep's next glance", [&] { return openEyes.Color.a == opacity; });
}

TEST_F(AroundBattles, HomeAndTheGardenAreNotInMemoryTogether) {
    const auto areLoaded = [] {
        return std::pair(Engine::Assets::IsLoaded("tex.town"), Engine::Assets::IsLoaded("tex.scenery"));
    };
    player.WhileWaiting([&] { EXPECT_NE(areLoaded(), std::pair(true, true)); });
    OpenPreview();
    for (int battles = 0; battles < 2; ++battles) {
        EXPECT_EQ(areLoaded(), std::pair(true, false)) << battles;
        StartLevel();
        EXPECT_EQ(areLoaded(), std::pair(false, true)) << battles;
        GiveUp();
    }
}

TEST_F(AroundBattles, FiveLossesLeadToTheRefillAndTheNarrativeIsNotRepeated) {
    OpenPreview();
    for (int lives = 4; lives >= 0; --lives) {
        StartLevel();
        EXPECT_EQ(Battle().IntroNarrative != nullptr, lives == 4);
        GiveUp();
        EXPECT_EQ(player.Read("purse/lives"), std::to_string(lives));
        EXPECT_EQ(player.Read("play"), "PLAY AGAIN!");
    }
    player.SavePicture("hub-no-lives");

    player.Kill();
    OpenPreview();
    player.Tap("play");
    player.Tap("refill");
    player.Tap("livesDone");
    StartLevel();
    EXPECT_EQ(Battle().IntroNarrative, nullptr);
}

TEST_F(AroundBattles, AChosenBoostIsTakenOnceAlsoByTwoTapsOnPlay) {
    constexpr int32_t kFirstOfTheHud = 120;
    OpenPreview();
    Inventory().AddBoost(kEarlyBud, 1);
    Inventory().AddBoost(kFirstOfTheHud, 4);
    player.Wait(0.2);
    player.Tap("boost");
    Press(GameEvents::Game::PlayTrack);
    Press(GameEvents::Game::PlayTrack);
    player.Frame();
    EXPECT_TRUE(player.Sees("boostChosen")) << "the preview is still fading out";
    EXPECT_EQ(CountEarlyBuds(), 1);
    WaitUntilRunning();
    EXPECT_EQ(Inventory().BoostsOnHand(kEarlyBud), 1);
    EXPECT_EQ(player.Read("boost0/charges"), std::to_string(Inventory().BoostsOnHand(kFirstOfTheHud)));
}

TEST_F(AroundBattles, TheBattleStandsStillWhileABoostIsBought) {
    OpenPreview();
    for (const BoostOnHand& boost : Inventory().BoostsOnHand())
        Inventory().AddBoost(boost.BoostId, -99);
    StartLevel();

    player.Tap("boost0/buy");
    player.WaitForScreen("boostOffer");
    EXPECT_TRUE(StandsStill());
    player.SavePicture("hub-boost-in-battle");
    player.Tap("buyBoost");

    // A popup closes by itself some time after a purchase. Here the player closes the first popup by hand,
    // and that time ends while the second popup is open.
    player.Tap("closeBoost");
    player.Tap("boost1/buy");
    player.Wait(1.5);
    EXPECT_TRUE(player.IsOn("boostOffer"));
    EXPECT_TRUE(StandsStill());

    player.Navigate("close_all_popups");
    EXPECT_FALSE(StandsStill());
    EXPECT_EQ(player.Read("boost0/charges"), "3");
    EXPECT_EQ(Inventory().Coins(), 300);
}

TEST_F(AroundBattles, TheBattleWaitsForABoostThatIsBoughtDuringTheCountdown) {
    OpenPreview();
    for (const BoostOnHand& boost : Inventory().BoostsOnHand())
        Inventory().AddBoost(boost.BoostId, -99);
    player.Tap("play");
    WaitUntilEntered();
    WaitForPhase("PausedForEntryInterstitial");
    player.Wait(0.3);  // until the boosts have slid in
    player.Hand().Tap("boost0/buy");
    player.WaitForScreen("boostOffer");
    player.Wait(3);
    EXPECT_TRUE(StandsStill());

    player.Tap("closeBoost");
    player.WaitForScreen("noPopup");
    EXPECT_FALSE(StandsStill());
}

TEST_F(AroundBattles, TheOtherTrackForcesItsRatingAndTheListStartsAnyLevelWithABoost) {
    player.ReachHub();
    auto& track = Player::Get<TrackController>();
    track.SwitchLevel(track.CurrentTrackDefinition()->Levels().size());
    track.RegisterLevelComplete(EndCombatCause::Won);
    player.Wait(0.3);
    for (const char* button : {"nextTrack", "switchTrack"}) {
        player.Tap("openPreview");
        player.WaitFor(button);
        player.Tap(button);
        player.Wait(2);
        EXPECT_EQ(Player::Get<DynamicDifficultyController>().HasPlayerAbilityRatingOverride(),
                  button == std::string_view("nextTrack"));
    }
    player.Tap("openPreview");
    player.Tap("playAgain");
    player.WaitForScreen("levelList");
    const std::string level = player.Read("levels/name");
    player.Tap("boost");
    player.Tap("enterLevel");
    WaitUntilEntered();
    EXPECT_EQ("1. " + Battle().BattleName, level);
    EXPECT_EQ(CountEarlyBuds(), 1);
}

}  // namespace
}  // namespace Tallow

#include <fmt/format.h>

#include "ApiError.proto.h"
#include "app/tutorial/PlayedTutorial_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/core/Frame.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"
#include "server/LocalServer.h"

namespace Tallow {
namespace {

struct Interruptions : PlayedTutorialTest {
    static constexpr int32_t kCurrants = 120;

    static CombatSceneGuiData& Hud() { return *LawnHand::Context().GuiData; }
    static Engine::Vector2 PointOf(const std::string& targetId) {
        return Player::Get<ITutorialTargetingSystem>().GetScreenPosition(targetId);
    }
    void Drag(const std::string& from, const std::string& to) {
        player.Hand().Drag(PointOf(from), PointOf(to) - PointOf(from));
    }

    // Lists what a wrong tap might change.
    std::string Situation() {
        player.Wait(0.3);
        return fmt::format("{} {} sun {} food {} boosts {} units {} speed {}", LawnHand::Phase(),
                           Engine::Hand::Read("overlayText"), Hud().SunGuiData.SunCount,
                           Hud().PlantFoodGuiData.PlantFoodMeterValue,
                           Hud().InstantUseGuiData.GetCharges(kCurrants),
                           LawnHand::Context().Puppets->GetAllUnits().size(), LawnHand::Scene().Speed());
    }

    void TouchAllTheWrongThings() {
        const std::string before = Situation();
        for (const char* id :
             {"PAUSE", "TURBO", "BOOST_1", "COMBAT_BOARD_4_4", "SEED_PACKET_BURRBOW", "COMBAT_BOARD_3_0"})
            player.Hand().Tap(PointOf(id));
        Drag("SEED_PACKET_0", "COMBAT_BOARD_2_2");
        Drag("BOOST_1", "COMBAT_BOARD_1_2");
        Drag("SHOVEL", "COMBAT_BOARD_1_2");
        Drag("PLANT_FOOD", "SUN_METER");
        Drag("PLANT_FOOD", "SEED_PACKET_0");
        player.PressBack();
        player.StayInBackground(3);
        EXPECT_EQ(Situation(), before);
    }

    void WinAndPlayOn() {
        LawnHand::Scene().WinGame();
        player.Tap("collect");
        player.WaitForScreen("preview");
        player.Tap("play");
    }
};

TEST_F(Interruptions, AWrongTouchChangesNothing) {
    player.ReachHub();
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
    player.Tap("garden");
    player.PressBack();
    player.Wait(1);
    EXPECT_TRUE(player.IsOn("home") && player.Sees("tutorialArrow"));

    pupil.FollowUntil("the preview", [&] { return player.IsOn("preview"); });
    player.WaitFor("tutorialArrow");
    player.Tap("boost");
    player.Wait(1);
    EXPECT_TRUE(player.Sees("boostHint") && player.Sees("tutorialArrow"));

    const Pupil::Step planting = pupil.FollowUpTo("marked patch");
    TouchAllTheWrongThings();
    // Instead of the drag, the player may tap the packet and then the cell.
    player.Hand().Tap(planting.From);
    player.Hand().Tap(planting.To);
    EXPECT_EQ(LawnHand::PlantOn({2, 1}), LawnHand::kShooter);
    pupil.FollowUpTo("to gather it");
    const std::string beforeTheSun = Situation();
    player.Hand().Tap(PointOf("PAUSE"));
    player.Wait(20);
    EXPECT_EQ(Situation(), beforeTheSun);
    pupil.PlayLevel(5);

    WinAndPlayOn();
    pupil.FollowUpTo("dig it up");
    TouchAllTheWrongThings();
    player.Tap("turbo");
    EXPECT_EQ(player.Read("denyMessage"), "No hurry! Dig first.");
    player.Wait(0.5);
    player.SavePicture("lesson-denied");
    pupil.FollowUntil("the end", [] { return !Scripts().IsActive(); });
    EXPECT_EQ(LawnHand::PlantOn({2, 8}), UnitId::Invalid);

    WinAndPlayOn();
    pupil.FollowUpTo("onto the Burrbow");
    TouchAllTheWrongThings();
    pupil.FollowUntil("the end", [] { return !Scripts().IsActive(); });

    // In level 4, any tap continues the tutorial, and does nothing else.
    WinAndPlayOn();
    pupil.FollowUpTo("all by itself");
    player.PressBack();
    player.Hand().Tap(PointOf("PAUSE"));
    pupil.FollowUpTo("Make a wish");
    EXPECT_EQ(LawnHand::Phase(), "PausedForFtue");

    WinAndPlayOn();
    pupil.FollowUntil("the countdown",
                      [] { return LawnHand::IsInBattle() && Engine::Hand::CanTouch("packet0/card"); });
    lawn.TapPacket(0);
    const Pupil::Step bursting = pupil.FollowUpTo("middle of the crowd");
    player.Hand().Tap(bursting.To);
    EXPECT_EQ(LawnHand::PlantOn({2, 7}), UnitId::Invalid) << "the tutorial has locked the packet";
    TouchAllTheWrongThings();
    player.Hand().Tap(bursting.From);
    player.Wait(0.5);
    EXPECT_GT(Engine::Canvas::ScreenRectOf(Engine::Hand::Find("boostGift")).y,
              Engine::Canvas::ScreenRectOf(Engine::Hand::Find("box")).Max().y);
    const int32_t charges = Hud().InstantUseGuiData.GetCharges(kCurrants);
    player.Hand().Tap(PointOf("COMBAT_BOARD_2_2"));
    player.Hand().Tap(bursting.From);
    player.Hand().Tap(bursting.To);
    for (int slowFrame = 0; slowFrame < 5; ++slowFrame)
        Engine::Step(1);  // in a frame of one second, the battle advances by only 1/7 second
    pupil.FollowUpTo("Good morning");
    EXPECT_EQ(Hud().InstantUseGuiData.GetCharges(kCurrants), charges - 1);
    for (UnitPuppet* unit : LawnHand::Context().Puppets->GetAllUnits())
        EXPECT_TRUE(unit->Faction == PLANTS || unit->UnitAvatar().IsDying());
}

TEST_F(Interruptions, AllPointersFollowWhenTheWindowChangesItsSize) {
    const auto distance = [](const char* pointer, const char* target) {
        return (Engine::Hand::Find(pointer).Position().XY() - PointOf(target)).Length();
    };
    player.ReachHub();
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
    Engine::Screen::Resize(960, 1080);  // half of a wide screen
    player.Wait(0.1);
    EXPECT_LT(distance("cutout", "HOME_PLAY"), 2);

    pupil.FollowUpTo("marked patch");
    Engine::Screen::Resize(1280, 720);
    player.Wait(3);  // until the arrow has begun its next round
    EXPECT_LT(distance("cellMarker", "COMBAT_BOARD_1_2"), 2);
    pupil.Do(*pupil.Look());
    player.Wait(0.5);
    EXPECT_EQ(LawnHand::PlantOn({2, 1}), LawnHand::kShooter);

    pupil.FollowUpTo("to gather it");
    Engine::Screen::Resize(1024, 768);
    player.Wait(0.1);
    EXPECT_LT(distance("tutorialArrow", "SUN"), 2);
}

TEST_F(Interruptions, ALessonsTextBoxKeepsItsTailWhenTheWindowIsResized) {
    const auto tailAboveBox = [] {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find("tail")).Center().y -
               Engine::Canvas::ScreenRectOf(Engine::Hand::Find("box")).Max().y;
    };
    StartAtLevel(4);
    OpenBattle();
    pupil.FollowUpTo("all by itself");
    player.Wait(1);
    const float before = tailAboveBox();
    Engine::Screen::Resize(960, 1080);  // half of a wide screen
    player.Wait(0.1);
    EXPECT_NEAR(tailAboveBox(), before, 2);
}

TEST_F(Interruptions, MessagesDuringATutorialCanBeClosed) {
    player.ExpectError("InternalError");
    player.ReachHub();
    const Pupil::Step planting = pupil.FollowUpTo("marked patch");
    for (const bool isByBackKey : {false, true}) {
        Player::Get<IErrorRouter>().OnError(TallowError::Builder(ClientErrorCode::InternalError)
                                                .SetIgnorableObject(DoNothingIgnorableObject::Instance));
        player.WaitFor("button1");
        isByBackKey ? player.PressBack() : player.Tap("button1");
        player.WaitUntilGone("button1");
    }
    player.Server().Script("groups/v2/donate", {GameServer::Response::Error(400, grovenova::BadData)});
    Player::Get<SeedDonationApiV2>().GiveSeeds("somebody", "burrbow", 1);
    player.Tap("donationOk");
    player.WaitUntilGone("donationOk");
    player.Wait(0.5);
    pupil.Do(planting);
    EXPECT_EQ(LawnHand::PlantOn({2, 1}), LawnHand::kShooter);
}

TEST_F(Interruptions, ControlsThatATutorialLocksLookLocked) {
    const auto controlsInColour = [&] {
        player.Frame();
        std::string found;
        for (const char* control : {"packet0/card", "shovel", "plantFood", "boost0/use", "boost1/use"})
            if (!player.Sees(std::string(control) + "/locked")) found += std::string(control) + " ";
        for (const char* button : {"turbo", "pause"})
            if (!Engine::Hand::Find(button).GetBelow<Engine::UIImage>()->ColorMap())
                found += std::string(button) + " ";
        return found;
    };
    StartAtLevel(5);
    OpenBattle();
    const Pupil::Step bursting = pupil.FollowUpTo("middle of the crowd");
    EXPECT_EQ(controlsInColour(), "boost0/use ");
    player.SavePicture("lesson-locked-1");
    pupil.Do(bursting);
    // The tutorial isn't over yet, but it lets the battle run until the berry has burst.
    player.WaitUntil("the battle", [] { return LawnHand::Phase() != "PausedForFtue"; });
    EXPECT_EQ(controlsInColour(), "");
    player.Wait(1);
    player.SavePicture("lesson-locked-2");
    pupil.FollowUpTo("Good morning");
    pupil.FollowUntil("the end", [] { return !Scripts().IsActive(); });
    EXPECT_EQ(controlsInColour(), "packet0/card shovel plantFood boost0/use boost1/use turbo pause ");
    player.SavePicture("lesson-locked-3");
}

TEST_F(Interruptions, TheShopForBoostsGivesWayToATutorial) {
    constexpr int32_t kRadish = 121;
    StartAtLevel(5);
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    inventory.AddBoost(kRadish, -static_cast<int32_t>(inventory.BoostsOnHand(kRadish)));
    OpenBattle();
    pupil.FollowUntil("the countdown",
                      [] { return LawnHand::IsInBattle() && Engine::Hand::CanTouch("boost1/buy"); });
    player.Tap("boost1/buy");
    player.WaitForScreen("boostOffer");
    pupil.FollowUpTo("middle of the crowd");
    EXPECT_FALSE(player.IsOn("boostOffer"));
    pupil.FollowUntil("the end", [] { return !Scripts().IsActive(); });
    EXPECT_EQ(Leftovers(), "");
}

TEST_F(Interruptions, ABattleThatEndsDuringATutorialLeavesNothingBehind) {
    StartAtLevel(1);
    player.Tap("openPreview");
    const std::pair<int32_t, const char*> steps[] = {
        {1, "marked patch"},        {1, "Beautifully"}, {1, "daylight"},         {1, "to gather it"},
        {2, "best view"},           {2, "dig it up"},   {3, "onto the Burrbow"}, {4, "all by itself"},
        {5, "middle of the crowd"}, {5, "Good morning"}};
    for (const auto& [level, text] : steps) {
        SCOPED_TRACE(text);
        Player::Get<TrackController>().SwitchLevel(level);
        player.Tap("play");
        pupil.FollowUpTo(text);
        LawnHand::Scene().WinGame();  // also clears the list of completed tutorials
        player.WaitForScreen("win");
        player.Wait(2.5);  // until the lesson's script has ended and the speaker has left
        EXPECT_EQ(Leftovers(), "");
        player.Tap("collect");
        player.WaitForScreen("preview");
    }
}

TEST_F(Interruptions, NoTutorialIsRepeatedAfterALoss) {
    player.ReachHub();
    for (int32_t level : {1, 5}) {
        SCOPED_TRACE(level);
        pupil.OnStep = nullptr;
        pupil.EnterLevel();
        pupil.PlayLevel(20);
        Player::Get<TutorialMessageDispatcher>().ForceLoss();
        player.WaitForScreen("loss");
        player.Tap("leave");
        player.WaitForScreen("landing");
        pupil.OnStep = [](const Pupil::Step& step) { ADD_FAILURE() << step.Text; };
        pupil.EnterLevel();
        pupil.PlayLevel(10);
        LawnHand::Scene().WinGame();
        player.Tap("collect");
        player.WaitForScreen("landing");
        Player::Get<TrackController>().SwitchLevel(5);
    }
}

TEST_F(Interruptions, TheGreetingGivesWayToANavigationAndReturnsLater) {
    player.ReachHub();
    pupil.FollowUpTo("Come and see");
    player.Navigate("enter_settings");
    player.Wait(1);
    EXPECT_EQ(Leftovers(), "");
    player.PressBack();
    pupil.FollowUpTo("new gardener");
    player.SoftReboot();
    player.ReachHub();
    pupil.FollowUpTo("new gardener");
}

TEST_F(Interruptions, TheArrowAtPlayGivesWayToALinkFromOutside) {
    player.ReachHub();
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
    EXPECT_TRUE(player.Get<DeeplinkHandler>().TryHandleDeeplink("grove3://open/nav?type=state+id=teammanager",
                                                                {}, DeeplinkFormat::External));
    player.WaitForScreen("collection");
    player.Wait(1);
    EXPECT_EQ(Leftovers(), "");
    player.PressBack();
    player.WaitFor("tutorialArrow", 3);
}

TEST_F(Interruptions, TheArrowAtPlayDoesNotLockTheSettings) {
    player.ReachHub();
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
    player.Wait(1);
    player.SavePicture("lesson-settings");
    player.Tap("openSettings");
    player.WaitForScreen("settings");
    player.Wait(1);
    EXPECT_EQ(Leftovers(), "");
    player.PressBack();
    player.WaitFor("tutorialArrow", 3);
    player.Tap("openPreview");
    pupil.FollowUntil("the arrow", [&] { return player.Sees("tutorialArrow"); });
}

TEST_F(Interruptions, TheFirstLevelsPageCanBeLeftBecauseAHastyTapMayHaveOpenedIt) {
    player.ReachHub();
    for (const bool isByKey : {false, true}) {
        pupil.FollowUntil("the preview", [&] { return player.IsOn("preview"); });
        player.WaitFor("tutorialArrow");
        isByKey ? player.PressBack() : player.Tap("closePreview");
        player.WaitForScreen("home");
        player.WaitFor("tutorialArrow", 3);
    }
    player.Tap("openSettings");
    player.WaitForScreen("settings");
}

TEST_F(Interruptions, ASunThatIsCollectedEarlyIsExplainedButNotWaitedFor) {
    StartAtLevel(1);
    OpenBattle();
    pupil.FollowUpTo("Beautifully");
    player.Tap("tapToContinue");
    player.WaitUntil("the sun", [] { return LawnHand::Context().Puppets->FindClosestSun({}, 100); });
    const int32_t suns = Hud().SunGuiData.SunCount;
    for (int tap = 0; tap < 60 && Hud().SunGuiData.SunCount == suns; ++tap)
        player.Hand().Tap(PointOf("SUN"));
    pupil.FollowUpTo("four make");
    EXPECT_EQ(Hud().SunGuiData.SunCount, suns + 1);
    player.Hand().PressKey(Engine::Key::Enter);  // counts like a tap
    player.Wait(2.5);
    EXPECT_EQ(Leftovers(), "");
}

TEST_F(Interruptions, ATapOnTheFirstSunBeforeTheArrowSkipsItsTutorial) {
    StartAtLevel(1);
    player.Tap("openPreview");
    for (double moment : {0.3, 0.7, 1.3}) {
        SCOPED_TRACE(moment);
        player.Tap("play");
        pupil.FollowUpTo("four make");
        const int32_t suns = Hud().SunGuiData.SunCount;
        player.Tap("tapToContinue");
        player.Wait(moment);
        player.Hand().Tap(PointOf("SUN"));
        player.Wait(2.5);
        EXPECT_GT(Hud().SunGuiData.SunCount, suns);
        EXPECT_EQ(Leftovers(), "");
        LawnHand::Scene().WinGame();
        player.Tap("collect");
        player.WaitForScreen("preview");
        Player::Get<TrackController>().SwitchLevel(1);
    }
}

TEST_F(Interruptions, AnArrowShowsIdlePlayersThePlayButtonAtEachVisitAndLocksNothing) {
    StartAtLevel(2);
    player.Tap("openPreview");
    player.Wait(6);
    for (int visit = 0; visit < 2; ++visit) {
        player.Tap("closePreview");
        player.Tap("openPreview");
        player.Rest();
        player.Wait(9);
        EXPECT_EQ(Leftovers(), "");
        player.Wait(1.5);
        EXPECT_TRUE(player.Sees("tutorialArrow"));
    }
    player.PressBack();
    player.WaitForScreen("home");
    player.Tap("openPreview");
    player.WaitFor("tutorialArrow", 12);
    player.SavePicture("lesson-idle");
    player.Tap("play");
    player.WaitForScreen("combat");
    EXPECT_FALSE(player.Sees("tutorialArrow"));
    pupil.FollowUpTo("best view");
}

}  // namespace
}  // namespace Tallow

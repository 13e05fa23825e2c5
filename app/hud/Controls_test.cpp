#include "app/hud/Hud_testing.h"
#include "client/combat/board/BoardComponents.h"
#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/input/PointerDisplay.h"
#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/config/GenericVisualConfig.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "engine/audio/Recording_testing.h"
#include "engine/core/SceneObject.h"
#include "engine/platform/Screen.h"
#include "engine/pointer/PointerEvent.h"
#include "engine/render/Camera.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/text/Label.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UIImage.h"
#include "sim/core/geometry/BoardUtil.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

namespace {

struct HudControls : HudTest {
    static void GivePlantFood(StartCombatConfig& config) {
        config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
    }
    static int32_t PlantFood() {
        return Context().GuiData->PlantFoodGuiData.CalculatePlantFoodUsesAvailable();
    }
    static int32_t BossMarks() {
        int32_t marks = 0;
        for (const char* name : {"boss/minor", "boss/major"})
            for (const Engine::SceneObject* mark : Engine::Hand::FindAll(name))
                marks += mark->Get<Engine::UIImage>()->Enabled();
        return marks;
    }
    static float HostsArm() {  // returns the arm's angle in degrees
        const Engine::Vector3 along =
            Engine::Hand::Find("mabel/armNear").LocalRotation() * Engine::Vector3{1, 0, 0};
        return std::atan2(along.y, along.x) / Engine::kRadiansPerDegree;
    }
    // Counts the cells that are highlighted because the selected packet or boost would affect them.
    static int32_t PatternTiles() {
        int32_t tiles = 0;
        for (Engine::SceneObject* root : Engine::SceneObject::Roots())
            for (GridCellView* tile : root->GetAllBelow<GridCellView>())
                if (const auto* light = tile->Object().GetBelow<Engine::SpriteRenderer>())
                    tiles += light->Enabled() && light->Color.g < 0.5f;
        return tiles;
    }
    static void ExpectNoCoveredCell() {
        for (int32_t row = 0; row < Sim::BoardUtil::NumRows; ++row) {
            for (int32_t column = 0; column < Sim::BoardUtil::NumCols; ++column) {
                for (Engine::Vector3 corner : {Engine::Vector3{-0.49f, 0, -0.49f}, {0.49f, 0, 0.49f}}) {
                    std::vector<Engine::SceneObject*> hits;
                    const auto floor = Context().InclineMap.GetFloorPosition(GridCell{row, column});
                    Context().CameraUtils.RayCastForUiElements(
                        BoardPositionUtils::SimToWorldPosition(floor) + corner, hits);
                    ASSERT_EQ(hits.at(0)->Name(), "lawn")
                        << Engine::Screen::Width() << ": " << row << ", " << column;
                }
            }
        }
    }
    void DragTo(std::string_view control, Engine::Vector2 point) {
        player.Drag(control, point - Engine::Hand::PointOf(control));
    }
    void PlantShooter(GridCell cell) {
        player.WaitUntil("the packet", [] { return Model().IsSeedPacketPlantable(0); }, 60);
        Drag(PointOfPacket(0), cell);
    }
};

TEST_F(HudControls, ShowTheInitialSunAndTheLevelsNameFromTheCountdownOn) {
    Request(1005, GivePlantFood);
    WaitUntilEntered();
    player.WaitFor("countdown/set");
    player.Wait(0.3);
    player.SavePicture("hud-countdown");
    EXPECT_EQ(player.Read("sunCount"), std::to_string(Context().GuiData->SunGuiData.SunCount));
    EXPECT_EQ(player.Read("levelName"), Context().DefinitionData.BattleProperties->BattleName);
    WaitUntilRunning();
    player.WaitUntilGone("countdown");
    EXPECT_TRUE(Engine::Hand::Find("cascadeUnit").GetBelow<IUnitPuppetAvatarView>());

    ReturnToHub();
    EnterPractice();
    EXPECT_FALSE(player.Sees("cascade"));
}

TEST_F(HudControls, TheHostActsOutHerMoodUntilItEndsAndRestsInAPause) {
    EnterPractice();
    // The host (the object "mabel") raises her arm only while she shows a mood.
    const auto highestArm = [&] {
        float highest = 0;
        for (int frame = 0; frame < 20; ++frame, player.Frame())
            highest = std::max(highest, HostsArm());
        return highest;
    };
    EXPECT_LT(highestArm(), 20);
    Model().SetZombiesNearHouse();
    player.Wait(1.5);
    EXPECT_GT(highestArm(), 80);
    EXPECT_TRUE(player.Sees("scared/sign"));
    player.SavePicture("hud-host-scared");

    player.Tap("pause");
    const float arm = HostsArm();
    player.Wait(0.5);
    EXPECT_EQ(HostsArm(), arm);
    player.Tap("resume");
    EXPECT_GT(highestArm(), 80);

    Model().SetZombiesNoLongerNearHouse();
    player.Wait(0.5);
    EXPECT_LT(highestArm(), 20);
    Model().SetSpentPlantFoodOnSunMeter();
    EXPECT_GT(highestArm(), 40);
}

TEST_F(HudControls, PlantFoodIsDraggedOrTappedToAPlantAPacketAndTheSunCounter) {
    EnterPractice(GivePlantFood);
    PlantShooter({1, 1});
    player.Hand().Press(Engine::Hand::PointOf("plantFood"));
    player.Hand().MoveTo(PointOf(GridCell{1, 1}), 8);
    player.Wait(0.3);
    EXPECT_EQ(player.Read("tooltip/plantName"), "Plant food");
    player.SavePicture("hud-feeding");
    player.Hand().Release();
    EXPECT_EQ(PlantFood(), 2);

    player.Tap("plantFood");
    TapPacket(1);
    player.Wait(0.2);
    EXPECT_TRUE(player.Sees("packet1/glow"));
    EXPECT_FALSE(player.Sees("packet0/glow"));
    EXPECT_EQ(player.Read("tooltip/description"), "The next one you plant comes up fed.");
    player.SavePicture("hud-fed-packet");
    EXPECT_EQ(InputMode(), "NoSelection");

    EXPECT_TRUE(Engine::Hand::CanTouch("plantFood"));
    DragTo("plantFood", Engine::Hand::PointOf("sunMeter"));
    EXPECT_EQ(PlantFood(), 0);
    player.Wait(0.2);
    EXPECT_FALSE(Engine::Hand::CanTouch("plantFood")) << "there is none left to give";
    player.SavePicture("hud-fed");
    for (const bool isDragged : {false, true}) {
        player.Hand().Press(Engine::Hand::PointOf("emptyBottle"));
        if (isDragged) player.Hand().MoveTo(PointOf(GridCell{1, 1}), 8);
        player.Hand().Release();
        player.Wait(0.2);
        EXPECT_EQ(player.Read("tooltip/description"), "The bottle is empty.") << isDragged;
        player.SavePicture("hud-empty-bottle");
        player.WaitUntilGone("tooltip", 4);
    }
}

TEST_F(HudControls, ATapThatSlipsOntoTheNextPacketFeedsThePressedPacket) {
    EnterPractice(GivePlantFood);
    player.Tap("plantFood");
    const Engine::Rect packet = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("packet1"));
    player.Hand().Press({packet.Max().x - 1, packet.Center().y});
    player.Hand().MoveTo({packet.Max().x + 8, packet.Center().y});
    player.Hand().Release();
    player.Wait(0.2);
    EXPECT_TRUE(player.Sees("packet1/glow"));
    EXPECT_FALSE(player.Sees("packet2/glow"));
}

TEST_F(HudControls, ATapBringsPlantFoodToTheSunCounterAsADragDoes) {
    EnterPractice(GivePlantFood);
    for (const float slip : {0.f, 25.f}) {
        const int32_t sun = Context().GuiData->SunGuiData.SunCount;
        const int32_t food = PlantFood();
        player.Tap("plantFood");
        player.Drag("sunMeter", {slip, 0});
        EXPECT_EQ(PlantFood(), food - 1) << slip;
        EXPECT_GT(Context().GuiData->SunGuiData.SunCount, sun) << slip;
        EXPECT_EQ(InputMode(), "NoSelection") << slip;
    }
}

TEST_F(HudControls, AGustIsSeenWhenItIsAnnounced) {
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(14);
    Player::Get<TrackController>().EnterCurrentLevel();
    WaitUntilRunning();
    player.Wait(1);
    player.Tap("gustClock");
    player.WaitFor("tooltipText");
    const std::string description = "Blows all sleepwalkers toward the house.";
    EXPECT_EQ(player.Read("tooltipText"), description);
    EXPECT_FALSE(player.Sees("vfx.Wind"));
    player.WaitUntil("the gust", [&] { return player.Sees("eventText"); }, 90);
    EXPECT_EQ(player.Read("eventText"), description);
    ASSERT_TRUE(player.Sees("vfx.Wind"));
    EXPECT_LT(Engine::Hand::Find("vfx.Wind").Position().x, 10) << "the wind blows outside the garden";
    player.Wait(0.4);
    player.SavePicture("hud-gust");
}

TEST_F(HudControls, TheClockOfAGustIsRightEvenIfTheNextWaveWaits) {
    static constexpr int32_t kGust = 240;
    static BattleElementaryDefinition battle;  // static, because it must outlive the game
    EnterPractice([](StartCombatConfig& config) {
        battle = *config.BattleElementaryDefinition;
        // The second wave waits until the sleepwalker of the first wave is weak.
        for (auto [timeInMs, unitId, gustDelayInMs] :
             {std::tuple{1000, kWalker, 9000}, {4000, kWalker, 0}, {30000, kGust, 0}}) {
            auto& wave = *battle.MutableWaves()->Add()->MutableStandardWave();
            wave.SetSpawnTimeInMs(timeInMs);
            wave.MutableUnitSpawns()->Add()->SetUnitId(unitId);
            if (gustDelayInMs == 0) continue;
            auto& gust = *wave.MutableUnitSpawns()->Add();
            gust.SetUnitId(kGust);
            gust.SetSpawnDelayInMs(gustDelayInMs);
        }
        config.BattleElementaryDefinition = &battle;
    });
    std::string seconds;
    player.WaitUntil("the gust", [&] {
        if (player.Sees("eventText")) return true;
        if (player.Sees("seconds")) seconds = Engine::Hand::Read("seconds");
        return false;
    });
    EXPECT_EQ(seconds, "1");
}

TEST_F(HudControls, ASurgeFloodsEachLaneInWhichItSpawnsZombies) {
    static BattleElementaryDefinition battle;  // static, because it must outlive the game
    EnterPractice([](StartCombatConfig& config) {
        battle = *config.BattleElementaryDefinition;
        auto& surge = *battle.MutableWaves()->Add()->MutableStandardWave()->MutableUnitSpawns()->Add();
        surge.SetUnitId(2009201540);
        surge.SetSpawnLaneIndex(2);
        config.BattleElementaryDefinition = &battle;
    });
    auto sleepwalkers = [] {
        std::vector<Engine::Vector3> positions;
        for (const UnitPuppet* unit : Context().Puppets->GetAllUnits())
            if (unit->UnitId == kWalker) positions.push_back(unit->Avatar().GetPosition());
        return positions;
    };
    player.WaitUntil("the sleepwalkers", [&] { return sleepwalkers().size() == 2; });
    player.SavePicture("hud-surge");
    for (const Engine::Vector3 position : sleepwalkers()) {
        int32_t floods = 0;
        for (const char* lane : {"water1", "water2", "water3", "water4", "water5"}) {
            const Engine::Vector3 foam = Engine::Hand::Find(lane).Position();
            floods += std::abs(foam.z - position.z) < 0.5f && foam.x < position.x;
        }
        EXPECT_EQ(floods, 1) << position.x << ", " << position.z;
    }
}

TEST_F(HudControls, ANewHintReplacesTheOldHint) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 1);
    EnterPractice();
    Model().SetSunCount(0);
    TapPacket(1);
    player.Wait(0.2);
    EXPECT_TRUE(player.Sees("tooltip"));
    player.Tap("boost0/use");
    player.Wait(0.2);
    EXPECT_TRUE(player.Sees("boostEffect"));
    EXPECT_FALSE(player.Sees("tooltip"));
    player.Tap("emptyBottle");
    player.Wait(0.2);
    EXPECT_FALSE(player.Sees("boostEffect"));
    EXPECT_TRUE(player.Sees("tooltip"));
}

TEST_F(HudControls, AHintThatATrickHidesDoesNotAppearAfterwards) {
    EnterPractice();
    PlantShooter({1, 1});
    Model().SetCombatEvent("UNIT_NAME_GUST", "UNIT_DESC_GUST", "");
    TapPacket(0);  // it still recharges
    player.Frame();
    EXPECT_TRUE(player.Sees("event"));
    player.WaitUntilGone("event");
    EXPECT_FALSE(player.Sees("tooltip"));
}

TEST_F(HudControls, ALongHintCoversNoButtonInA4To3WindowAndReturnsToItsPlaceInAWideWindow) {
    const auto placeOf = [](const char* name) {
        return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(name));
    };
    EnterPractice();
    std::set<float> heights;
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1280, 720}}) {
        Engine::Screen::Resize(width, height);
        Model().SetToolNote("UNIT_NAME_GOURDLING", "UNIT_TOOLTIP_GOURDLING");
        player.Wait(0.4);
        EXPECT_FALSE(placeOf("tooltip").Overlaps(placeOf("turbo"))) << width;
        EXPECT_FALSE(placeOf("tooltip").Overlaps(placeOf("pause"))) << width;
        heights.insert(placeOf("tooltip").y);
    }
    EXPECT_EQ(heights.size(), 2u);
}

TEST_F(HudControls, ASelectedPickupExplainsTheNextStepAndIsDeselectedWhenItFades) {
    EnterPractice(GivePlantFood);
    PlantShooter({1, 1});
    const auto takeUp = [&] {
        Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        player.Wait(1);
        const auto* pickup = Context().Puppets->FindClosestInstantUsePlantBoost({}, 100);
        player.Hand().Tap(PointOf(pickup->Avatar().GetPosition()));
        player.Wait(3);
        EXPECT_EQ(player.Read("tooltip/description"), "Now tap where it should go.");
        player.SavePicture("hud-taken-up");
    };
    takeUp();
    player.Hand().Tap(PointOf(GridCell{2, 5}));
    player.Wait(0.2);
    EXPECT_FALSE(player.Sees("tooltip"));
    player.Tap("plantFood");
    player.Hand().Tap(PointOf(GridCell{1, 1}));
    player.Wait(0.2);
    // This is the tooltip of the plant food. The tooltip of the boost then replaces it.
    EXPECT_TRUE(player.Sees("tooltip"));
    takeUp();
    EXPECT_NE(InputMode(), "NoSelection");
    player.WaitUntil("the end of the boost", [] { return InputMode() == "NoSelection"; }, 60);
    EXPECT_EQ(player.Read("tooltip/description"), "Too late: it has faded.");
    player.SavePicture("hud-faded");
}

TEST_F(HudControls, APlantFoodPickupCanBeDraggedFromTheButtonEvenIfTheBottleWasEmpty) {
    EnterPractice();
    PlantShooter({1, 1});
    ASSERT_TRUE(player.Sees("emptyBottle"));
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    player.Wait(1);
    const CombatScenePuppets& puppets = *Context().Puppets;
    player.Hand().Tap(PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition()));
    player.Wait(0.5);
    player.SavePicture("hud-bottle-from-lawn");
    EXPECT_EQ(player.Read("foodHint"), "Now tap a plant");
    DragTo("plantFood", PointOf(GridCell{1, 1}));
    player.Frame();
    EXPECT_FALSE(puppets.FindClosestPlantFoodBoost({}, 100));
    EXPECT_TRUE(player.Sees("emptyBottle"));
}

TEST_F(HudControls, ABoostThatStillRechargesSaysSo) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 3);
    EnterPractice();
    for (const GridCell cell : {GridCell{1, 4}, {3, 4}}) {
        player.Hand().Press(Engine::Hand::PointOf("boost0/use"));
        player.Hand().MoveTo(PointOf(cell), 8);
        player.Hand().Release();
    }
    player.Wait(0.2);
    EXPECT_EQ(player.Read("boost0/charges"), "2");
    EXPECT_EQ(player.Read("tooltip/description"), "Still recharging.");
    player.SavePicture("hud-boost-recharging");
    player.WaitUntilGone("tooltip", 4);
}

TEST_F(HudControls, AFedPlantOrPacketRefusesPlantFoodAndSaysWhy) {
    EnterPractice(GivePlantFood);
    PlantShooter({1, 1});
    for (const Engine::Vector2 fed : {PointOf(GridCell{1, 1}), PointOfPacket(1)}) {
        const int32_t before = PlantFood();
        DragTo("plantFood", fed);
        EXPECT_EQ(PlantFood(), before - 1);
        DragTo("plantFood", fed);
        player.Wait(0.2);
        EXPECT_EQ(player.Read("tooltip/description"), "The last sip isn’t used up yet.");
        player.SavePicture("hud-still-fed");
        player.WaitUntilGone("tooltip", 4);
        EXPECT_EQ(PlantFood(), before - 1);
    }
}

TEST_F(HudControls, APacketThatCantBePlantedYetSaysWhyAfterATapAndAfterADrag) {
    constexpr GridCell kFree{3, 2};
    EnterPractice();
    PlantShooter({1, 1});
    for (const auto& [packet, why] : {std::pair{0, "Still recharging."}, {1, "Not enough sun yet."}}) {
        for (const bool isDragged : {false, true, true}) {
            if (packet == 1) Model().SetSunCount(0);
            player.Hand().Press(PointOfPacket(packet));
            if (isDragged) player.Hand().MoveTo(PointOf(kFree), 8);
            player.Hand().Release();
            player.Wait(0.2);
            EXPECT_EQ(player.Read("tooltip/description"), why);
            player.SavePicture("hud-refused-" + std::to_string(packet));
        }
        player.WaitUntilGone("tooltip", 4);
    }
    EXPECT_EQ(PlantOn(kFree), UnitId::Invalid);
}

TEST_F(HudControls, APressedPacketMarksZombiesThatItsPlantIsStrongOrWeakAgainst) {
    constexpr int32_t kSparkbell = 106, kBrass = 205, kFluff = 203;
    EnterPractice([](StartCombatConfig& config) {
        config.GameInitState.MutableLoadoutData()->MutablePlantLoadout()->Mutable(0)->SetUnitId(kSparkbell);
    });
    const std::vector<int32_t> zombies{kWalker, kBrass, kFluff};
    for (int32_t row = 0; row < 3; ++row)
        SpawnZombie(zombies[row], {row + 1, 5});
    const auto color = [&](int32_t unitId) {
        const std::vector<UnitPuppet*>& units = Context().Puppets->GetAllUnits();
        const auto unit = std::ranges::find(units, UnitId{unitId}, &UnitPuppet::UnitId);
        return unit == units.end() ? Engine::kClear : (*unit)->UnitAvatar().GetEmissionColor();
    };
    const Engine::Color normal = color(kWalker);
    player.Wait(0.5);

    player.Hand().Press(PointOfPacket(0));
    player.Wait(0.2);
    player.SavePicture("hud-damage-types");
    EXPECT_EQ(color(kWalker), normal);
    EXPECT_EQ(color(kBrass), Context().PresentationConfig.EffectiveDamagePreviewColorConfig.GetBaseColor());
    EXPECT_EQ(color(kFluff), Context().PresentationConfig.IneffectiveDamagePreviewColorConfig.GetBaseColor());

    player.Hand().Release();
    TapCell({2, 2});
    player.Wait(0.2);
    for (int32_t unitId : zombies)
        EXPECT_EQ(color(unitId), normal) << unitId << " once it is planted";

    player.Hand().Press(PointOfPacket(0));
    player.Wait(0.2);
    player.PressBack();
    player.WaitFor("resume");
    player.Hand().Release();
    player.Tap("resume");
    player.Wait(0.2);
    EXPECT_NE(color(kBrass), normal);
    player.Wait(3.5);
    EXPECT_EQ(color(kBrass), normal) << "a pause has ended the press";
}

TEST_F(HudControls, APacketOnAnOccupiedCellSaysWhyNothingIsPlanted) {
    constexpr GridCell kTaken{1, 1};
    EnterPractice();
    PlantShooter(kTaken);
    Model().SetSunCount(99);
    for (const bool isDragged : {false, true}) {
        player.Hand().Press(PointOfPacket(1));
        if (isDragged) player.Hand().MoveTo(PointOf(kTaken), 8);
        player.Hand().Release();
        if (!isDragged) player.Hand().Tap(PointOf(kTaken));
        player.Wait(0.2);
        EXPECT_EQ(player.Read("tooltip/description"), "This spot is taken.") << isDragged;
        player.SavePicture("hud-taken");
        player.WaitUntilGone("tooltip", 4);
    }
}

TEST_F(HudControls, TumbleburrsAreExplainedByATap) {
    EnterPractice([](StartCombatConfig& config) {
        InstantUsePlantData& mowers = *config.GameInitState.MutableInstantDefensePlant();
        mowers.SetCurrentCharges(3);
        mowers.MutableCurrentInstantUsePlant()->SetEnabled(true);
    });
    player.Tap("mowersLeft");
    player.WaitFor("tooltipText");
    player.SavePicture("hud-mowers-tapped");
    EXPECT_EQ(player.Read("tooltipText"), "Saves a lane. Each level brings its own.");
}

TEST_F(HudControls, ADraggedPacketOrToolIsExplainedBesideTheLawn) {
    EnterPractice(GivePlantFood);
    GridCell cell{Sim::BoardUtil::NumRows - 1, 0};
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 720}}) {
        Engine::Screen::Resize(width, height);
        player.Wait(0.3);
        ++cell.Column;
        for (const Engine::Vector2 from : {PointOfPacket(0), Engine::Hand::PointOf("plantFood")}) {
            player.WaitUntil("the packet", [] { return Model().IsSeedPacketPlantable(0); }, 60);
            player.Hand().Press(from);
            player.Hand().MoveTo(PointOf(cell), 8);
            player.Wait(0.3);
            const Engine::Rect tooltip = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("tooltip"));
            EXPECT_GE(tooltip.y, PointOf(BoardPositionUtils::BoardTopRightWorldPosition).y) << width;
            player.Hand().Release();
        }
        // The last drag fed a plant. Its tooltip stays for a while.
        EXPECT_TRUE(player.Sees("tooltip")) << width;
        player.WaitUntilGone("tooltip", 4);
    }
}

TEST_F(HudControls, HintsDoNotCoverTheFarthestLaneOfAHill) {
    Request(1010);
    WaitUntilRunning();
    player.WaitFor("levelName");
    player.WaitUntilGone("levelName");
    Engine::Vector3 top = BoardPositionUtils::BoardTopRightWorldPosition;
    top.y = Context().CameraUtils.GetFloorHeight(BoardPositionUtils::GridCellToWorldPosition({4, 8}));
    ASSERT_GT(top.y, 0);
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 720}}) {
        Engine::Screen::Resize(width, height);
        Model().SetHugeWaveSpawned();
        TapPacket(1);
        player.Wait(0.5);
        player.SavePicture("hud-hill-" + std::to_string(width));
        for (const char* sign : {"ribbon", "tooltip"}) {
            ASSERT_TRUE(player.Sees(sign)) << width;
            EXPECT_GE(Engine::Canvas::ScreenRectOf(Engine::Hand::Find(sign)).y, PointOf(top).y)
                << width << " " << sign;
        }
        player.Wait(3);
    }
}

TEST_F(HudControls, TheButtonsOfAWaveBreakCoverNeitherHintsNorAHill) {
    Request(1010, [](StartCombatConfig& config) { config.SetStageIndex(1); });
    WaitUntilEntered();
    player.WaitFor("start");
    player.Wait(0.5);
    ExpectNoCoveredCell();
    TapPacket(1);
    player.Wait(0.5);
    player.SavePicture("hud-wave-break");
    const Engine::Rect button = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("start"));
    const Engine::Rect hint = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("tooltip"));
    EXPECT_GE(button.y, hint.y + hint.height);
    EXPECT_FALSE(player.Sees("course")) << "it would lie below the button";

    player.Tap("start");
    player.WaitFor("countdown");
    EXPECT_TRUE(player.Sees("levelName"));
}

TEST_F(HudControls, TheHintForAFreeBoostFitsTheNarrowestScreenInEveryLanguage) {
    Engine::Screen::Resize(1024, 768);
    for (const std::string locale : {"en_US", "es_ES", "ru_RU"}) {
        player.SetLocale(locale);
        player.ReachHub();
        for (const int32_t boost : {0, 1, 2})
            SetBoosts(kFirstBoost + boost, 0);
        EnterPractice([](StartCombatConfig& config) {
            for (auto& boost : *config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants())
                boost.SetUses(1);
        });
        for (const std::string boost : {"boost0", "boost1", "boost2"}) {
            player.Tap(boost + "/use");
            player.Wait(0.3);
            const Engine::Rect hint =
                Engine::Canvas::ScreenRectOf(*Engine::Hand::Find("boostEffect").Parent());
            EXPECT_GT(hint.x, 10) << locale << " " << boost;
            EXPECT_LT(hint.x + hint.width, 1014) << locale << " " << boost;
            player.SavePicture("hud-gift-" + locale + "-" + boost);
        }
        player.Quit();
    }
}

TEST_F(HudControls, HintsThatGrowWhileTheyOpenStayAtTheirPosition) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 1);
    EnterPractice(GivePlantFood);
    for (const auto& [button, sign] : {std::pair{"plantFood", "foodHint"},
                                       {"shovel", "shovelHint"},
                                       {"boost0/use", "boostEffect"},
                                       {"packet1/card", "tooltip/description"},
                                       {"pause", "packet1/info"}}) {
        const auto height = [&sign] {
            return Engine::Canvas::ScreenRectOf(Engine::Hand::Find(sign)).Center().y;
        };
        player.Tap(button);
        while (Engine::Hand::FindAll(sign).empty())
            player.Frame();
        const float opening = height();
        player.Wait(0.5);
        EXPECT_NEAR(height(), opening, 3) << sign;
    }
}

TEST_F(HudControls, TheShovelDigsAndAFreeChargeOfABoostIsUsedFirst) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 2);
    EnterPractice([](StartCombatConfig& config) {
        (*config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants())[0].SetUses(3);
    });
    PlantShooter({1, 1});
    DragTo("shovel", PointOf(GridCell{1, 1}));
    player.WaitUntil("the empty cell", [] { return PlantOn({1, 1}) == UnitId::Invalid; }, 3);
    player.Tap("shovel");
    player.WaitFor("shovelWait");
    player.Wait(0.3);
    player.SavePicture("hud-shovel-recharging");
    player.WaitFor("shovelHint", 4);
    player.Tap("shovel");

    EXPECT_EQ(player.Read("boost0/charges"), "3");
    player.Hand().Press(Engine::Hand::PointOf("boost0/use"));
    player.Hand().MoveTo(PointOf(GridCell{0, 0}), 8);
    EXPECT_EQ(PatternTiles(), 6) << "three by three, without the row that is beside the lawn";
    player.SavePicture("hud-pattern-house");
    player.Hand().MoveTo(PointOf(GridCell{2, 4}), 4);
    EXPECT_EQ(PatternTiles(), 9);
    player.SavePicture("hud-pattern");
    player.Hand().Release();
    player.Frame();
    EXPECT_EQ(PatternTiles(), 0);
    player.Wait(3);
    EXPECT_EQ(player.Read("boost0/charges"), "2");
    EXPECT_EQ(Inventory().BoostsOnHand(kFirstBoost), 2);
    player.Tap("boost0/use");
    TapCell({2, 5});
    player.Wait(3);
    EXPECT_EQ(Inventory().BoostsOnHand(kFirstBoost), 1);
}

TEST_F(HudControls, ABoostFromTheLawnShowsItsAreaEvenWhileTheSameBoostRecharges) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 2);
    EnterPractice();
    Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(kFirstBoost);
    DragTo("boost0/use", PointOf(GridCell{2, 7}));
    player.Hand().Press(
        PointOf(Context().Puppets->FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition()));
    player.Hand().MoveTo(PointOf(GridCell{2, 1}), 8);
    EXPECT_GT(Context().GuiData->InstantUseGuiData.GetCooldownPercent(kFirstBoost), 0);
    EXPECT_EQ(PatternTiles(), 9);
    player.Hand().MoveTo(PointOf(GridCell{2, 10}), 8);
    EXPECT_EQ(PatternTiles(), 0);
    player.Hand().Release();
}

TEST_F(HudControls, ATappedToolCanStillBeDraggedAndIsPutBackByASecondTap) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 0);
    EnterPractice([](StartCombatConfig& config) {
        GivePlantFood(config);
        (*config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants())[0].SetUses(3);
    });
    PlantShooter({1, 1});
    for (const char* tool : {"plantFood", "boost0/use", "shovel"}) {
        player.Tap(tool);
        const std::string inHand = InputMode();
        player.Wait(0.5);
        player.Tap(tool);
        EXPECT_EQ(InputMode(), "NoSelection") << tool;
        player.Wait(0.5);
        player.Tap(tool);
        player.Hand().Press(Engine::Hand::PointOf(tool));
        player.Hand().MoveTo(PointOf(GridCell{1, 1}), 8);
        EXPECT_EQ(InputMode(), inHand) << tool;
        player.Hand().Release();
        EXPECT_EQ(InputMode(), "NoSelection") << tool;
        player.Wait(2);
    }
    EXPECT_EQ(PlantFood(), 2);
    EXPECT_EQ(player.Read("boost0/charges"), "2");
    EXPECT_EQ(PlantOn({1, 1}), UnitId::Invalid);
}

TEST_F(HudControls, ABoostThatHasRunOutIsOfferedForSale) {
    player.ReachHub();
    SetBoosts(kFirstBoost, 0);
    EnterPractice([](StartCombatConfig& config) {
        (*config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants())[0].SetUses(0);
    });
    player.Tap("boost0/buy");
    player.WaitFor("prefab.ui_BoostPurchase");
    player.SavePicture("hud-boost-offer");
}

TEST_F(HudControls, TurboIgnoresPressesDuringTheCountdown) {
    BattleElementaryDefinition battle;
    battle.SetEntryInterstitialDelayMs(1000);
    RequestPractice([&](StartCombatConfig& config) { config.BattleElementaryDefinition = &battle; });
    player.WaitUntil("the battle", IsInBattle);
    WaitForPhase("PausedForEntryInterstitial");
    Press(GameEvents::Combat::TurboTapped);
    EXPECT_FALSE(Context().GuiData->CombatStateGuiData.IsTurboActive);
}

TEST_F(HudControls, APacketIsExplainedAlsoJustAfterItsPlantTookOrRefusedPlantFood) {
    EnterPractice(GivePlantFood);
    PlantShooter({1, 1});
    player.WaitUntil("the packet", [] { return Model().IsSeedPacketPlantable(0); }, 60);
    for (const char* said : {"Fires a storm of burrs.", "The last sip isn’t used up yet."}) {
        player.Tap("plantFood");
        player.Hand().Tap(PointOf(GridCell{1, 1}));
        player.Wait(0.2);
        EXPECT_EQ(player.Read("tooltip/description"), said);
        player.Hand().Tap(PointOfPacket(0));
        player.Wait(0.2);
        EXPECT_EQ(player.Read("tooltip/plantName"), "Burrbow");
        player.Wait(0.3);
        player.Hand().Tap(PointOfPacket(0));
        player.Wait(0.2);
        EXPECT_FALSE(player.Sees("tooltip"));
    }
}

TEST_F(HudControls, AnExtraTapOnResumePlantsNothingOnTheLawnBelow) {
    EnterPractice();
    player.WaitUntil("the packet", [] { return Model().IsSeedPacketPlantable(0); }, 60);
    player.Hand().Tap(PointOfPacket(0));
    player.Tap("pause");
    player.WaitFor("resume");
    const Engine::Vector2 resume = Engine::Hand::PointOf("resume");
    const auto countUnits = [] { return Context().Puppets->GetAllUnits().size(); };
    const size_t before = countUnits();
    player.Tap("resume");
    player.Wait(0.25);
    player.Hand().Tap(resume);
    player.Wait(0.5);
    EXPECT_EQ(countUnits(), before);
    player.Hand().Tap(resume);
    player.Wait(0.5);
    EXPECT_EQ(countUnits(), before + 1) << "the packet is still chosen";
}

// "Quit" appears in the middle of the lawn, also if the battle pauses by itself because the window loses the
// focus.
TEST_F(HudControls, ATapForTheLawnDoesNotQuitABattleThatPausesAtThatMoment) {
    EnterPractice();
    player.Tap("pause");
    player.WaitFor("quit");
    player.Wait(0.5);
    const Engine::Vector2 quit = Engine::Hand::PointOf("quit"), resume = Engine::Hand::PointOf("resume");
    player.Tap("resume");
    for (const auto pauses : {Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::FocusLost}) {
        player.Wait(1);
        if (pauses == Engine::InputEvent::Kind::KeyDown)
            player.PressBack();
        else
            Engine::Input::Post({.kind = pauses});
        player.WaitUntil("the pause", [&] { return player.Sees("quit"); });
        player.Hand().Press(quit);
        // The press came before the player could see the button, so even a late release must not quit.
        player.Wait(0.5);
        player.Hand().Release();
        EXPECT_EQ(Phase(), "PausedGame");
        player.Hand().Tap(resume);
        player.Wait(0.1);
        EXPECT_EQ(Phase(), "RunningGame") << "who has seen it need not wait";
        Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
    }
}

TEST_F(HudControls, BothKeysAnswerTheQuestionWhetherToQuitWithStay) {
    EnterPractice();
    for (const Engine::Key key : {Engine::Key::Escape, Engine::Key::Enter}) {
        player.Tap("pause");
        player.Tap("quit");
        player.WaitFor("option1");
        EXPECT_FALSE(player.Sees("message")) << "the pause screen has already named the cost";
        player.Wait(0.5);
        player.Hand().PressKey(key);
        player.WaitUntilGone("option1");
        player.Wait(0.5);
        EXPECT_EQ(Phase(), "PausedGame");
        player.Hand().PressKey(Engine::Key::Enter);
        EXPECT_EQ(Phase(), "RunningGame");
    }
}

TEST_F(HudControls, AnAutomaticPauseHidesAnOpenTooltip) {
    Request(1005);
    WaitUntilRunning();
    player.Tap("cascade");
    player.WaitFor("tooltipText");
    player.Wait(1);
    EXPECT_TRUE(player.Sees("tooltipText"));
    player.SavePicture("hud-tip");
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusLost});
    player.WaitFor("paused");
    player.Wait(0.5);
    player.SavePicture("hud-tip-paused");
    EXPECT_FALSE(player.Sees("tooltipText"));
    Engine::Input::Post({.kind = Engine::InputEvent::Kind::FocusGained});
}

TEST_F(HudControls, TheTraySlidesAwayOnlyAtTheEndOfABattle) {
    RequestPractice();
    player.WaitUntil("the tray", [this] { return player.Sees("tray"); });
    EXPECT_TRUE(IsInBattle());
    WaitUntilRunning();
    const auto height = [] { return Engine::Canvas::ScreenRectOf(Engine::Hand::Find("tray")).y; };
    const float before = height();
    player.Tap("pause");
    player.Tap("resume");
    player.Frame();
    EXPECT_EQ(height(), before);

    Model().SetIsGameRunning(false);
    player.Wait(0.1);
    EXPECT_LT(height(), before);
    Model().SetIsGameRunning(true);
    player.Frame();
    EXPECT_EQ(height(), before);

    Cheat<CheatWinGameMessage>();
    player.Wait(0.1);
    EXPECT_LT(height(), before);
    player.WaitUntilGone("tray", 0.2);
}

TEST_F(HudControls, TheTrayStaysBehindTheOfferOfBoosts) {
    EnterPractice();
    Press(GameEvents::Combat::InstantUsePlant1Purchase);
    player.WaitFor("buyBoost");
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("tray"));
    EXPECT_FALSE(player.Sees("paused") || player.Sees("packet1/info"));
    player.Tap("closeBoost");
    player.WaitUntilGone("buyBoost");
    EXPECT_TRUE(player.Sees("tray"));
    EXPECT_EQ(Phase(), "RunningGame");
}

TEST_F(HudControls, PauseTheBattleAndSpeedItUp) {
    EnterPractice();
    player.Tap("turbo");
    player.WaitFor("turboOn");
    player.Tap("pause");
    player.Wait(0.5);
    EXPECT_TRUE(Context().GuiData->CombatStateGuiData.IsGamePaused);
    player.Tap("packet1/info");
    player.Wait(0.3);
    EXPECT_THAT(player.Read("description"), testing::HasSubstr("Blocks the way"));
    EXPECT_FALSE(player.Sees("unlockText"));
    player.SavePicture("hud-plant-details");
    player.PressBack();
    player.WaitUntilGone("description");
    EXPECT_TRUE(Context().GuiData->CombatStateGuiData.IsGamePaused);
    EXPECT_FALSE(player.Sees("streakAtStake"));
    for (int win = 0; win < 3; ++win)
        Player::Get<IWinStreakDataManager>().RecordWin();
    EXPECT_EQ(player.Read("streakAtStake"), "It ends your streak of 3 wins, too.");
    player.SavePicture("hud-paused");
    for (std::string_view tool : {"packet1/card", "plantFood", "shovel"})
        EXPECT_FALSE(Engine::Hand::CanTouch(tool)) << tool;
    player.Tap("resume");
    WaitForPhase("RunningGame", 1);
    player.PressBack();
    player.WaitFor("paused");
}

TEST_F(HudControls, AnInterruptedDragUsesNeitherPacketNorTool) {
    constexpr GridCell kFree{3, 2}, kPlanted{2, 2};
    EnterPractice(GivePlantFood);
    PlantShooter(kPlanted);
    const int32_t food = PlantFood();
    // Interrupt each drag by the back key, by a change to another window, and by a gesture of the system. The
    // gesture does not pause the battle.
    using enum Engine::InputEvent::Kind;
    for (const auto interruption : {KeyDown, FocusLost, PointerCancel}) {
        for (const auto& [tool, cell] : {std::pair{PointOfPacket(1), kFree},
                                         {Engine::Hand::PointOf("plantFood"), kPlanted},
                                         {Engine::Hand::PointOf("shovel"), kPlanted}}) {
            player.Hand().Press(tool);
            player.Hand().MoveTo(PointOf(cell), 10);
            if (interruption == KeyDown)
                player.Hand().PressKey(Engine::Key::Escape);
            else
                Engine::Input::Post({.kind = interruption});
            player.Frame();
            if (interruption != PointerCancel) player.WaitFor("paused");
            player.Hand().Release();
            if (interruption == FocusLost) Engine::Input::Post({.kind = FocusGained});
            if (interruption != PointerCancel) player.Tap("resume");
            player.Wait(1);
            EXPECT_EQ(InputMode(), "NoSelection");
            EXPECT_FALSE(player.Sees("tooltip"));
        }
        EXPECT_EQ(PlantOn(kFree), -1) << static_cast<int>(interruption);
        EXPECT_EQ(PlantOn(kPlanted), kShooter) << static_cast<int>(interruption);
        EXPECT_EQ(PlantFood(), food) << static_cast<int>(interruption);
    }
}

TEST_F(HudControls, ADragThatContinuesDuringAPauseCollectsNoSun) {
    EnterPractice([](StartCombatConfig& config) {
        config.GameInitState.MutableResources()->SetFirstFallingSunDelayInMs(500);
    });
    const SunPuppet* sun = nullptr;
    player.WaitUntil("a sun", [&] { return (sun = Context().Puppets->FindClosestSun({}, 100)); });
    player.Wait(5);  // until the sun lies still
    const int32_t before = Context().GuiData->SunGuiData.SunCount;
    const Engine::Vector2 place = PointOf(sun->Avatar().GetPosition());
    const Engine::Vector2 beside = place + Engine::Vector2{200, 0};

    player.Hand().Press(beside);
    player.Hand().MoveTo(beside + Engine::Vector2{30, 0}, 5);
    player.PressBack();
    player.WaitFor("paused");
    player.Hand().MoveTo(place, 10);
    player.Frame();
    EXPECT_EQ(Context().GuiData->SunGuiData.SunCount, before);
    player.Hand().Release();

    player.Tap("resume");
    player.Hand().Press(beside);
    player.Hand().MoveTo(place, 10);
    player.Frame();
    EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before);
    player.Hand().Release();
}

// A base class, so that the speakers are destroyed after the player.
struct Speakers {
    Engine::Audio::RecordingDevice speakers;
};
struct HeardHud : Speakers, HudTest {};

TEST_F(HeardHud, PacketsBecomeReadyWithOneSoundAndTheHintForTooLittleSunClosesByItself) {
    EnterPractice();
    Model().SetSunCount(0);
    player.Wait(0.1);
    EXPECT_TRUE(player.Sees("packet0/tooDear") && player.Sees("packet1/tooDear"));
    Model().SetLoadoutItemSelected(0);
    player.WaitFor("tooltip", 1);
    EXPECT_EQ(std::ranges::count(speakers.events, "ui_refusal"), 1);
    player.WaitUntilGone("tooltip", 4);
    speakers.events.clear();
    Model().SetSunCount(50);
    player.Wait(0.1);
    EXPECT_EQ(std::ranges::count(speakers.events, "packet_ready"), 1);
    EXPECT_FALSE(player.Sees("packet0/tooDear") || player.Sees("packet1/tooDear"));
}

TEST_F(HeardHud, APlantAndAPacketSoundDifferentlyWhenTheyArePlantedAndPutBack) {
    using Sounds = std::vector<std::string>;
    EnterPractice();
    player.WaitUntil("the packets", [] {
        const LoadoutGuiData& packets = Context().GuiData->LoadoutGuiData;
        return packets.IsPlantable(0) && packets.IsPlantable(1);
    });
    const auto heard = [this] {
        player.Wait(0.3);
        Sounds sounds;
        for (const std::string& sound : std::exchange(speakers.events, {}))
            if (sound == "plant_spring_up" || sound == "packet_put_back") sounds.push_back(sound);
        return sounds;
    };
    const auto drag = [&](int packet) {
        player.Hand().Press(PointOfPacket(packet));
        player.Hand().MoveTo(PointOf(GridCell{2, 2}), 8);
        EXPECT_EQ(heard(), Sounds());
        player.Hand().Release();
        return heard();
    };
    EXPECT_EQ(drag(0), Sounds{"plant_spring_up"});
    EXPECT_EQ(drag(1), Sounds{"packet_put_back"});  // the cell is taken

    TapPacket(1);
    EXPECT_EQ(heard(), Sounds());
    player.Wait(0.3);  // a tap right after the first one would be ignored
    TapPacket(1);
    EXPECT_EQ(heard(), Sounds{"packet_put_back"});
}

TEST_F(HudControls, NoTextIsRebuiltWhileOnlyTimePasses) {
    EnterPractice();
    PlantShooter({2, 2});  // so that a packet recharges during the test
    player.Wait(1);
    auto rebuilt = std::make_shared<std::string>();
    for (Engine::SceneObject* root : Engine::SceneObject::Roots())
        for (Engine::Label* label : root->GetAllBelow<Engine::Label>(Engine::Include::Inactive))
            label->TextChanged.Listen([rebuilt, label] { *rebuilt += label->Object().Path() + " "; });
    player.Wait(3);
    EXPECT_EQ(*rebuilt, "");
    Model().SetSunCount(7);
    player.Wait(1);
    EXPECT_NE(*rebuilt, "");
}

TEST_F(HudControls, ThePointerDisplayDescribesAPress) {
    EnterPractice();
    Engine::SceneObject& pause = Engine::Hand::Find("pause");
    Engine::PointerEvent event;
    event.pressedHit = pause.Children()[0];
    event.pressPosition = {Engine::Screen::Width() / 4.0f, Engine::Screen::Height() / 2.0f};
    EXPECT_THAT(PointerDisplay::GetPointerEventDisplayData(&event),
                testing::AllOf(testing::HasSubstr("Consumer of Press: pause\n"),
                               testing::EndsWith("Relative Press Position: (0.25, 0.5)\n")));
    EXPECT_THAT(PointerDisplay::GetHierarchyPath(pause), testing::EndsWith("' -> 'pause'"));
}

TEST_F(HudControls, BannersAreStillThereAfterAPause) {
    EnterPractice();
    const auto showsWave = [] {
        return Engine::Hand::Find("ribbon").Get<Engine::UIImage>()->Color().a > 0.5f;
    };
    Model().SetHugeWaveSpawned();
    Model().SetCombatEvent("UNIT_NAME_SURGE", "UNIT_DESC_SURGE", "");
    player.Wait(1);
    player.Tap("pause");
    player.Wait(4);
    player.Tap("resume");
    player.Wait(0.3);
    EXPECT_TRUE(showsWave());
    EXPECT_TRUE(player.Sees("eventText"));
    player.Wait(2.5);
    EXPECT_FALSE(showsWave());
    EXPECT_FALSE(player.Sees("eventText"));
}

TEST_F(HudControls, HugeWavesAndTheLastWaveShowTheirBannersInTurn) {
    EnterPractice();
    Model().SetHugeWaveSpawned();
    player.Wait(1);
    Model().SetHugeWaveSpawned();
    Model().SetFinalWaveSpawned();
    int showings = 0;
    bool wasShown = false;
    for (int frame = 0; frame < 500; ++frame, player.Frame()) {
        const bool isShown = Engine::Hand::Find("ribbon").Get<Engine::UIImage>()->Color().a > 0.5f;
        showings += isShown && !wasShown;
        wasShown = isShown;
    }
    EXPECT_EQ(showings, 3);
    EXPECT_FALSE(wasShown);
    EXPECT_EQ(player.Read("waveMessage"), "The last wave!");
}

TEST_F(HudControls, TheBossBarGetsItsMarksWhenTheBossAppearsAndGivesWayToTheCourseAfterItsDeath) {
    EnterPractice();
    Model().SetBossNameLocId("UNIT_NAME_SNORINGTON");
    Model().SetBossMaxHealth(600);
    Model().SetBossHealthPercent(0.7f);
    Model().SetKillstreak(12, 30);
    Model().SetKillstreakCooldownPercent(0.6f);
    Model().SetCombatEvent("UNIT_NAME_SNORINGTON", "POINT_OF_LOSS_TITLE", "");
    Model().SetHugeWaveSpawned();
    player.Wait(0.6);
    EXPECT_EQ(BossMarks(), 5);
    player.SavePicture("hud-boss");
    EXPECT_FALSE(player.Sees("flags"));
    Model().SetBossHealthPercent(0);
    player.Wait(0.6);
    EXPECT_FALSE(player.Sees("boss"));
    EXPECT_TRUE(player.Sees("flags"));
    EXPECT_FALSE(player.Sees("levelName"));
}

TEST_F(HudControls, SignsCoverNobodyInTheFarthestLane) {
    EnterPractice();
    Model().SetKillstreak(12, 30);
    Model().SetKillstreakCooldownPercent(0.6f);
    for (auto [width, height] : {std::pair{1280, 720}, {1152, 720}, {1024, 768}, {1680, 720}}) {
        Engine::Screen::Resize(width, height);
        for (int32_t column = 5; column < 9; ++column)
            SpawnZombie(kWalker, {4, column});
        Model().SetHugeWaveSpawned();
        Model().SetCombatEvent("UNIT_NAME_GUST", "UNIT_DESC_GUST", "");  // shows the sign "event"
        player.Wait(0.7);
        player.SavePicture("hud-huge-wave-" + std::to_string(width));
        const auto streak = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("streak"));
        for (const char* sign : {"ribbon", "event"}) {
            const Engine::Rect rect = Engine::Canvas::ScreenRectOf(Engine::Hand::Find(sign));
            EXPECT_GT(rect.x, streak.Max().x) << width << " " << sign;
            for (float x = rect.x; x < rect.Max().x; x += 4) {
                // Check only the sign's middle, because its lower edge may cover a hat.
                const auto place = Context().CameraUtils.ScreenToWorldPosition({x, rect.Center().y, 0});
                const Engine::Ray sight{place, Context().CameraUtils.MainCamera()->ViewDirection(place)};
                for (const UnitPuppet* unit : Context().Puppets->GetAllUnits())
                    ASSERT_FALSE(unit->UnitAvatar().IsSeenAlong(sight)) << width << " " << sign;
            }
        }
        player.Wait(3);
    }
}

TEST_F(HudControls, NothingOfTheLastBattleShowsInTheNext) {
    for (int32_t bossHealth : {600, 300}) {
        EnterPractice();
        for (const char* name :
             {"boss", "ribbon", "tooltip", "event", "turboOn", "paused", "packet0/selected"})
            EXPECT_FALSE(player.Sees(name)) << name;
        Model().SetBossNameLocId("UNIT_NAME_SNORINGTON");
        Model().SetBossMaxHealth(bossHealth);
        Model().SetBossHealthPercent(1);
        Model().SetHugeWaveSpawned();
        player.Tap("turbo");
        TapPacket(0);
        player.Wait(0.5);
        EXPECT_EQ(BossMarks(), bossHealth / 100 - 1);
        EXPECT_TRUE(player.Sees("ribbon") && player.Sees("tooltip"));
        Model().SetCombatEvent("UNIT_NAME_SNORINGTON", "POINT_OF_LOSS_TITLE", "");
        player.Wait(0.2);
        EXPECT_TRUE(player.Sees("event"));
        EXPECT_FALSE(player.Sees("tooltip")) << "it lies where the event is announced";
        ReturnToHub();
    }
}

TEST_F(HudControls, AGatheredSunFliesToTheCounter) {
    EnterPractice();
    Model().SetSunCollectedSourceLocation({2, 0, 1});
    player.Wait(0.1);
    const auto suns = Engine::Hand::Find("flyingSuns").Children();
    ASSERT_EQ(suns.size(), 1u);
    const Engine::SceneObject& sun = *suns[0];
    EXPECT_LT((sun.Position().XY() - PointOf(Engine::Vector3{2, 0, 1})).Length(), 60);
    player.Wait(1);
    EXPECT_LT((sun.Position().XY() - Engine::Hand::Find("sunMeter/sun").Position().XY()).Length(), 1);
    EXPECT_FALSE(sun.IsActive());
}

TEST_F(HudControls, CountDownToTheNextTrick) {
    Request(1013);
    WaitUntilRunning();
    player.Wait(5);  // until the countdown has started
    const int32_t seconds = std::stoi(player.Read("trick/seconds"));
    player.Wait(10);
    EXPECT_NEAR(std::stoi(player.Read("trick/seconds")), seconds - 10, 1);
    player.Tap("turbo");
    player.Wait(0.3);
    player.SavePicture("hud-trick");
}

TEST_F(HudControls, SpeakThePlayersLanguage) {
    player.SetLocale("ru_RU");
    EnterPractice();
    EXPECT_EQ(player.Read("levelName"), "Первый дозор");
    player.Tap("pause");
    player.Wait(0.5);
    player.SavePicture("hud-ru-paused");
    player.Tap("resume");
    SpawnZombie(kWalker, {2, 0});
    player.WaitForScreen("pointOfLoss", 60);
    player.SavePicture("hud-ru-point-of-loss");
    player.Tap("giveUp");
    player.Tap("option1");
    player.WaitForScreen("loss");
    player.SavePicture("hud-ru-loss");
}

TEST_F(HudControls, DoNotCoverACellInAnyWindowSize) {
    player.ReachHub();
    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 720}}) {
        Engine::Screen::Resize(width, height);
        Request(1012, GivePlantFood);
        WaitUntilRunning();
        player.Wait(12);
        player.SavePicture("hud-" + std::to_string(width));
        ExpectNoCoveredCell();
        ReturnToHub();
    }
}

TEST_F(HudControls, AnUprightWindowShowsTheSkyAboveTheGardenAndTheSameGrassBelowIt) {
    for (const std::string board : {"LawnDemo", "Nightfall", "Hill", "LateNight", "Afternoon"}) {
        SCOPED_TRACE(board);
        EnterPractice(
            [&](StartCombatConfig& config) { config.BoardAssetInfo = {board, "prefab.Board_" + board}; });
        Engine::Screen::Resize(720, 1560);
        player.Wait(0.3);
        player.SavePicture("hud-upright-" + board);
        const Engine::Image picture = Engine::Hand::TakePicture();
        const Engine::Color top = picture.At(360, 1450);
        EXPECT_GT(top.b, top.g + 0.1f) << "no meadow";

        const auto colorAt = [&](float y) {
            const Engine::Vector2 point = PointOf(Engine::Hand::Find("garden").ToWorld({0, y, 0}));
            return picture.At(static_cast<int>(point.x), static_cast<int>(point.y));
        };
        const float lowerEdge = -5;  // of the garden's sprite
        EXPECT_EQ(colorAt(lowerEdge + 0.05f), colorAt(lowerEdge - 0.1f));
        ReturnToHub();
    }
}

// The lawn has to fill the hole in the garden's mesh, and the sky has to reach the upper edge of even the
// tallest window.
TEST_F(HudControls, NothingShowsBehindTheGardenAndTheSky) {
    for (const int32_t level : {1001, 1010}) {  // a flat lawn, and a hill
        Request(level);
        WaitUntilRunning();
        constexpr Engine::Color kBehind{1, 0, 1, 1};
        Engine::Camera::Main()->Background = kBehind;
        for (auto [width, height] : {std::pair{400, 1600}, {1280, 720}}) {
            Engine::Screen::Resize(width, height);
            player.Wait(0.3);
            const Engine::Image picture = Engine::Hand::TakePicture();
            int seen = 0;
            for (int y = 0; y < picture.height; ++y)
                for (int x = 0; x < picture.width; ++x)
                    seen += picture.At(x, y) == kBehind;
            EXPECT_EQ(seen, 0) << "in level " << level << ", " << width << "x" << height;
        }
        ReturnToHub();
    }
}

}  // namespace

}  // namespace Tallow

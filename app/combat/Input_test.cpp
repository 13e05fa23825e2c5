#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/avatars/PickupAvatarViews.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/TutorialTargetId.h"
#include "engine/core/Frame.h"
#include "engine/core/Scene.h"
#include "engine/platform/Screen.h"
#include "engine/render/Renderer.h"
#include "engine/ui/Canvas.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"

namespace Tallow {

namespace {

namespace Combat = GameEvents::Combat;

struct BattleInput : PlayedBattleTest {
    static constexpr GridCell kSunCell{2, 4};

    BattleInput() { player.SetThrottle("EstablishingShots", false); }

    static Engine::Vector3 MiddleOf(GridCell cell) {
        return BoardPositionUtils::SimToWorldPosition(Context().InclineMap.GetFloorPosition(cell));
    }
    // Enters a battle in which a sun lies in the front part of kSunCell. Returns the sun's position.
    Engine::Vector3 EnterWithSun() {
        EnterPractice([](StartCombatConfig& config) {
            config.GameInitState.MutableResources()->SetFirstFallingSunDelayInMs(500);
        });
        const CombatScenePuppets& puppets = *Context().Puppets;
        player.WaitUntil("a sun", [&] { return puppets.FindClosestSun({}, 100); });
        LaySunOn(MiddleOf(kSunCell) + Engine::Vector3{0.3f, 0, -0.38f});
        return puppets.FindClosestSun({}, 100)->Avatar().GetPosition();
    }
    void LaySunOn(Engine::Vector3 place) {
        Context().Puppets->FindClosestSun({}, 100)->SunAvatar().SpawnFromUnit(place, Context().CameraUtils);
        player.Wait(1.5);
        ASSERT_TRUE(Context().Puppets->FindClosestSun(place, 0.5f));
    }
    // Drops a bottle of plant food, or else a boost, on the lawn, and selects it by a tap. Returns its id.
    InstanceId TakePickup(bool isPlantFood) {
        const CombatScenePuppets& puppets = *Context().Puppets;
        if (isPlantFood)
            Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
        else
            Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        const OnBoardBoostPuppet& pickup = isPlantFood ? *puppets.FindClosestPlantFoodBoost({}, 100)
                                                       : *puppets.FindClosestInstantUsePlantBoost({}, 100);
        const InstanceId id = pickup.InstanceId;
        player.Hand().Tap(PointOf(pickup.Avatar().GetPosition()));
        return id;
    }
    // Counts the units on the lawn, and the unit that is shown while a packet is dragged.
    static size_t CountUnits() {
        size_t units = 0;
        for (const Engine::SceneObject* root : Engine::SceneObject::Roots())
            units += root->GetAllBelow<IUnitPuppetAvatarView>().size();
        return units;
    }
    static const LoadoutGuiData& Packets() { return Context().GuiData->LoadoutGuiData; }
    void PlantAt(int32_t packet, GridCell cell) {
        player.WaitUntil("the packet", [&] { return Packets().IsPlantable(packet); }, 60);
        Drag(PointOfPacket(packet), cell);
    }
};

// Each control that a tap selects, with the input mode that follows.
constexpr std::pair<const char*, const char*> kControls[] = {{"packet0/card", "LoadoutUnitSelected"},
                                                             {"plantFood", "PlantFood"},
                                                             {"shovel", "ReclaimPlant"},
                                                             {"boost0/use", "InstantUsePlantSelected"}};
constexpr float kPause = 0.5f;  // after this pause, a second tap is not ignored

TEST_F(BattleInput, PlantsByTapsAndByDragAndOnlyOnFreeCells) {
    EnterPractice();
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    TapPacket(0);
    EXPECT_EQ(Packets().SelectedLoadoutIndex, 0);
    player.Wait(kPause);
    TapPacket(0);
    EXPECT_EQ(Packets().SelectedLoadoutIndex, -1);
    TapCell({2, 2});
    EXPECT_EQ(PlantOn({2, 2}), -1);

    TapPacket(0);
    TapCell({2, 2});
    EXPECT_EQ(PlantOn({2, 2}), kShooter);
    EXPECT_EQ(InputMode(), "NoSelection");

    const int32_t sun = Context().GuiData->SunGuiData.SunCount;
    PlantAt(1, {2, 2});
    EXPECT_EQ(Context().GuiData->SunGuiData.SunCount, sun);
    player.Hand().Press(PointOfPacket(1));
    player.Hand().MoveTo(PointOf(GridCell{4, 8}), 6);
    player.SavePicture("battle-dragging");
    player.Hand().Release();
    EXPECT_EQ(PlantOn({4, 8}), kWall);
    EXPECT_EQ(Packets().SelectedLoadoutIndex, -1);
}

TEST_F(BattleInput, PlantFoodGoesToAPlantOrAPacketAndTheShovelDigs) {
    EnterPractice(
        [](StartCombatConfig& config) { config.GameInitState.MutableResources()->SetCurrentPlantFood(300); });
    const PlantFoodGuiData& food = Context().GuiData->PlantFoodGuiData;
    PlantAt(0, {1, 1});

    Press(Combat::PlantFoodTapped);
    TapCell({3, 3});
    EXPECT_EQ(food.CalculatePlantFoodUsesAvailable(), 3);
    Press(Combat::PlantFoodTapped);
    player.Wait(kPause);
    Press(Combat::PlantFoodTapped);
    EXPECT_EQ(InputMode(), "NoSelection");

    player.Wait(kPause);
    Press(Combat::PlantFoodTapped);
    TapCell({1, 1});
    EXPECT_EQ(food.CalculatePlantFoodUsesAvailable(), 2);

    Press(Combat::PlantFoodTapped);
    TapPacket(0);
    EXPECT_TRUE(Packets().IsSupercharged(0));
    EXPECT_EQ(Packets().SelectedLoadoutIndex, -1) << "it still recharges";

    Press(Combat::ReclaimTapped);
    TapCell({1, 1});
    EXPECT_EQ(PlantOn({1, 1}), -1);
    EXPECT_EQ(InputMode(), "NoSelection");

    SpawnZombie(kWall, {2, 2});
    for (const int32_t left : {kWall, -1}) {
        player.Wait(kPause);
        Press(Combat::ReclaimTapped);
        TapCell({2, 2});
        EXPECT_EQ(PlantOn({2, 2}), left);
        player.Wait(0.2);
        EXPECT_EQ(player.Sees("tooltip/description") ? player.Read("tooltip/description") : "",
                  left == kWall ? "Still recharging." : "");
        player.Wait(3);
    }
}

TEST_F(BattleInput, PlantFoodGoesToThePressedPacketDespiteAQuickDragAndTheNextTapSelectsThePacket) {
    EnterPractice(
        [](StartCombatConfig& config) { config.GameInitState.MutableResources()->SetCurrentPlantFood(300); });
    const PlantFoodGuiData& food = Context().GuiData->PlantFoodGuiData;
    PlantAt(1, {2, 2});
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(1); });

    // The pointer leaves the packet in one frame, before the input has recognized a drag.
    Press(Combat::PlantFoodTapped);
    player.Hand().Press(PointOfPacket(1));
    player.Hand().MoveTo(PointOf(GridCell{2, 2}));
    EXPECT_TRUE(Packets().IsSupercharged(1));
    player.Hand().MoveTo(PointOf(GridCell{3, 3}), 3);
    player.Hand().Release();
    EXPECT_EQ(PlantOn({3, 3}), -1) << "the drag has only fed the packet";

    Press(Combat::PlantFoodTapped);
    TapPacket(0);
    EXPECT_TRUE(Packets().IsSupercharged(0));
    EXPECT_EQ(Packets().SelectedLoadoutIndex, -1);
    player.Wait(0.1);
    TapPacket(0);
    TapCell({3, 3});
    EXPECT_EQ(PlantOn({3, 3}), kShooter);
    EXPECT_EQ(food.CalculatePlantFoodUsesAvailable(), 1);
}

TEST_F(BattleInput, PlantFoodGoesToATappedPacketEvenIfASunLiesThere) {
    EnterPractice([](StartCombatConfig& config) {
        config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
        config.GameInitState.MutableResources()->SetFirstFallingSunDelayInMs(500);
    });
    player.WaitUntil("a sun", [] { return Context().Puppets->FindClosestSun({}, 100); });
    const Engine::Vector2 packet = PointOfPacket(0);
    LaySunOn(Context().CameraUtils.ScreenToWorldPosition({packet.x, packet.y, 0}));

    Press(Combat::PlantFoodTapped);
    TapPacket(0);
    EXPECT_TRUE(Packets().IsSupercharged(0));
}

TEST_F(BattleInput, ATapThatFeedsAPacketAndSlipsOffItTakesNoPickup) {
    EnterPractice(
        [](StartCombatConfig& config) { config.GameInitState.MutableResources()->SetCurrentPlantFood(300); });
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    const OnBoardBoostPuppet& bottle = *Context().Puppets->FindClosestPlantFoodBoost({}, 100);
    bottle.Avatar().GetSceneNode().SetPosition(MiddleOf({0, 1}));  // in the cell above the first packet

    Press(Combat::PlantFoodTapped);
    const Engine::Rect packet = Engine::Canvas::ScreenRectOf(Engine::Hand::Find("packet0"));
    player.Hand().Drag({packet.Center().x, packet.Max().y - 1}, {0, 15});
    EXPECT_TRUE(Packets().IsSupercharged(0));
    EXPECT_EQ(InputMode(), "NoSelection");
}

// Records the plants that the HUD reports while plant food is dragged over them or tapped onto them.
struct BottleAim : Larkhill::Object {
    explicit BottleAim(CombatGuiModel& model) {
        Subscribe<&BottleAim::Hover>(model.OnPlantHoveredOverForPlantFood, this);
        Subscribe<&BottleAim::Feed>(model.OnPlantTappedForPlantFood, this);
    }
    void Hover(const CombatUnitSelectionData& plant) { hovered = plant.UnitId; }
    void Feed(const CombatUnitSelectionData& plant) { fed = plant.UnitId; }

    int32_t hovered = -1, fed = -1;
};

// Returns a screen point on a part's sprite of the plant in `cell`. `height` is 0 at the sprite's lower
// edge, and 1 at its upper edge.
Engine::Vector2 PointOn(GridCell cell, const char* part, float height) {
    const UnitPuppet* plant = LawnHand::Context().Puppets->GetPlantOnCell(cell);
    if (!plant) throw std::runtime_error("No plant stands on " + cell.ToString());
    const auto& renderer = *plant->Avatar().Object().Find(part)->Get<Engine::SpriteRenderer>();
    const Engine::Vector2 spot =
        (Engine::Vector2{0.5f, height} - renderer.Sprite->pivot) * renderer.Sprite->Size();
    return LawnHand::PointOf(renderer.Object().ToWorld(spot));
}

TEST_F(BattleInput, ToolsHitThePlantWhoseSpriteIsTouched) {
    EnterPractice([](StartCombatConfig& config) {
        config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
        ShovelConfig& shovel = *config.GameInitState.MutableShovel()->MutableConfig();
        shovel.SetSunPercentReturned(50);
        shovel.SetCooldownInMs(0);
    });
    // The plants of one column, by row. All but the gourd in row 2 are so tall that their heads cover the
    // next row.
    constexpr int32_t kColumn[] = {113, 111, 114, 106, 110};
    const struct {
        int32_t row;
        const char* part;
        float height;  // how high on the part the touch is, from 0 to 1
    } touches[] = {
        {0, "head", 0.5f}, {1, "head", 0.5f},   {3, "head", 0.5f},   {4, "head", 0.5f},   {0, "head", 0.8f},
        {4, "head", 0.8f}, {1, "leaves", 0.5f}, {3, "leaves", 0.1f}, {4, "leaves", 0.5f}, {2, "body", 0.9f},
    };
    CombatGuiModel& model = Player::Get<CombatGuiModel>();
    const ReclaimInputViewData& shovel = model.CombatInputGuiData->ReclaimInputViewData;
    const BottleAim bottle(model);

    for (auto [width, height] : {std::pair{1280, 720}, {1024, 768}, {1560, 720}}) {
        Engine::Screen::Resize(width, height);
        bool isDragged = false;
        for (const auto& touch : touches) {
            SCOPED_TRACE(testing::Message()
                         << touch.part << " at " << touch.height << " of row " << touch.row << ", " << width);
            for (int32_t row = 0; row < 5; ++row)
                if (PlantOn({row, 4}) == -1) SpawnZombie(kColumn[row], {row, 4});
            player.Wait(1);
            const Engine::Vector2 point = PointOn({touch.row, 4}, touch.part, touch.height);
            const Vector3 plant =
                Context().Puppets->GetPlantOnCell(GridCell{touch.row, 4})->Avatar().GetPosition();

            player.Hand().Press(Engine::Hand::PointOf("plantFood"));
            player.Hand().MoveTo(point, 4);
            EXPECT_EQ(bottle.hovered, kColumn[touch.row]);
            player.Hand().MoveTo(PointOf(GridCell{2, 7}), 4);
            player.Hand().Release();

            if (isDragged = !isDragged; isDragged) {
                player.Hand().Press(Engine::Hand::PointOf("shovel"));
                player.Hand().MoveTo(point, 4);
                EXPECT_EQ(shovel.ReclaimPreviewPlantPosition.XY(), PointOf(plant));
                player.Hand().Release();
            } else {
                Press(Combat::ReclaimTapped);
                player.Hand().Tap(point);
            }
            for (int32_t row = 0; row < 5; ++row)
                EXPECT_EQ(PlantOn({row, 4}), row == touch.row ? -1 : kColumn[row]) << row;
        }
    }

    // A tutorial may allow taps on one cell only.
    auto& allowed = Player::Get<IUiAllowDenyListSystem>();
    allowed.AddTutorialIdToAllowList(GetGridCellTutorialId(4, 1));
    for (int32_t row : {0, 1}) {
        Press(Combat::ReclaimTapped);
        player.Hand().Tap(PointOn({row, 4}, "head", 0.5f));
    }
    allowed.ClearAllowList();
    EXPECT_EQ(PlantOn({0, 4}), kColumn[0]);
    EXPECT_EQ(PlantOn({1, 4}), -1);

    player.Tap("plantFood");
    player.Hand().Tap(PointOn({4, 4}, "head", 0.5f));
    EXPECT_EQ(bottle.fed, kColumn[4]);
    EXPECT_EQ(Context().GuiData->PlantFoodGuiData.CalculatePlantFoodUsesAvailable(), 2);
}

TEST_F(BattleInput, BoostsRechargeAfterEachUseAndFreeChargesAreUsedFirst) {
    constexpr int32_t boost = 120;
    player.ReachHub();
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    inventory.AddBoost(boost, 3 - static_cast<int32_t>(inventory.BoostsOnHand(boost)));
    EnterPractice([](StartCombatConfig& config) {
        LoadoutPlantData& first =
            *config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants()->Mutable(0);
        first.SetUnitId(boost);
        first.SetUses(5);
    });
    const InstantUseLoadoutGuiData& charges = Context().GuiData->InstantUseGuiData;

    for (auto [left, owned] : {std::pair{4, 3}, {3, 3}, {2, 2}}) {
        Press(Combat::InstantUsePlant1Tapped);
        TapCell({2, 4});
        player.Frame();
        EXPECT_GT(charges.GetCooldownPercent(boost), 0.9f);
        player.Wait(10);
        EXPECT_EQ(charges.GetCooldownPercent(boost), 0);
        EXPECT_EQ(charges.GetCharges(boost), left);
        EXPECT_EQ(inventory.BoostsOnHand(boost), owned);
    }
    inventory.AddBoost(boost, 1);
    player.Frame();
    EXPECT_EQ(charges.GetCharges(boost), 3);
    EXPECT_EQ(inventory.BoostsOnHand(boost), 3);
}

TEST_F(BattleInput, BoostsThatArriveWhileTheBattleLoadsAreKept) {
    constexpr int32_t boost = 120;
    RequestPractice([](StartCombatConfig& config) {
        LoadoutPlantData& first =
            *config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants()->Mutable(0);
        first.SetUnitId(boost);
        first.SetUses(1);
    });
    auto& inventory = Player::Get<IPlayerInventoryDataManager>();
    inventory.AddBoost(boost, 6 - static_cast<int32_t>(inventory.BoostsOnHand(boost)));
    WaitUntilRunning();
    EXPECT_EQ(inventory.BoostsOnHand(boost), 6);

    Press(Combat::InstantUsePlant1Tapped);
    TapCell({2, 4});
    player.Frame();
    EXPECT_EQ(inventory.BoostsOnHand(boost), 5);
    EXPECT_EQ(Context().GuiData->InstantUseGuiData.GetCharges(boost), 5);
}

TEST_F(BattleInput, PickupsAreSelectedByATapAndUsedByTheNextTap) {
    EnterPractice();
    PlantAt(0, {0, 0});
    CombatScenePuppets& puppets = *Context().Puppets;

    TakePickup(true);
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    TapCell({0, 0});
    player.Frame();
    EXPECT_FALSE(puppets.FindClosestPlantFoodBoost({}, 100));

    player.Wait(10);  // until the plant accepts plant food again
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    const Engine::Vector2 tapped =
        PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition());
    player.Hand().Tap(tapped);
    Drag(tapped, {0, 0});
    player.Frame();
    EXPECT_FALSE(puppets.FindClosestPlantFoodBoost({}, 100));

    // The plant food button deselects a bottle of plant food that was selected on the lawn.
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    const Engine::Vector2 bottle =
        PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition());
    player.Hand().Tap(bottle);
    Press(Combat::PlantFoodTapped);
    EXPECT_NE(InputMode(), "OnBoardPlantFoodBoostSelected");

    // A shovel that hits no plant is deselected, so that the next tap can select the bottle.
    player.Wait(0.4);
    Press(Combat::ReclaimTapped);
    player.Hand().Tap(bottle);
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    TapCell({0, 0});
    player.Wait(10);

    // A selected bottle of plant food is deselected when the bottle fades.
    TakePickup(true);
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    player.WaitUntil("the bottle to fade", [&] { return !puppets.FindClosestPlantFoodBoost({}, 100); }, 60);
    player.Frame();
    EXPECT_EQ(InputMode(), "NoSelection");

    // A boost on the lawn can also be dragged while a packet is selected.
    Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
    TapPacket(1);
    Drag(PointOf(puppets.FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition()), {4, 1});
    EXPECT_NE(PlantOn({4, 1}), kWall);
    EXPECT_FALSE(puppets.FindClosestInstantUsePlantBoost({}, 100));
    EXPECT_EQ(InputMode(), "NoSelection");
}

TEST_F(BattleInput, ATapOnASecondBottleOnTheLawnReplacesTheSelectedBottle) {
    EnterPractice();
    PlantAt(0, {0, 0});
    const CombatScenePuppets& puppets = *Context().Puppets;
    const InstanceId first = TakePickup(true);
    puppets.GetPuppet(first).Avatar().GetSceneNode().SetPosition(MiddleOf({4, 1}));
    player.Wait(kPause);
    const InstanceId second = TakePickup(true);
    TapCell({0, 0});
    player.Frame();
    EXPECT_TRUE(puppets.HasPuppet(first));
    EXPECT_FALSE(puppets.HasPuppet(second));
}

TEST_F(BattleInput, ABottleCanStillBeUsedIfItIsTakenJustBeforeItFades) {
    EnterPractice();
    PlantAt(0, {0, 0});
    const CombatScenePuppets& puppets = *Context().Puppets;
    const auto bottle = [&] { return puppets.FindClosestPlantFoodBoost({}, 100); };
    const BottleAim aim(Player::Get<CombatGuiModel>());
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    int frames = 0;
    for (; bottle(); ++frames)
        player.Frame();

    for (const int framesLeft : {0, 3}) {
        Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
        const Engine::Vector2 place = PointOf(bottle()->Avatar().GetPosition());
        for (int frame = framesLeft; frame < frames; ++frame)
            player.Frame();
        player.Hand().Tap(place);
        EXPECT_EQ(InputMode(), framesLeft ? "OnBoardPlantFoodBoostSelected" : "NoSelection");
        player.Wait(2);
        TapCell({3, 3});  // no plant is here, so the player must keep the faded bottle
        TapCell({0, 0});
        EXPECT_EQ(aim.fed, framesLeft ? kShooter : -1);
    }
}

TEST_F(BattleInput, ASelectedBoostThatHasFadedIsKeptAfterATapBesideTheLawn) {
    EnterPractice();
    TakePickup(false);
    player.WaitUntil(
        "the boost to fade", [] { return !Context().Puppets->FindClosestInstantUsePlantBoost({}, 100); }, 60);
    TapCell({2, 10});
    EXPECT_EQ(InputMode(), "OnBoardInstantUsePlantBoostSelected");
    TapCell({2, 4});
    EXPECT_EQ(InputMode(), "NoSelection");
}

TEST_F(BattleInput, APickupThatStaysSelectedAfterADragNoLongerHangsOverTheLawn) {
    EnterPractice();
    const auto avatarOf = [](InstanceId id) -> auto& { return Context().Puppets->GetPuppet(id).Avatar(); };
    const size_t units = CountUnits();
    const InstanceId boost = TakePickup(false);
    player.Hand().Press(PointOf(GridCell{2, 2}));
    player.Hand().MoveTo(PointOf(GridCell{2, 10}), 6);
    EXPECT_GT(CountUnits(), units);
    player.WaitUntil("the boost to fade", [&] { return !avatarOf(boost).GetSceneNode().IsActive(); }, 60);
    player.Hand().Release();
    EXPECT_EQ(InputMode(), "OnBoardInstantUsePlantBoostSelected");
    EXPECT_EQ(CountUnits(), units);
    TapCell({2, 2});

    // The player drags a bottle of plant food, but brings it back to its place.
    const Engine::Vector2 bottle = PointOf(avatarOf(TakePickup(true)).GetPosition());
    player.Hand().Press(bottle);
    player.Hand().MoveTo(bottle + Engine::Vector2{0, 200}, 6);
    player.Hand().MoveTo(bottle, 6);
    player.Hand().Release();
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    EXPECT_EQ(player.Read("foodHint"), "Now tap a plant");
}

TEST_F(BattleInput, ATapTakesTheCloserOfABoostAndABottle) {
    for (const bool isBottle : {true, false}) {
        SCOPED_TRACE(isBottle);
        if (player.IsRunning()) ReturnToHub();
        EnterPractice();
        Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
        Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        player.Wait(1);
        OnBoardBoostPuppet& bottle = *Context().Puppets->FindClosestPlantFoodBoost({}, 100);
        const Engine::Vector3 boost =
            Context().Puppets->FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition();
        bottle.MoveTo(boost + Engine::Vector3{0.8f, 0, 0});
        player.Hand().Tap(PointOf(isBottle ? bottle.Avatar().GetPosition() : boost));
        EXPECT_EQ(InputMode(),
                  isBottle ? "OnBoardPlantFoodBoostSelected" : "OnBoardInstantUsePlantBoostSelected");
    }
}

TEST_F(BattleInput, APickupThatFadesWhileItsPlaceIsTappedSaysSo) {
    EnterPractice();
    PlantAt(0, {0, 0});
    const CombatScenePuppets& puppets = *Context().Puppets;
    for (const bool isPlantFood : {true, false}) {
        SCOPED_TRACE(isPlantFood);
        const InstanceId id = TakePickup(isPlantFood);
        player.Hand().Press(PointOf(GridCell{0, 0}));
        player.WaitUntil("the pickup to fade", [&] { return !puppets.HasPuppet(id); }, 60);
        player.Hand().Release();
        player.Frame();
        EXPECT_EQ(player.Read("tooltip/description"), "Too late: it has faded.");
    }
}

TEST_F(BattleInput, TheRadishBurnsItsLaneAtAnyFrameRate) {
    constexpr int32_t radish = 121;
    EnterPractice([](StartCombatConfig& config) {
        LoadoutPlantData& first =
            *config.GameInitState.MutableInstantUseLoadoutData()->MutablePlants()->Mutable(0);
        first.SetUnitId(radish);
        first.SetUses(99);
    });
    for (const float frameTime : {0.01f, 0.02f, 0.036f, 0.06f, 0.09f, 0.12f}) {
        Press(Combat::InstantUsePlant1Tapped);
        TapCell({4, 6});
        bool burns = false;
        for (float time = 0; time < 2 && !burns; time += frameTime) {
            Engine::Step(frameTime);
            burns = player.Sees("vfx.Flame");
        }
        EXPECT_TRUE(burns) << frameTime;
        player.Wait(30);  // until the boost has recharged
    }
}

TEST_F(BattleInput, AnExtraTapDoesNotUseTheSelectedPacketOrBoost) {
    for (const float slip : {0.f, 25.f}) {
        SCOPED_TRACE(slip);
        if (player.IsRunning()) ReturnToHub();
        EnterWithSun();
        const CombatScenePuppets& puppets = *Context().Puppets;
        Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        const Engine::Vector3 boost =
            puppets.FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition();
        LaySunOn(boost);
        const auto tapTwice = [&](Engine::Vector3 place) {
            const Engine::Vector2 point = PointOf(place);
            player.Hand().Tap(point);
            player.Wait(0.1);
            player.Hand().Press(point);
            player.Hand().MoveTo(point + Engine::Vector2{slip, 0});
            player.Hand().Release();
            player.Wait(0.1);
        };
        TapPacket(1);
        tapTwice(boost);
        EXPECT_EQ(InputMode(), "LoadoutUnitSelected") << "it was a tap on the sun";
        player.Wait(0.4);
        player.Hand().Tap(PointOf(boost));
        EXPECT_TRUE(puppets.GetPlantOnCell(boost));
        tapTwice(boost);
        EXPECT_EQ(InputMode(), "OnBoardInstantUsePlantBoostSelected");
    }
}

TEST_F(BattleInput, TheFirstTapTakesASunOverABoostAndTheNextTapTheBoost) {
    for (const bool isSwept : {false, true}) {
        SCOPED_TRACE(isSwept);
        if (player.IsRunning()) ReturnToHub();
        EnterWithSun();
        Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        const Engine::Vector3 boost =
            Context().Puppets->FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition();
        LaySunOn(boost);
        const int32_t before = Context().GuiData->SunGuiData.SunCount;
        if (isSwept)
            player.Hand().Drag(PointOf(boost), {150, 0});
        else
            player.Hand().Tap(PointOf(boost));
        EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before);
        EXPECT_EQ(InputMode(), "NoSelection");
        player.Hand().Tap(PointOf(boost));
        EXPECT_EQ(InputMode(), "OnBoardInstantUsePlantBoostSelected");
    }
}

TEST_F(BattleInput, ABoostBesideASunCanBeTappedOrDraggedAtOnce) {
    for (const bool isDragged : {false, true}) {
        SCOPED_TRACE(isDragged);
        if (player.IsRunning()) ReturnToHub();
        EnterWithSun();
        Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
        const CombatScenePuppets& puppets = *Context().Puppets;
        const Engine::Vector3 boost =
            puppets.FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition();
        LaySunOn(boost + Engine::Vector3{0.7f, 0, 0});
        if (!isDragged) player.Hand().Tap(PointOf(boost));
        EXPECT_EQ(InputMode(), isDragged ? "NoSelection" : "OnBoardInstantUsePlantBoostSelected");
        if (isDragged) Drag(PointOf(boost), {2, 7});
        player.Frame();
        EXPECT_EQ(!puppets.FindClosestInstantUsePlantBoost({}, 100), isDragged);
        EXPECT_FALSE(puppets.FindClosestSun(boost, 1)) << "the touch passed it";
    }
}

TEST_F(BattleInput, ATouchTakesWhatLiesDirectlyUnderItAndNotWhatLiesBesideIt) {
    const struct {
        const char* held;  // the control to tap first
        bool hasPlant;     // true if a plant stands on the touched cell
        float touch, sun;  // how far each is to the right of the bottle
        const char* mode;  // the input mode after the touch
        int32_t plant;     // the plant on the touched cell after the touch
    } touches[] = {
        {nullptr, false, 0, 0.35f, "OnBoardPlantFoodBoostSelected", -1},
        {nullptr, false, 0.35f, 0.35f, "NoSelection", -1},
        {nullptr, false, 1.2f, 2.1f, "NoSelection", -1},
        {"shovel", false, 0, 0.35f, "OnBoardPlantFoodBoostSelected", -1},
        {"shovel", true, 0.7f, 1.6f, "NoSelection", -1},
        {"packet1/card", true, 0, 0.6f, "OnBoardPlantFoodBoostSelected", kShooter},
        {"packet1/card", false, 0.7f, 1.6f, "NoSelection", kWall},
    };
    for (const auto& [held, hasPlant, touch, sun, mode, plant] : touches)
        for (const float slip : {0.f, 25.f}) {
            SCOPED_TRACE(testing::Message() << (held ? held : "nothing") << " " << touch << " " << slip);
            if (player.IsRunning()) ReturnToHub();
            EnterWithSun();
            const Engine::Vector3 bottle = MiddleOf(kSunCell), place = bottle + Engine::Vector3{touch, 0, 0};
            const GridCell cell = BoardPositionUtils::WorldPositonToGridCell(place);
            if (hasPlant) SpawnZombie(kShooter, cell);
            const Engine::Vector3 sunPlace = bottle + Engine::Vector3{sun, 0, 0};
            LaySunOn(sunPlace);
            Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
            if (held) player.Tap(held);
            player.Hand().Drag(PointOf(place), {slip, 0});
            player.Wait(0.1);
            EXPECT_EQ(InputMode(), mode);
            EXPECT_EQ(PlantOn(cell), plant);
            EXPECT_FALSE(Context().Puppets->FindClosestSun(sunPlace, 0.5f)) << "each touch collects the sun";
        }
}

TEST_F(BattleInput, ATapThatSlipsOnASunOrAPickupDoesNotUseTheSelectedPacketOrBoost) {
    const Engine::Vector3 sun = EnterWithSun();
    const CombatScenePuppets& puppets = *Context().Puppets;
    const auto slip = [&](Engine::Vector3 place) { player.Hand().Drag(PointOf(place), {25, 0}); };
    const int32_t before = Context().GuiData->SunGuiData.SunCount;
    const size_t units = CountUnits();
    TapPacket(1);
    slip(sun);
    player.Wait(1);
    EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before);
    EXPECT_EQ(InputMode(), "LoadoutUnitSelected");
    EXPECT_EQ(CountUnits(), units) << "one seems to be planted";
    TapPacket(1);

    Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
    slip(puppets.FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition());
    EXPECT_EQ(InputMode(), "OnBoardInstantUsePlantBoostSelected");
    EXPECT_EQ(CountUnits(), units);
    player.Frame();
    EXPECT_TRUE(puppets.FindClosestInstantUsePlantBoost({}, 100));
}

TEST_F(BattleInput, ATapThatSlipsOnAPacketAToolOrABoostStillCountsAsATap) {
    EnterPractice([](StartCombatConfig& config) {
        config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
        config.GameInitState.MutableShovel()->MutableConfig()->SetCooldownInMs(0);
    });
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    for (auto [name, mode] : kControls) {
        player.Drag(name, {25, 0});
        EXPECT_EQ(InputMode(), mode);
        player.Wait(kPause);
        player.Drag(name, {25, 0});
        EXPECT_EQ(InputMode(), "NoSelection") << name;
    }
}

TEST_F(BattleInput, QuickExtraTapsDoNotUndoTheFirstTap) {
    EnterPractice(
        [](StartCombatConfig& config) { config.GameInitState.MutableResources()->SetCurrentPlantFood(300); });
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    for (auto [name, mode] : kControls) {
        const Engine::Vector2 middle = Engine::Hand::PointOf(name), slip{20, 0};
        for (const Engine::Vector2 point : {middle - slip, middle + slip, middle, middle + slip}) {
            player.Hand().Tap(point);
            EXPECT_EQ(InputMode(), mode) << name;
            player.Wait(0.25);
        }
        player.Wait(kPause);
        for (const Engine::Vector2 point : {middle - slip, middle + slip}) {
            player.Hand().Tap(point);
            EXPECT_EQ(InputMode(), "NoSelection") << name;
            player.Wait(0.25);
        }
        player.Wait(kPause);
    }
}

TEST_F(BattleInput, AQuickTapOnTheNextPacketSelectsItHoweverCloseTheTwoTapsAre) {
    EnterPractice();
    player.WaitUntil("the packets", [] { return Packets().IsPlantable(0) && Packets().IsPlantable(1); });
    const Engine::Vector2 first = PointOfPacket(0), next = PointOfPacket(1);
    for (int32_t packet : {0, 1, 0}) {
        player.Hand().Tap(first + (packet == 0 ? 0.4f : 0.6f) * (next - first));
        player.Wait(0.1);
        EXPECT_EQ(Packets().SelectedLoadoutIndex, packet);
    }
}

TEST_F(BattleInput, WhetherADragCountsIsDecidedWhenItBegins) {
    EnterPractice(
        [](StartCombatConfig& config) { config.GameInitState.MutableResources()->SetCurrentPlantFood(300); });
    player.WaitUntil("the packets", [] { return Packets().IsPlantable(0) && Packets().IsPlantable(1); });
    auto& allowed = Player::Get<IUiAllowDenyListSystem>();
    constexpr GridCell kCell{2, 2};
    const size_t units = CountUnits();
    for (auto [name, mode] : kControls) {
        SCOPED_TRACE(name);
        player.Hand().Press(Engine::Hand::PointOf(name));
        player.Hand().MoveTo(PointOf(kCell), 6);
        EXPECT_EQ(InputMode(), mode);
        allowed.AddTutorialIdToAllowList("NOTHING");
        player.Hand().Release();
        player.Frame();
        EXPECT_EQ(InputMode(), "NoSelection");
        EXPECT_EQ(CountUnits(), units) << "one seems to be planted";
        allowed.ClearAllowList();

        TapPacket(1);
        allowed.AddTutorialIdToAllowList("NOTHING");
        player.Hand().Press(Engine::Hand::PointOf(name));
        player.Hand().MoveTo(PointOf(kCell), 6);
        allowed.ClearAllowList();
        player.Hand().Release();
        player.Frame();
        EXPECT_EQ(InputMode(), "LoadoutUnitSelected");
        EXPECT_EQ(PlantOn(kCell), -1);
        TapPacket(1);
    }
}

TEST_F(BattleInput, APacketThatIsSelectedDuringTheCountdownCanBePlantedOnceTheBattleRuns) {
    enum class Way { TapTheCell, DragThePacket, DragOnwards, TapTheCellAfterDeselecting };
    for (const Way way :
         {Way::TapTheCell, Way::DragThePacket, Way::DragOnwards, Way::TapTheCellAfterDeselecting}) {
        SCOPED_TRACE(static_cast<int>(way));
        if (player.IsRunning()) ReturnToHub();
        RequestPractice();
        player.WaitUntil("the packet",
                         [&] { return IsInBattle() && player.Hand().CanTouch("packet0/card"); });
        constexpr GridCell kCell{2, 2};
        if (way == Way::DragOnwards) {
            player.Hand().Press(PointOfPacket(0));
            player.Hand().MoveTo(PointOf(GridCell{3, 1}), 6);
        } else {
            TapPacket(0);
        }
        if (way == Way::TapTheCellAfterDeselecting) {
            player.Wait(kPause);
            TapPacket(0);
        }
        ASSERT_EQ(InputMode(), "IgnoreInputs");
        WaitUntilRunning();
        if (way == Way::DragThePacket) {
            Drag(PointOfPacket(0), kCell);
        } else if (way == Way::DragOnwards) {
            player.Hand().MoveTo(PointOf(kCell), 6);
            player.Hand().Release();
        } else {
            TapCell(kCell);
        }
        EXPECT_EQ(PlantOn(kCell), way == Way::TapTheCellAfterDeselecting ? -1 : kShooter);
        EXPECT_EQ(InputMode(), "NoSelection");
    }
}

TEST_F(BattleInput, NoTapIsLostRightAfterASunOrAPickup) {
    // Eight ways to plant at a sun or beside it:
    // Behind: selects the packet, and taps the middle of the sun's cell, which lies behind the sun.
    // OnHill: does the same on a hill.
    // Near: selects the packet, and taps the cell beside the sun. This tap also collects the sun.
    // Beside: selects the packet, taps the sun, and taps the cell beside it.
    // DrawnAside: selects the packet, taps the sun, and drags from the sun to the cell beside it.
    // Tapped: taps the sun, selects the packet, and taps the sun's cell.
    // Dragged: selects the packet, taps the sun, and drags the packet to the sun's cell.
    // OntoIt: selects the packet, and drags it to the sun's cell.
    enum class Way { Behind, OnHill, Near, Beside, DrawnAside, Tapped, Dragged, OntoIt };
    for (const Way way : {Way::Behind, Way::OnHill, Way::Near, Way::Beside, Way::DrawnAside, Way::Tapped,
                          Way::Dragged, Way::OntoIt}) {
        SCOPED_TRACE(static_cast<int>(way));
        if (player.IsRunning()) ReturnToHub();
        practice.ClearBoardInclinesByColumn();
        for (int32_t column = 2; way == Way::OnHill && column < kSunCell.Column; ++column)
            (*practice.MutableBoardInclinesByColumn())[column] = SLOPE_DOWN_RIGHT_TO_LEFT;
        const Engine::Vector3 sun = EnterWithSun();
        if (way != Way::Tapped) TapPacket(1);
        if (way > Way::Near && way != Way::OntoIt) player.Hand().Tap(PointOf(sun));
        if (way == Way::Tapped) TapPacket(1);
        const bool isAside = way >= Way::Near && way <= Way::DrawnAside;
        const Engine::Vector3 place = MiddleOf({kSunCell.Row, kSunCell.Column + isAside});
        const Engine::Vector2 from = way == Way::DrawnAside ? PointOf(sun) : PointOfPacket(1);
        if (way <= Way::Beside || way == Way::Tapped)
            player.Hand().Tap(PointOf(place));
        else
            player.Hand().Drag(from, PointOf(place) - from);
        EXPECT_TRUE(Context().Puppets->GetPlantOnCell(place));
        player.Wait(1);
        EXPECT_FALSE(Context().Puppets->FindClosestSun(sun, 0.5f));
    }
}

TEST_F(BattleInput, ATapOnTheEdgeOfASunOnlyCollectsTheSun) {
    for (const Engine::Vector2 edge : {Engine::Vector2{0, 0.4f}, {0, -0.4f}, {0.4f, 0}, {-0.4f, 0}}) {
        SCOPED_TRACE(testing::PrintToString(std::pair{edge.x, edge.y}));
        if (player.IsRunning()) ReturnToHub();
        EnterWithSun();
        const SunPuppet& sun = *Context().Puppets->FindClosestSun({}, 100);
        const int32_t before = Context().GuiData->SunGuiData.SunCount;
        TapPacket(1);
        player.Hand().Tap(PointOf(sun.Avatar().Object().Find("stand")->ToWorld(edge)));
        EXPECT_EQ(InputMode(), "LoadoutUnitSelected");
        player.Wait(1);
        EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before);
    }
}

TEST_F(BattleInput, ATapOnAFreeCellPlantsWhileASunHopsOverTheCell) {
    EnterWithSun();
    TapPacket(1);
    const SunPuppet& sun = *Context().Puppets->FindClosestSun({}, 100);
    const Engine::Vector3 cell = MiddleOf(kSunCell);
    sun.SunAvatar().SpawnFromUnit(cell + Engine::Vector3{0, 0, -0.5f}, Context().CameraUtils);
    player.WaitUntil("the top of the hop", [&] { return sun.Avatar().GetPosition().y > 1.9f; });
    constexpr GridCell kBehind{kSunCell.Row + 1, kSunCell.Column};
    TapCell(kBehind);
    EXPECT_EQ(PlantOn(kBehind), kWall);
}

TEST_F(BattleInput, ATapOnASunOnlyCollectsThisSunWhileAnotherSunHopsOverIt) {
    constexpr int32_t kBattleWithManySuns = 1015;
    Request(kBattleWithManySuns);
    WaitUntilRunning();
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    std::vector<SunPuppetAvatarView*> suns;
    player.WaitUntil("two suns", [&] {
        suns = Engine::Scene::GetAll<SunPuppetAvatarView>();
        return suns.size() >= 2;
    });
    const Engine::Vector3 front{0, 0, -0.5f};
    suns[0]->SpawnFromUnit(MiddleOf(kSunCell) + front, Context().CameraUtils);
    player.Wait(1.4);
    TapPacket(0);
    suns[1]->SpawnFromUnit(MiddleOf({kSunCell.Row - 1, kSunCell.Column}) + front, Context().CameraUtils);
    player.Wait(0.25);
    player.Hand().Tap(PointOf(suns[0]->GetPosition() + Engine::Vector3{0, 0, 0.25f}));
    EXPECT_EQ(InputMode(), "LoadoutUnitSelected");
    player.Frame();
    EXPECT_FALSE(suns[0]->Object().IsActive());
    EXPECT_TRUE(suns[1]->Object().IsActive());
}

TEST_F(BattleInput, ATapOnATakenCellBesideASunCollectsTheSunAndKeepsThePacket) {
    EnterWithSun();
    SpawnZombie(kWall, kSunCell);
    player.Frame();
    TapPacket(0);
    TapCell(kSunCell);
    EXPECT_EQ(InputMode(), "LoadoutUnitSelected");
    player.Frame();
    EXPECT_FALSE(Context().Puppets->FindClosestSun(MiddleOf(kSunCell), 1));
}

TEST_F(BattleInput, ATapOnAPacketSelectsItEvenIfThePlayerHoldsABottleFromTheLawn) {
    EnterPractice();
    TakePickup(true);
    ASSERT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    TapPacket(0);
    EXPECT_EQ(Packets().SelectedLoadoutIndex, 0);
}

TEST_F(BattleInput, APickupIsUsedByATapOnThePlantAndKeptByATapBetweenThePlantAndASun) {
    for (const bool isPlantFood : {true, false})
        for (const bool isOnPlant : {true, false}) {
            SCOPED_TRACE(isPlantFood);
            SCOPED_TRACE(isOnPlant);
            if (player.IsRunning()) ReturnToHub();
            EnterWithSun();
            PlantAt(0, kSunCell);
            const CombatScenePuppets& puppets = *Context().Puppets;
            player.WaitUntil("a sun", [&] { return puppets.FindClosestSun({}, 100); }, 60);
            const InstanceId id = TakePickup(isPlantFood);

            // A bottle is aimed at the plant's picture, which is a little higher than the middle of the cell.
            const Engine::Vector3 middle = MiddleOf(kSunCell) + Engine::Vector3{0, 0, isPlantFood ? 0.3f : 0};
            LaySunOn(middle + Engine::Vector3{isOnPlant ? 0.6f : 0.9f, 0, 0});
            const int32_t before = Context().GuiData->SunGuiData.SunCount;
            player.Hand().Tap(PointOf(middle + Engine::Vector3{isOnPlant ? 0 : 0.35f, 0, 0}));
            player.Frame();
            EXPECT_EQ(puppets.HasPuppet(id), !isOnPlant);
            player.Wait(1);
            EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before) << "either tap takes the sun, too";
        }
}

TEST_F(BattleInput, ATapOnAFallingSunKeepsWhatThePlayerHolds) {
    enum class Held { Bottle, Boost, PlantFood, Shovel, Packet };
    for (const Held held : {Held::Bottle, Held::Boost, Held::PlantFood, Held::Shovel, Held::Packet}) {
        SCOPED_TRACE(static_cast<int>(held));
        if (player.IsRunning()) ReturnToHub();
        EnterWithSun();
        LaySunOn(MiddleOf({0, 0}));  // away from where pickups drop
        if (held != Held::Packet) SpawnZombie(kShooter, kSunCell);
        if (held == Held::Bottle || held == Held::Boost) TakePickup(held == Held::Bottle);
        if (held == Held::PlantFood) Press(Combat::PlantFoodTapped);
        if (held == Held::Shovel) Press(Combat::ReclaimTapped);
        if (held == Held::Packet) TapPacket(1);
        const std::string mode = InputMode();
        ASSERT_NE(mode, "NoSelection");

        ASSERT_TRUE(Context().Puppets->FindClosestSun({}, 100));
        const SunPuppet& sun = *Context().Puppets->FindClosestSun({}, 100);
        sun.SunAvatar().FallFromSky(MiddleOf(kSunCell) + Engine::Vector3{0, 0, -3.2f});
        player.WaitUntil("the sun over the cell", [&] { return sun.Avatar().GetPosition().y < 4; });
        const int32_t before = Context().GuiData->SunGuiData.SunCount;
        player.Hand().Press(PointOf(sun.Avatar().Object().Find("stand")->ToWorld(Engine::Vector2{0, 0.3f})));
        player.Wait(0.25);  // a slow tap
        player.Hand().Release();
        EXPECT_EQ(InputMode(), mode);
        player.Wait(1);
        EXPECT_GT(Context().GuiData->SunGuiData.SunCount, before);
        EXPECT_EQ(PlantOn(kSunCell), held == Held::Packet ? -1 : kShooter);
    }
}

TEST_F(BattleInput, APacketOnTheFortOfTheBossSaysWhyNothingIsPlanted) {
    constexpr int32_t kBattleWithFort = 1015;
    Request(kBattleWithFort);
    WaitUntilRunning();
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    TapPacket(0);
    TapCell({2, 8});
    player.Wait(0.2);
    EXPECT_EQ(player.Read("tooltip/description"), "This spot is taken.");
}

TEST_F(BattleInput, PlantsMoveAndSwapInTheWaveBreakOfALaterStage) {
    RequestPractice([](StartCombatConfig& config) { config.SetStageIndex(1); });
    WaitUntilEntered();
    ASSERT_EQ(Phase(), "WaveBreak");
    Scene().EnterUnlimitedResourcesMode();
    PlantAt(0, {0, 0});
    PlantAt(1, {1, 1});

    TapCell({0, 0});
    player.SavePicture("battle-wave-break");
    TapCell({3, 3});
    EXPECT_EQ(PlantOn({3, 3}), kShooter);
    Drag(PointOf(GridCell{3, 3}), {1, 1});
    EXPECT_EQ(PlantOn({1, 1}), kShooter);
    EXPECT_EQ(PlantOn({3, 3}), kWall);
    Drag(PointOf(GridCell{3, 3}), {3, 10});
    EXPECT_EQ(PlantOn({3, 3}), kWall);

    // A tap on a tall plant's head selects the plant, although the head covers a cell of the next row. A
    // second tap deselects the plant.
    constexpr int32_t kTall = 113;
    SpawnZombie(kTall, {2, 6});
    player.Wait(1);
    for (const char* mode : {"PlantOnBoardSelectedWithTap", "NoSelection"}) {
        player.Hand().Tap(PointOn({2, 6}, "head", 0.6f));
        EXPECT_EQ(InputMode(), mode);
        EXPECT_EQ(PlantOn({2, 6}), kTall);
    }
    Drag(PointOn({2, 6}, "head", 0.6f), {3, 6});
    EXPECT_EQ(PlantOn({3, 6}), kTall);

    player.ExpectError("died while moving it around");
    TapCell({1, 1});
    ASSERT_EQ(InputMode(), "PlantOnBoardSelectedWithTap");
    Cheat<CheatRemoveUnitMessage>(Context().Puppets->GetPlantOnCell(GridCell{1, 1})->InstanceId);
    EXPECT_EQ(InputMode(), "NoSelection");

    Player::Get<GameEventManager>().Broadcast(Combat::SelectedLoadoutItemChanged, 7);  // there is no packet 7
    EXPECT_EQ(InputMode(), "NoSelection");

    Press(Combat::StartTapped);
    EXPECT_EQ(Phase(), "RunningGame");
    Drag(PointOf(GridCell{3, 3}), {4, 4});
    EXPECT_EQ(PlantOn({3, 3}), kWall);
}

}  // namespace

}  // namespace Tallow

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"

namespace Tallow {

namespace {

namespace Combat = GameEvents::Combat;

struct BattleInput : PlayedBattleTest {
    BattleInput() { player.SetThrottle("EstablishingShots", false); }

    static const LoadoutGuiData& Packets() { return Context().GuiData->LoadoutGuiData; }
    void PlantAt(int32_t packet, GridCell cell) {
        player.WaitUntil(
            "the packet", [&] { return Packets().IsPlantable(packet); }, 60);
        Drag(PointOfPacket(packet), cell);
    }
};

TEST_F(BattleInput, PlantsByTapsAndByDragAndOnlyOnFreeCells) {
    EnterPractice();
    player.WaitUntil("the packet", [] { return Packets().IsPlantable(0); });
    TapPacket(0);
    EXPECT_EQ(Packets().SelectedLoadoutIndex, 0);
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
    Press(Combat::PlantFoodTapped);
    EXPECT_EQ(InputMode(), "NoSelection");

    Press(Combat::PlantFoodTapped);
    TapCell({1, 1});
    EXPECT_EQ(food.CalculatePlantFoodUsesAvailable(), 2);

    Press(Combat::PlantFoodTapped);
    TapPacket(0);
    EXPECT_TRUE(Packets().IsSupercharged(0));
    EXPECT_EQ(Packets().SelectedLoadoutIndex, -1);

    Press(Combat::ReclaimTapped);
    TapCell({1, 1});
    EXPECT_EQ(PlantOn({1, 1}), -1);
    EXPECT_EQ(InputMode(), "NoSelection");
}

TEST_F(BattleInput, FreeChargesGoBeforeThePlayersOwnBoosts) {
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
        player.Wait(10);
        EXPECT_EQ(charges.GetCharges(boost), left);
        EXPECT_EQ(inventory.BoostsOnHand(boost), owned);
    }
    inventory.AddBoost(boost, 1);
    player.Frame();
    EXPECT_EQ(charges.GetCharges(boost), 3);
    EXPECT_EQ(inventory.BoostsOnHand(boost), 3);
}

TEST_F(BattleInput, BoostsThatComeWhileTheBattleLoadsAreKept) {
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

TEST_F(BattleInput, PickupsAreTakenUpAndUsedByALaterTouch) {
    EnterPractice();
    PlantAt(0, {0, 0});
    CombatScenePuppets& puppets = *Context().Puppets;

    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    player.Hand().Tap(PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition()));
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    TapCell({0, 0});
    player.Frame();
    EXPECT_FALSE(puppets.FindClosestPlantFoodBoost({}, 100));

    player.Wait(10);  // until it has had its fill
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    const Engine::Vector2 tapped =
        PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition());
    player.Hand().Tap(tapped);
    Drag(tapped, {0, 0});
    player.Frame();
    EXPECT_FALSE(puppets.FindClosestPlantFoodBoost({}, 100));

    // One that fades leaves the hand.
    Cheat<CheatSpawnOnBoardPlantFoodBoostMessage>();
    player.Hand().Tap(PointOf(puppets.FindClosestPlantFoodBoost({}, 100)->Avatar().GetPosition()));
    EXPECT_EQ(InputMode(), "OnBoardPlantFoodBoostSelected");
    player.WaitUntil(
        "the bottle to fade", [&] { return !puppets.FindClosestPlantFoodBoost({}, 100); }, 60);
    player.Frame();
    EXPECT_EQ(InputMode(), "NoSelection");

    // Also with a packet in the hand.
    Cheat<CheatSpawnOnBoardInstantUsePlantBoostMessage>(120);
    TapPacket(1);
    Drag(PointOf(puppets.FindClosestInstantUsePlantBoost({}, 100)->Avatar().GetPosition()), {4, 1});
    EXPECT_NE(PlantOn({4, 1}), kWall);
    EXPECT_FALSE(puppets.FindClosestInstantUsePlantBoost({}, 100));
    EXPECT_EQ(InputMode(), "NoSelection");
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

    player.ExpectError("died while moving it around");
    TapCell({1, 1});
    ASSERT_EQ(InputMode(), "PlantOnBoardSelectedWithTap");
    Cheat<CheatRemoveUnitMessage>(Context().Puppets->GetPlantOnCell(GridCell{1, 1})->InstanceId);
    EXPECT_EQ(InputMode(), "NoSelection");

    Player::Get<GameEventManager>().Broadcast(Combat::SelectedLoadoutItemChanged, 7);  // no such packet
    EXPECT_EQ(InputMode(), "NoSelection");

    Press(Combat::StartTapped);
    EXPECT_EQ(Phase(), "RunningGame");
    Drag(PointOf(GridCell{3, 3}), {4, 4});
    EXPECT_EQ(PlantOn({3, 3}), kWall);
}

}  // namespace

}  // namespace Tallow

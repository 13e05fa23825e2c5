#include <random>

#include "app/combat/PlayedBattle_testing.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatStateController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/battle/InputMessageAggregator.h"
#include "sim/core/runtime/AllComponents.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace Tallow {

namespace {

struct WholeBattles : PlayedBattleTest {};

TEST_F(WholeBattles, APlayerWinsALevelGetsCoinsAndPlaysTheNext) {
    player.ReachHub();
    const int64_t coins = Player::Get<IPlayerInventoryDataManager>().Coins();
    player.Tap("openPreview");
    player.Tap("play");
    player.WaitUntil("the loaded battle", [] { return Player::Get<CombatStateController>().Scene(); });
    ASSERT_FALSE(IsInBattle());
    const Sim::InputMessageAggregator record(Simulation());
    WaitUntilEntered();
    player.SavePicture("battle-shots");
    player.WaitUntil("the countdown", [] { return Context().GuiData->CombatStateGuiData.IsFirstEntry; });
    player.Wait(0.5);
    player.SavePicture("battle-countdown");
    WaitUntilRunning();
    Play(40);
    player.SavePicture("battle-running");
    PlayToTheEnd();
    ASSERT_EQ(Phase(), "GameOver");
    player.SavePicture("battle-end");
    const std::string firstBattle = Context().DefinitionData.BattleProperties->BattleID();

    const auto replay = Sim::TallowSim::CreateTallowContext();
    replay->QueueMessages(record.ToMessageCollection());
    for (int32_t tick = 0; tick <= Simulation().CurrentTick(); ++tick)
        replay->RunUpdate(Sim::TallowSimTime::TickIntervalTimeSpan);
    EXPECT_EQ(replay->GetStateHash(), Simulation().GetStateHash());

    player.Wait(4);
    player.SavePicture("battle-won");
    player.Tap("collect");
    player.WaitForScreen("landing");
    EXPECT_GT(Player::Get<IPlayerInventoryDataManager>().Coins(), coins);
    EXPECT_EQ(Player::Get<TrackController>().GetCurrentLevelNumber(), 2);

    player.Tap("play");
    WaitUntilRunning();
    EXPECT_NE(Context().DefinitionData.BattleProperties->BattleID(), firstBattle);
}

TEST_F(WholeBattles, EachBattleRunsToItsEndUnderRandomTouches) {
    namespace Combat = GameEvents::Combat;
    player.ReachHub();
    std::mt19937 random(26);
    const auto anyCell = [&] {
        return GridCell{static_cast<int32_t>(random() % 5), static_cast<int32_t>(random() % 9)};
    };

    for (const auto& battle :
         Player::Get<GameDataModelProvider>().GameplayDatabase().WaveDatabase().Battles()) {
        SCOPED_TRACE(battle.Name());
        Player::Get<IPlayerLivesDataManager>().RefillLives();
        Request(battle.Id(), [](StartCombatConfig& config) {
            config.GameInitState.MutableResources()->SetCurrentPlantFood(300);
            config.GameInitState.MutableResources()->SetStartingSun(200);
        });
        WaitUntilEntered();

        Scene().EnterUnlimitedResourcesMode();  // otherwise most battles would be lost
        const auto packets =
            static_cast<uint32_t>(Context().DefinitionData.BattleProperties->Loadout().size());

        for (int turns = 0; Phase() != "GameOver"; ++turns) {
            ASSERT_LT(turns, 3000) << player.Describe();
            const uint32_t roll = random() % 40;
            player.WaitUntil(
                "the tray", [] { return !Scene().IsRunning() || Engine::Hand::CanTouch("packet0/card"); }, 2);
            if (Phase() == "PausedForLossAversion")
                Press(GameEvents::PointOfLoss::Quit);
            else if (Phase() == "StageDescription" || Phase() == "PausedForEntryInterstitial")
                Press(Combat::EntryInterstitialComplete);
            else if (Phase() == "PausedGame" || roll == 0)
                // Don't use PressBack. It waits first, and would close the end screen if the battle ended
                // meanwhile.
                player.Hand().PressKey(Engine::Key::Escape);
            else if (Phase() != "RunningGame" || roll < 14)
                TapCell(anyCell());
            else if (roll < 28)
                Drag(PointOfPacket(static_cast<int32_t>(random() % packets)), anyCell());
            else if (roll < 31)
                TapPacket(static_cast<int32_t>(random() % packets));
            else if (roll < 34)
                Drag(PointOf(anyCell()), anyCell());
            else {
                const GameEvent<Vector3>* buttons[] = {
                    &Combat::PlantFoodTapped,        &Combat::PlantFoodTapped,
                    &Combat::ReclaimTapped,          &Combat::InstantUsePlant1Tapped,
                    &Combat::InstantUsePlant2Tapped, &Combat::InstantUsePlant3Tapped};
                Press(*buttons[roll - 34]);
            }
            if (Scene().Speed() < 4) Scene().CheatSpeedUp();
            if (Scene().IsRunning())
                Scene().CoreSim().PlaceLoadoutUnit(static_cast<int32_t>(random() % packets), anyCell());
            player.Wait(Scene().IsRunning() ? Player::kFrameTime : 0.3);
        }

        // Once all deaths have been shown, each living unit has a view, and no other view is left.
        player.Wait(5);
        std::set<int32_t> alive;
        for (const Sim::GameEntity* entity : Simulation().GetEntities())
            if (entity->Has<SimObjectComponent>()) alive.insert(entity->Id());
        for (const Sim::GameEntity* entity : Simulation().GetEntities())
            if (entity->Has<UnitComponent>() && !entity->Has<InclineComponent>()) {
                EXPECT_TRUE(Context().Puppets->HasUnit(entity->Id()));
            }
        for (InstanceId id : Context().Puppets->CreateAllActivePuppetIdsList())
            EXPECT_TRUE(alive.contains(id)) << Context().Puppets->GetPuppet(id).GetPrefabId();
        ReturnToHub();
        if (player.IsOn("lmtComplete")) player.Tap("closeComplete");  // the track's last level was won
        ASSERT_EQ(player.UnexpectedErrors(), "");
    }
}

}  // namespace

}  // namespace Tallow

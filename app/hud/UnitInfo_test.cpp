#include <nlohmann/json.hpp>

#include "app/hud/Hud_testing.h"
#include "client/combat/hud/binders/SpeechBubbleModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/stats/CombatStatsProvider.h"
#include "client/combat/session/end/BattleStatsBuilder.h"
#include "client/combat/simbridge/CoreSimWrapper.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/units/traits/DamageTypeModel.h"
#include "client/meta/units/traits/ThreatVectors.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/kit/Kit_testing.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/ThreatVectorDefinition.proto.h"
#include "engine/fields/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "shared/meta/BattleStats.proto.h"
#include "shared/meta/PlantChatterConfiguration.proto.h"
#include "shared/meta/PlantTeam.proto.h"

namespace Tallow {

namespace {

using UnitInfo = HudTest;

TEST_F(UnitInfo, BrowsingDamageTypesDoesNotChangeTheUnitsOwnType) {
    player.ReachHub();
    auto own = NewModel<DamageTypeModel>();
    own->SetValue(3, "spark");
    Player::Get<IGlobalDataTransfer>().GiveData(own);
    player.Navigate("show_damage_type_info");
    EXPECT_EQ(player.Read("typeName"), "Spark");
    player.Tap("fluff");
    player.Wait(0.2);
    EXPECT_EQ(player.Read("typeName"), "Fluff");
    EXPECT_EQ(own->Id(), 3);
    player.SavePicture("hud-damage-types");

    player.Tap("closeDamageTypes");
    player.Navigate("show_damage_type_info");
    EXPECT_EQ(player.Read("typeName"), "Thorn");
}

TEST_F(UnitInfo, WarnsOfThreatsThatNoPlantCountersUntilToldNotTo) {
    player.ReachHub();
    auto& warning = Player::Get<ThreatVectorWarningController>();
    const UnitDefinition* armored[] = {Player::Get<GameDataModelProvider>().FindUnit(203)};
    const std::vector<int32_t> threats = warning.FindEndangeredThreats({}, armored);
    ASSERT_EQ(threats.size(), 1u);
    UnitDefinition counter;
    counter.MutableThreatVectorIds()->Add(Player::Get<GameDataModelProvider>()
                                              .GetThreatVectorDefinition(threats[0])
                                              ->MitigationThreatVectorIds()[0]);
    const UnitDefinition* team[] = {&counter};
    EXPECT_TRUE(warning.FindEndangeredThreats(team, armored).empty());

    int continued = 0;
    warning.TryShowWarning({}, armored, [&] { ++continued; });
    EXPECT_EQ(continued, 1) << "a new player is not warned";

    // Only players from a certain level on are warned. The game never raises the player's level, so the test
    // sets it.
    const_cast<std::optional<PlayerProgressionInfo>&>(
        Player::Get<PlayerProgressionDataManager>().PlayerProgressionInfo()) = PlayerProgressionInfo{5};
    warning.TryShowWarning({}, armored, [&] { ++continued; });
    player.WaitFor("threats");
    player.Wait(0.5);
    EXPECT_EQ(continued, 1);
    EXPECT_EQ(player.Read("threats/threatName"), "Padded");
    player.Tap("doNotWarn");
    player.Wait(0.3);
    player.SavePicture("hud-threat-warning");
    player.Tap("playAnyway");
    player.WaitUntilGone("threats");
    EXPECT_EQ(continued, 2);
    EXPECT_TRUE(Player::Get<IPlayerDataManager>().GetDeviceBool("HideThreatVectorWarningV2", false));
    warning.TryShowWarning({}, armored, [&] { ++continued; });
    EXPECT_EQ(continued, 3);
}

TEST_F(UnitInfo, StatisticsCountUsedPlantsAndKilledZombiesWhileEnabled) {
    player.ReachHub();
    auto& stats = Player::Get<CombatStatsProvider>();
    stats.Initialize([] {});
    Request(kFirstLevel);
    WaitUntilRunning();
    player.WaitUntil("the packet", [] { return Model().IsSeedPacketPlantable(0); });
    Drag(PointOfPacket(0), {2, 0});
    Model().SetPlantIsUsed(kWall);
    for (int32_t zombie : {203, kWalker, 203})
        Model().SetZombieDied(zombie);
    stats.SetEnabled(false);
    Model().SetPlantIsUsed(kShooter);

    EXPECT_EQ(stats.GetTeamBattleStats(kShooter).TotalUsed, 1);
    EXPECT_EQ(stats.GetTeamBattleStats(kWall).TotalUsed, 0);
    EXPECT_GT(stats.GetSunUsed(), 0u);
    ASSERT_EQ(stats.GetZombieStats().size(), 2u);
    EXPECT_EQ(stats.GetZombieStats()[0].TotalKilled, 2);

    const BattleStats message = BattleStatsBuilder::Build(stats, nullptr);
    EXPECT_EQ(message.NumPlantsPlanted().at(kShooter), 1);
    EXPECT_EQ(message.NumZombiesKilled().at(203), 2);
    EXPECT_EQ(message.PlantTeam().TeamMembers().at(0).PlantId(), kShooter);
    EXPECT_EQ(message.StageScore(), BattleStatsBuilder::NotAValidValue);
}

TEST_F(UnitInfo, StatisticsLeaveOutUnitsThatAreNotPlantsOfTheCollection) {
    player.ReachHub();
    auto& stats = Player::Get<CombatStatsProvider>();
    stats.Initialize([] {});
    GameInitState state;
    state.MutableBattleData()->SetBattleId("mixed");
    for (int32_t unitId : {kWalker, kFirstBoost, kShooter})
        state.MutableLoadoutData()->MutablePlantLoadout()->Add()->SetUnitId(unitId);
    Player::Get<BattleDataController>().SaveBattleState(state);
    Model().SetStageLoaded({"mixed"});
    ASSERT_EQ(stats.GetTeamStats().size(), 1u);
    EXPECT_EQ(stats.GetTeamStats()[0].UnitId, kShooter);
}

TEST_F(UnitInfo, TheMonitorLogsTheStagesPlants) {
    player.UseFullBoot();
    EnterPractice();
    Scene().CoreSim().PlacePlant(kShooter, {2, 2});
    player.Frame();
    Model().SetStageEnded();
    EXPECT_EQ(player.CountInLog("Stage started"), 1);
    EXPECT_EQ(player.CountInLog("Stage ended, plants used: 1"), 1);
}

TEST_F(UnitInfo, ASpeechBubbleShowsAfterItsDelayBesideItsSpeaker) {
    player.UseFullBoot();
    EnterPractice();
    auto* provider = Player::Get<IUIDataProvidingService>().AddDataProvider<RecordingProvider>();
    auto line = provider->AddModel(NewModel<SpeechBubbleModel>("Bubble"));
    const Engine::Template loaded(nlohmann::json::parse(R"({"children": [
        {"id": "speaker", "components": [{"type": "WorldToScreenUiTarget", "_id": "mouth"}]},
        {"id": "bubble", "size": [300, 100], "components": [{"type": "CanvasGroup"},
          {"type": "SpeechBubbleBinder", "DataKey": "Bubble", "_canvasGroup": "@bubble", "_text": "@words", "_view": "@words", "_initialDelay": 1},
          {"type": "SpeechBubbleUiController", "_id": "mouth", "_tailLeft": "@leftTail", "_tailRight": "@rightTail"}],
         "children": [{"id": "words", "base": "ui.Text"}, {"id": "leftTail"}, {"id": "rightTail"}]}]})"),
                                  "test", "test");
    loaded.Finish();
    Engine::SceneObject& shown = *Engine::Instantiate(loaded.Root(), Engine::Hand::Find("pause").Parent());
    const auto alpha = [&] { return shown.Find("bubble")->Get<Engine::CanvasGroup>()->Alpha; };

    PlantChatterMessageDefinition message;
    message.SetMessageLocKey("PLANT_CHATTER_YOU");
    line->SetMessage(&message, 0, "burrbow");
    player.Wait(0.5);
    EXPECT_EQ(alpha(), 0);
    for (float x : {-3.0f, 3.0f}) {
        shown.Find("speaker")->SetPosition({x, 0, 0});
        player.Wait(0.5);
        EXPECT_EQ(player.Sees("leftTail"), x < 0);
        EXPECT_EQ(player.Sees("rightTail"), x > 0);
    }
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(player.Read("words"), "Gardener");
    line->Hide();
    player.Wait(0.1);
    EXPECT_EQ(alpha(), 0);

    Engine::DestroyNow(shown);
    Player::Get<IUIDataProvidingService>().RemoveDataProvider<RecordingProvider>();
}

}  // namespace

}  // namespace Tallow

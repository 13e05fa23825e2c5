#include "app/hud/Hud_testing.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/hud/stats/BattleFlowTelemetryDispatcher.h"
#include "client/combat/hud/stats/BattleGenErrorReporter.h"
#include "client/combat/session/end/FtueBattleStrategy.h"
#include "client/combat/skirmish/BattleGenPoolOverrides.h"
#include "client/combat/skirmish/CrossDeviceBattleController.h"
#include "client/combat/skirmish/SkirmishInfo.h"
#include "client/combat/skirmish/SkirmishStarters.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"

namespace Tallow {

namespace {

struct SkirmishServer final : Larkhill::Object, IBattleApi {
    void StartBattle(const std::string& id, Larkhill::Callback<> completed, Larkhill::Callback<>) override {
        Answer("start " + id, completed);
    }
    void WinBattle(const BattleApiData& data, Larkhill::Callback<> completed) override {
        Answer("win " + data.BattleInstanceId, completed);
    }
    void LoseBattle(const BattleApiData& data, Larkhill::Callback<> completed) override {
        Answer("lose " + data.BattleInstanceId, completed);
    }
    void Answer(const std::string& call, Larkhill::Callback<>& completed) {
        calls += call + ", ";
        completed();
    }
    std::string calls;
};

struct OwnTeam final : TeamDataManager {
    const std::vector<int32_t>& CurrentTeam() const override { return team; }
    std::vector<int32_t> team{3, 4711};
};

struct KeptTracking final : StubbedKestrelTrackingWrapper {
    std::shared_ptr<const IKestrelError> LogEvent(const Tracking::BeaconEvent& event) override {
        records.push_back(event.Record());
        return StubbedKestrelTrackingWrapper::LogEvent(event);
    }
    std::vector<JsonNode> records;
};

struct Skirmishes : HudTest {
    Skirmishes() {
        player.Install(std::make_unique<Larkhill::TestModule>([](Larkhill::TestModule& module) {
            module.BindConcreteType<SkirmishServer>().AndShareBindingWith<IBattleApi>();
            module.BindInterfaceFromTo<ITeamDataManager, OwnTeam>();
            module.BindInterfaceFromTo<IKestrelTracking, KeptTracking>();
        }));
        skirmish.InstanceId = "s1";
    }
    static BattleDataController& Battles() { return Player::Get<BattleDataController>(); }
    const StartCombatConfig& StartStage(int32_t stage) {
        skirmish.CurrentStage = stage;
        Player::Get<PveBattleStarter>().StartStage(skirmish, [] {}, [] { FAIL(); });
        return *Battles().ActiveConfig();
    }

    SkirmishInfo skirmish;
};

TEST(SkirmishType, FirstBattlesPrecedeMiniBossesAndMiniBossesPrecedeBosses) {
    SkirmishInfo skirmish;
    const auto type = [&] { return BattleTypeUtils::GetBattleTypeFromSkirmish(skirmish); };
    EXPECT_EQ(type(), BATTLE_TYPE_INVASION_SKIRMISH);
    for (auto [flag, expected] : {std::pair{&skirmish.IsOnTheRoad, BATTLE_TYPE_ON_THE_ROAD_SKIRMISH},
                                  {&skirmish.IsWeeklyBossBattle, BATTLE_TYPE_BOSS_FIGHT},
                                  {&skirmish.IsMiniBossBattle, BATTLE_TYPE_MINI_BOSS_FIGHT}}) {
        *flag = true;
        EXPECT_EQ(type(), expected);
    }
    skirmish.BattleGenerationParameters.SetIsFtueBattle(true);
    EXPECT_EQ(type(), BATTLE_TYPE_FTUE_BOSS_FIGHT);
    skirmish.IsWeeklyBossBattle = false;
    EXPECT_EQ(type(), BATTLE_TYPE_FTUE);

    std::string classes;
    for (int value = 0; value <= 13; ++value)
        classes += BattleTypeUtils::IsTownBattle(BattleType(value))    ? 't'
                   : BattleTypeUtils::IsTowerBattle(BattleType(value)) ? 'T'
                                                                       : '-';
    EXPECT_EQ(classes, "-ttt-TttT-tTTT");
}

TEST_F(Skirmishes, OnlyALaterStageContinuesFromTheSavedStateAndItsEndIsRecorded) {
    player.UseFullBoot();
    player.SetThrottle("HerdingBonus", false);
    player.ReachHub();
    skirmish.IsWeeklyBossBattle = skirmish.IsOnTheRoad = true;
    const auto hasHerding = [](const StartCombatConfig& config) {
        return std::ranges::count(config.GameModeConfig.EnabledBonuses(), ScoreBonusTypeHerding) > 0;
    };
    const StartCombatConfig& first = StartStage(1);
    EXPECT_FALSE(hasHerding(first));
    EXPECT_EQ(first.BoardAssetInfo.BlockVisualAlias, "Fogged");
    ASSERT_EQ(first.Loadout().size(), 1);
    EXPECT_EQ(first.Loadout()[0].UnitId(), kWall);

    GameInitState won = first.GameInitState;
    won.MutableResources()->SetStartingSun(77);
    Battles().SaveBattleState(won);
    Battles().SaveGameStateWithAttemptsMadeForPve();
    const StartCombatConfig& second = StartStage(2);
    EXPECT_EQ(second.GameInitState.Resources().StartingSun(), 77);
    EXPECT_EQ(second.Loadout().size(), 1);
    EXPECT_TRUE(hasHerding(second));

    const StartCombatConfig& anew = StartStage(1);
    EXPECT_EQ(anew.GameInitState.Resources().StartingSun(), 0);
    EXPECT_THAT(anew.GameInitState.Metrics().AttemptsPerStage(), testing::ElementsAre(1));

    auto& domain = Player::Get<BattleDomainController>();
    domain.SetBattleContext(BATTLE_TYPE_FTUE, &Player::Get<FtueBattleStrategy>());
    int reported = 0;
    for (EndCombatCause cause : {EndCombatCause::Won, EndCombatCause::Quit})
        domain.ReportEndOfCombat(cause, {"s1"}, [&] { ++reported; });
    EXPECT_EQ(reported, 2);
    EXPECT_EQ(std::exchange(Player::Get<SkirmishServer>().calls, {}),
              "start s1, start s1, start s1, win s1, ");

    // A loss is recorded only for players above level 0. The game never raises the player's level, so the
    // test sets it.
    const auto& progression = Player::Get<PlayerProgressionDataManager>().PlayerProgressionInfo();
    const_cast<PlayerProgressionInfo&>(progression.value()).CurrentLevel = 1;
    domain.ReportEndOfCombat(EndCombatCause::Quit, {"s1"}, [] {});
    EXPECT_EQ(Player::Get<SkirmishServer>().calls, "lose s1, ");
}

TEST_F(Skirmishes, ABattleFromAnotherDeviceIsAbandonedOnlyWithConsent) {
    player.UseFullBoot();
    player.ReachHub();
    auto& crossDevice = Player::Get<CrossDeviceBattleController>();
    skirmish.IsInProgress = true;
    EXPECT_FALSE(crossDevice.WasStartedOnAnotherDevice(skirmish));
    skirmish.CurrentStage = 2;
    EXPECT_TRUE(crossDevice.WasStartedOnAnotherDevice(skirmish));

    std::string answers;
    for (const char* button : {"option2", "option1"}) {
        EXPECT_FALSE(Battles().EndCombatConfig);
        crossDevice.AskToAbandon(
            skirmish, [&](const std::string& id) { answers += id + " "; }, [&] { answers += "kept "; });
        EXPECT_THAT(player.Read("message"), testing::HasSubstr("where you started it"));
        player.Tap(button);
        player.WaitUntilGone(button);
    }
    ASSERT_TRUE(Battles().EndCombatConfig);
    EXPECT_EQ(Battles().EndCombatConfig->Result, EndCombatResult::Abandoned);
    EXPECT_EQ(Battles().ActiveConfig()->BattleID(), "s1");
    EXPECT_EQ(Battles().GetBattleState("s1"), nullptr);
    EXPECT_FALSE(Player::Get<InputBlockerController>().IsActive());

    Player::Get<AbandonCurrentBattleWarningController>().AskConsentToAbandonActiveBattle(
        [&] { answers += "abandoned"; }, [&] { answers += "kept"; });
    player.WaitFor("option2");
    player.PressBack();
    player.WaitUntilGone("option2");
    EXPECT_EQ(answers, "kept s1 kept");
}

TEST_F(Skirmishes, PoolsAreReplacedOnlyByUnlockedPoolsAndOnlyABadGenerationIsReported) {
    player.ReachHub();
    auto& overrides = Player::Get<BattleGenPoolOverrides>();
    BattleGenerationParameters& parameters = skirmish.BattleGenerationParameters;
    parameters.MutableZombiePoolIds()->Add(1);
    overrides.IsEnabled = true;
    overrides.IsUnlockedByPoolId = {{2, false}};
    player.ExpectError("no pools are unlocked");
    overrides.Apply(parameters);
    EXPECT_THAT(parameters.ZombiePoolIds(), testing::ElementsAre(1));
    overrides.IsUnlockedByPoolId[3] = true;
    overrides.Apply(parameters);
    EXPECT_THAT(parameters.ZombiePoolIds(), testing::ElementsAre(3));

    std::vector<JsonNode>& records = static_cast<KeptTracking&>(Player::Get<IKestrelTracking>()).records;
    records.clear();
    BattleGenerationReport report;
    Player::Get<BattleGenErrorReporter>().TryPublishReport(report);
    for (int error = 0; error < 2; ++error)
        report.MutableErrors()->Add()->SetCode(BATTLE_GENERATION_ERROR_CODE_TAGLESS_ZOMBIE);
    Player::Get<BattleGenErrorReporter>().TryPublishReport(report);
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0]["core"]["en"].Value(), "error_custom");
    EXPECT_TRUE(records[0]["battle_gen_total_time"].IsNull()) << "nobody has measured it";
    EXPECT_EQ(records[0]["battle_gen_error_count"].Value(), "2");
    EXPECT_EQ(records[0]["battle_gen_errors"].ToString(), R"(["TaglessZombie"])");
    EXPECT_EQ(records[0]["battle_gen_error_report"].Value(), "MgIYDjICGA4=");
}

TEST_F(Skirmishes, TheStepsOfABattleAreReportedOnlyForNewPlayers) {
    for (auto [level, expected] :
         {std::pair{1, "hit_fight able_to_combat end_combat_quit "}, {0, "hit_fight "}}) {
        player.SetInt("PlayerLevelToStopLoadingTelemetry", level);
        player.ReachHub();
        BeaconLog log;
        auto& flow = Player::Get<BattleFlowTelemetryDispatcher>();
        flow.LogEnterBattle();
        flow.StartFlow("mill", "1001");
        flow.LogHitFight();
        EnterPractice();
        QuitBattle();
        player.WaitForScreen("loss");

        std::string statuses;
        for (const JsonNode& step : log.Named("path"))
            if (step["type"].Value() == "path") statuses += step["status"].Value() + " ";
        EXPECT_EQ(statuses, expected);
        player.Quit();
    }
}

}  // namespace

}  // namespace Tallow

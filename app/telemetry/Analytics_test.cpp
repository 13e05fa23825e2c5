#include "app/telemetry/Analytics_testing.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/Module.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/OfferTelemetryState.proto.h"
#include "client/persistence/files/Persister.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"
#include "client/telemetry/performance/PerformanceRecorders.h"
#include "engine/platform/Screen.h"
#include "sdk/attribution/AttributionSdk.h"
#include "sdk/kestrel/identity/IdentityControl.h"
#include "server/LocalServer.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

struct Analytics : AnalyticsTest {
    void Play(bool isWon) {
        Player::Get<TrackController>().EnterCurrentLevel();
        WaitUntilRunning();
        player.Wait(2);
        isWon ? Cheat<CheatWinGameMessage>() : Cheat<CheatLoseGameMessage>();
        player.WaitForScreen(isWon ? "win" : "loss");
        player.Wait(2);
        player.PressBack();
        player.WaitForScreen("landing");
    }
};

TEST_F(Analytics, AWinAndALossAreReportedSummarizedAndTimed) {
    player.ReachHub();
    const int64_t coins = Inventory().Coins() - 20;
    Inventory().PurchaseBoost(kFirstBoost, 2, 10);
    Inventory().PurchaseBoost(kFirstBoost, 3, 10);
    Play(true);
    const int64_t reward = Inventory().Coins() - coins;
    Play(false);

    EXPECT_EQ(Story(),
              "Environment resource_change spend_virtual_currency resource_change spend_virtual_currency "
              "battle_start combat_fps battle_end resource_change earn_virtual_currency "
              "battle_start combat_fps battle_end");
    EXPECT_EQ(Events("resource_change")[2]["battle_id"].Value(), "1001");
    EXPECT_EQ(Events("resource_change")[2]["source"].Value(), "BattleReward");
    EXPECT_EQ(Events("earn_virtual_currency")[0]["value"].Value(), std::to_string(reward));
    EXPECT_EQ(Events("spend_virtual_currency")[0]["value"].Value(), "10");
    EXPECT_EQ(Events("battle_end")[1]["resolution"].Value(), "lost");
    EXPECT_NEAR(std::stod(Events("combat_fps")[0]["high"].Value()), 30, 0.01);

    const auto summaries = Files("battle_summaries");
    ASSERT_EQ(summaries.size(), 2u);
    const JsonNode win = JsonNode::Parse(summaries.begin()->second),
                   loss = JsonNode::Parse(summaries.rbegin()->second);
    EXPECT_EQ(win["StartState"]["StartingCoinBalance"].ToString(), '"' + std::to_string(coins) + '"');
    EXPECT_EQ(win["StartState"]["BoostsPurchasedPreGame"].ToString(),
              R"([{"BoostId":120,"Alias":"berryburst","Quantity":"5"}])");
    EXPECT_EQ(win["StartState"]["BattleSeed"].GetKind(), JsonNode::Kind::String);
    EXPECT_EQ(win["EndState"]["Rewards"].ToString(),
              R"([{"Coins":{"Quantity":)" + std::to_string(reward) + "}}]");
    EXPECT_EQ(win["EndState"]["Won"].ToString() + loss["EndState"]["Won"].ToString(), "truefalse");
    EXPECT_EQ(loss["BattleId"].Value(), "1002");
    EXPECT_EQ(loss["StartState"]["BoostsPurchasedPreGame"].ToString(), "[]");
    const auto uploads =
        Files("backend/storage/battle_summaries/" + AppSettingsModel::Instance().ServerEnvironment);
    ASSERT_EQ(uploads.size(), 2u);
    for (const auto& [path, bytes] : uploads)
        EXPECT_EQ(bytes, summaries.at(path.substr(std::size("2024/01/01"))));

    Engine::Screen::SetDeviceOrientation(Engine::Screen::Orientation::FaceDown);
    player.Wait(4);
    Engine::Screen::SetDeviceOrientation(std::nullopt);
    std::string reports;
    for (const auto& [name, text] : Files("Metrics"))
        reports += text;
    EXPECT_EQ(Files("Metrics").size(), 22u);
    EXPECT_THAT(reports, HasSubstr("Boot States"));
}

TEST_F(Analytics, TheSummaryDescribesWhatHappenedOnTheLawn) {
    EnterPractice();
    Scene().EnterUnlimitedResourcesMode();
    Scene().CoreSim().PlacePlant(kWall, {0, 1});
    Scene().CoreSim().PlacePlant(kShooter, {2, 3});
    Scene().CoreSim().ReclaimPlant(Context().Puppets->GetPlantOnCell(GridCell{0, 1})->InstanceId);
    SpawnZombie(kWalker, {4, 8});
    player.Wait(2);
    Cheat<CheatLoseGameMessage>();
    player.WaitUntil("the summary", [&] { return !Files("battle_summaries").empty(); });

    const JsonNode summary = JsonNode::Parse(Files("battle_summaries").begin()->second);
    const auto unitsOf = [](const JsonNode& list) {
        std::string text;
        for (const JsonNode& entry : list.Elements()) {
            const JsonNode& unit = entry["BoardUnit"].IsNull() ? entry : entry["BoardUnit"];
            text += unit["UnitId"].Value() + " in row " +
                    unit["Location"]["PositionGridCell"]["Row"].Value() + ". ";
        }
        return text;
    };
    const JsonNode& simulation = summary["SimulationSummary"];
    EXPECT_EQ(unitsOf(simulation["PlantsPlaced"]), "3 in row 0. 2 in row 2. ");
    EXPECT_EQ(unitsOf(simulation["PlantsShovelled"]), "3 in row 0. ");
    EXPECT_EQ(simulation["PlantDeaths"].ToString(), "[]");
    EXPECT_EQ(unitsOf(summary["EndState"]["PlantsOnBoard"]), "2 in row 2. ");
    EXPECT_EQ(unitsOf(summary["EndState"]["ZombiesOnBoard"]), "201 in row 4. ");
    const int milliseconds = std::stoi(simulation["DurationInMs"].Value());
    EXPECT_GE(milliseconds, 1900);
    EXPECT_EQ(Events("battle_end").at(0)["duration_seconds"].Value(), std::to_string(milliseconds / 1000));
}

TEST_F(Analytics, CoinsForContinuingBelongToTheirBattleAndAreNoLongerSpentIfItIsKilled) {
    const auto lastCoinEvent = [] { return Events("resource_change").back(); };
    for (const bool isFullBoot : {false, true}) {
        SCOPED_TRACE(isFullBoot);
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        Player::Get<TrackController>().SwitchLevel(3);
        EnterPractice();  // plays the first level again
        SpawnZombie(kWalker, {2, 0});
        player.WaitForScreen("pointOfLoss", 60);
        player.Wait(0.5);
        player.Tap("goOn");
        WaitForPhase("RunningGame", 2);
        EXPECT_EQ(lastCoinEvent()["battle_id"].Value(), Events("battle_start").back()["battle_id"].Value());
        EXPECT_EQ(lastCoinEvent()["delta"].Value(), "-100");

        for (int start = 0; start < 2; ++start) {
            player.Kill();
            player.ReachHub();
            player.Wait(0.5);
            int64_t spent = 0;
            for (const JsonNode& event : Events("spend_virtual_currency"))
                spent += std::stoll(event["value"].Value());
            EXPECT_EQ(spent, 0);
            EXPECT_EQ(lastCoinEvent()["after_qty"].Value(), std::to_string(Inventory().Coins()));
            EXPECT_EQ(lastCoinEvent()["lives_available"].Value(), "5");
        }
        player.Quit();
    }
}

TEST_F(Analytics, BoostsAndTheOfferOfLivesAreReportedWithTheBattleThatIsPlayed) {
    player.ReachHub();
    Player::Get<TrackController>().SwitchLevel(3);
    while (Player::Get<IPlayerLivesDataManager>().AvailableLives() > 1)
        Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    EnterPractice();  // plays the first level again
    Press(GameEvents::Combat::InstantUsePlant1Purchase);
    player.Tap("buyBoost");
    Cheat<CheatLoseGameMessage>();
    player.WaitForScreen("loss");
    for (const char* name : {"resource_change", "offer_available"})
        EXPECT_EQ(Events(name).at(0)["battle_id"].Value(), "1001") << name;
}

// A battle that ends at once has no sample of the frame rate.
TEST_F(Analytics, AFrameRateWithoutASampleIsNotSent) {
    using namespace Brindle;
    player.ReachHub();
    PerformanceMetricsWrapper& metrics = Player::Get<PerformanceMetricsWrapper>();
    metrics.CreateMonitor(MetricType::Fps, PerformanceMetricMonitorLabels::CombatFps, 100);
    metrics.StopMonitor(PerformanceMetricMonitorLabels::CombatFps, true);
    player.Wait(1);
    EXPECT_TRUE(Events("combat_fps").empty());
    EXPECT_EQ(player.CountInLog("out of bounds"), 0);
}

TEST_F(Analytics, SwitchingTheMetricsOffAndOnDropsRunningMonitors) {
    using namespace Brindle;
    player.ReachHub();
    PerformanceMetricsWrapper& metrics = Player::Get<PerformanceMetricsWrapper>();
    auto& throttles = Player::Get<ServerNamedValueLayer>().Throttles;
    metrics.CreateMonitor(MetricType::Fps, "dropped", 100);
    player.Wait(1);

    throttles.SetValue("PerformanceMetricsEnabled", ThrottleStatus::Disabled);
    EXPECT_EQ(metrics.CreateMonitor(MetricType::Fps, "idle", 100)->Type, MetricType::Null);
    throttles.SetValue("PerformanceMetricsEnabled", ThrottleStatus::Enabled);
    metrics.CreateMonitor(MetricType::Fps, "told", 100);
    player.Wait(1);
    EXPECT_FALSE(metrics.StopMonitor("dropped", true));
    EXPECT_TRUE(metrics.StopMonitor("told", true));
    EXPECT_EQ(Story(), "Environment told");
}

struct WithoutThrottle : Analytics, testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(WithoutThrottle, OnlyItsOutputIsMissing) {
    player.SetThrottle(GetParam().first, false);
    player.ReachHub();
    Play(false);
    const std::string missing = std::string(Events("battle_end").empty() ? "events " : "") +
                                (Events("combat_fps").empty() ? "fps " : "") +
                                (Files("battle_summaries").empty() ? "file " : "") +
                                (Files("backend/storage").empty() ? "upload " : "") +
                                (Files("attribution").empty() ? "attribution " : "");
    EXPECT_EQ(missing, GetParam().second);
}

INSTANTIATE_TEST_SUITE_P(Analytics, WithoutThrottle,
                         testing::Values(std::pair{"BackendAnalyticsEnabled", "events fps "},
                                         std::pair{"PerformanceMetricsEnabled", "fps "},
                                         std::pair{"PerformanceMetricsBackendTelemetryEnabled", "fps "},
                                         std::pair{"PersistBattleSummariesLocally", "file "},
                                         std::pair{"SendBattleSummariesToBackend", "upload "},
                                         std::pair{"AttributionSdkEnabled", "attribution "}),
                         [](const auto& info) { return info.param.first; });

TEST_F(Analytics, OnlyTheNewestSummariesAreKeptButAlwaysThatOfTheLastBattle) {
    player.ReachHub();
    const std::string folder = player.DataFolder() + "/battle_summaries/";
    std::filesystem::create_directory(folder);
    for (int i = 0; i < 300; ++i) {
        const std::string path = folder + std::to_string(i) + ".json";
        std::ofstream(path) << "other";
        std::filesystem::last_write_time(
            path, std::filesystem::file_time_type::clock::now() + std::chrono::hours(i));
    }
    Play(false);
    const auto summaries = Files("battle_summaries");
    EXPECT_EQ(summaries.size(), 200u);
    EXPECT_EQ(std::ranges::count_if(summaries, [](const auto& file) { return file.second != "other"; }), 1);
}

TEST_F(Analytics, ASummaryIsNamedByItsTimeAndIsUploadedEvenIfItCannotBeSaved) {
    player.ReachHub();
    std::ofstream(player.DataFolder() + "/battle_summaries") << "a file in the folder's place";
    player.ExpectError("Unable to write battle summary to file");
    Play(false);
    EXPECT_EQ(player.CountInLog("Unable to write battle summary to file"), 1);

    struct NewYear : Larkhill::Object, ISystemTimeProvider {
        DateTime UtcNow() const override { return DateTime::Of({2024, 1, 1}); }
    };
    struct Module : Larkhill::Module {
        void Configure() override { BindInterfaceFromTo<ISystemTimeProvider, NewYear>(); }
    };
    player.Quit();
    player.Install(std::make_unique<Module>());
    player.ReachHub();
    AppSettingsModel::Instance().ServerEnvironment = " ";
    Play(false);
    const std::string name = Player::Get<IIdentityProvider>().CurrentPersonaId() + "-133485408000000000.json";
    EXPECT_TRUE(Files("backend/storage").contains("battle_summaries/development/2024/01/01/" + name));
}

TEST_F(Analytics, TheLivesOfferIsShownOnceAndCanBeTakenAfterARestart) {
    player.ReachHub();
    PlayerFiles::Write(Player::Get<IdentityBasedPersister<OfferTelemetryStorage>>().FullPath(),
                       "\xff garbled");
    player.ExpectError("offer_telemetry_storage");
    player.Quit();
    player.ReachHub();
    SetCoins(5000);
    while (Player::Get<IPlayerLivesDataManager>().AvailableLives() > 0)
        Player::Get<IPlayerLivesDataManager>().ConsumeOneLife();
    player.Tap("lives");
    player.WaitForScreen("refillLives");
    player.Quit();
    player.ReachHub();
    player.Tap("lives");
    player.Tap("refill");
    for (const char* name : {"offer_available", "offer_shown", "offer_taken"})
        EXPECT_EQ(Events(name).size(), 1u) << name;
    EXPECT_EQ(Events("offer_taken").at(0)["item_name"].Value(), "lives refill");
}

TEST_F(Analytics, EachAttemptErrorAndRebootIsReportedWithoutSecrets) {
    player.Start();
    player.Server().Script("session/v1/init", {GameServer::Response{500}}, 2);
    player.ReachHub();
    std::string attempts;
    for (const JsonNode& request : Events("network_request"))
        if (request["http_call"].Value().find("session") != std::string::npos)
            attempts += request["response_status"].Value() + " " + request["http_code"].Value() + ", ";
    EXPECT_EQ(attempts, "Fail 500, Fail 500, Success 200, ");
    EXPECT_EQ(player.CountInLog("Failed network request data"), 2);

    player.ExpectError("only a test");
    Player::Get<IErrorRouter>().OnError(
        TallowError::Builder(ClientErrorCode::GenericKestrelError, "only a test")
            .SetIgnorableObject(DoNothingIgnorableObject::Instance));
    EXPECT_EQ(Events("game_error").at(0)["error_code"].Value(), "2000");
    player.SoftReboot();
    player.ReachHub();
    EXPECT_EQ(Events("soft_reboot").size(), 1u);

    const std::string secret = Player::Get<AttributionSdkWrapper>().ApiSecret();
    const std::string calls = Files("attribution").at("attribution.log");
    EXPECT_EQ(secret.size(), 32u);
    EXPECT_THAT(calls, Not(HasSubstr(secret)));
    EXPECT_EQ(player.CountInLog(secret), 0);
    EXPECT_THAT(calls, HasSubstr("user " + Player::Get<IIdentityProvider>().CurrentPersonaId()));
    EXPECT_THAT(calls, HasSubstr("property release_type=prod"));
}

TEST_F(Analytics, EventsFromBeforeTheAgeGateAreSentOnceItIsPassed) {
    player.UseFullBoot();
    player.SetThrottle("ByPassAgeGateCheckForBackendAnalytics", false);
    player.Start();
    player.Server().Script("nvs/v1/global", {GameServer::Response{500}}, 2);
    player.WaitForScreen("ageGate");
    EXPECT_THAT(BackendAnalyticsWrapper::Sdk().Lines(), IsEmpty());

    player.ReachHub();
    EXPECT_THAT(BackendAnalyticsWrapper::Sdk().Lines().at(0), HasSubstr("Environment"));
    std::string attempts;
    for (const JsonNode& request : Events("network_request"))
        if (request["http_call"].Value().find("nvs/v1/global") != std::string::npos)
            attempts += request["http_code"].Value() + " ";
    EXPECT_THAT(attempts, testing::StartsWith("500 500 200 "));
    EXPECT_THAT(Events("transition_time"), IsEmpty());
}

TEST_F(Analytics, TheWayToTheAgeGateIsTimedIfTheGateIsOnFromTheStart) {
    player.UseFullBoot();
    player.Start();
    player.Frame();
    // The recorder starts before the server's overrides arrive. So the test enables the age gate in the app
    // settings, and restarts the recorder.
    Player::Get<AppSettingsNamedValueLayer>().Throttles.SetValue("AgeGateEnabled", ThrottleStatus::Enabled);
    Player::Get<BootLoadTimePerformanceMetricRecorder>().Initialize({});
    player.WaitForScreen("ageGate");
    player.Skip(100);
    player.ReachHub();
    ASSERT_EQ(Events("transition_time").size(), 1u);
    const JsonNode event = Events("transition_time")[0];
    EXPECT_EQ(event["key"].Value(), "boot_to_age_gate_load_time");
    EXPECT_LT(std::stod(event["duration"].Value()), 100);
}

TEST_F(Analytics, EventsWaitUntilTheyAreAllowedAndAreThenSentOnceInOrder) {
    player.ReachHub();
    IBackendAnalyticsWrapper& analytics = Player::Get<IBackendAnalyticsWrapper>();
    analytics.SetAnalyticsEnabled(false);
    for (const char* name : {"one", "two", "three"})
        analytics.LogEvent(name);
    EXPECT_EQ(Story(), "Environment");
    analytics.SetAnalyticsEnabled(true);
    analytics.LogEvent("four", {{"not UTF-8", "\xff"}});
    EXPECT_EQ(Story(), "Environment Environment one two three four");
}

// At the start, the game knows only the device's locale, which forbids sharing usage data. The real country,
// which allows it, is known later.
TEST_F(Analytics, ADeviceWithABlockedLocaleAlsoSendsItsEnvironment) {
    player.UseFullBoot();
    player.SetLocale("uk_UA");
    Kestrel::Control::SetCountry("DE");
    player.ReachHub();
    Player::Get<IBackendAnalyticsWrapper>().LogEvent("one");
    EXPECT_THAT(Story(), testing::StartsWith("Environment "));
    EXPECT_THAT(Story(), testing::EndsWith(" one"));
}

}  // namespace
}  // namespace Tallow

/*
 * Drives a simulated player through pages, checkpoints, links, downloads and measurements, and
 * compares the telemetry that comes out. The results are read from three records: the fixture's
 * BeaconLog, the analytics lines behind Events(), and the events held by Kestrel::Control. Taking
 * from the BeaconLog empties it, so a test can discard earlier events before it looks at a single
 * action, while Events() leaves its lines in place and keeps counting them. Errors that an action
 * will log are announced with ExpectError beforehand.
 */
#include "app/telemetry/Analytics_testing.h"
#include "client/content/gameassets/DownloadObservers.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/beacon/BeaconHardwareProfileEvent.h"
#include "client/telemetry/beacon/KestrelTrackingWrapper.h"
#include "client/telemetry/beacon/SmallDispatchers.h"
#include "client/telemetry/beacon/TrackingSteps.h"
#include "client/telemetry/checkpoints/AssetDownloadTelemetry.h"
#include "client/telemetry/pageviews/PageViewTelemetry.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"
#include "engine/content/Catalog.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct Beacon : AnalyticsTest {
    BeaconLog log;

    // Sends a checkpoint event with fixed numbers. The first one, 12, has no known step name, so
    // the report calls the step "Unknown 12".
    void Broadcast(const GameEvent<ICheckpointInfo>& event) {
        Player::Get<GameEventManager>().Broadcast(event, {12, 7});
    }
};

TEST_F(Beacon, TheFullBootReportsPagesAndCheckpoints) {
    player.UseFullBoot();
    player.ReachHub();
    player.Navigate("enter_settings");
    player.Skip(75);
    // Drops the events of the boot and of entering the settings, so that the page view at index 0
    // below is the one caused by going back.
    log.Take();
    player.PressBack();
    player.Rest();
    // A page view describes the page that was left as well as the new one: fromid is "settings",
    // pgid is "home", and pgdur holds the 75 seconds skipped on the settings page.
    const JsonNode visit = log.Named("page_view").at(0);
    EXPECT_EQ(visit["fromid"].Value() + " " + visit["pgid"].Value() + " " + visit["pgdur"].Value(),
              "settings home 75");
    EXPECT_EQ(visit["core"]["custom"]["player_name"].GetKind(), JsonNode::Kind::String);

    // The same page object goes through three updates. Asking for "chat" twice in a row changes
    // nothing the second time and returns false, while "seeds" is a new page and makes "chat" its
    // fromid.
    TelemetryPageInfo page;
    EXPECT_TRUE(Player::Get<PageViewTelemetryProvider>().TryUpdatePageInfo("tab", "chat", page));
    EXPECT_FALSE(Player::Get<PageViewTelemetryProvider>().TryUpdatePageInfo("tab", "chat", page));
    EXPECT_TRUE(Player::Get<PageViewTelemetryProvider>().TryUpdatePageInfo("tab", "seeds", page));
    log.Take();
    Player::Get<GameEventManager>().Broadcast(GameEvents::PageTelemetry::LogPageVisitedEvent, page);
    EXPECT_THAT(log.Take(),
                ElementsAre(R"(page_view {"type":"tab","pgid":"seeds","fromid":"chat","pgdur":0})"));

    Broadcast(GameEvents::Application::CheckpointStarted);
    // The duration of a step drops the fraction: 90.8 seconds are reported as 90. The start event
    // has nothing to measure yet and reports 0.
    player.Skip(90.8);
    Broadcast(GameEvents::Application::CheckpointCompleted);
    // Must be read before Take() empties the log. The missing visit_id gives the event an error
    // text, but the event still stays in the log.
    EXPECT_EQ(log.Events.back().ErrorText(), "Null/empty value for key visit_id\n");
    EXPECT_THAT(log.Take(),
                ElementsAre(HasSubstr(R"("cur_step":"Unknown 12","step_duration":0)"),
                            AllOf(HasSubstr(R"("step_duration":90)"), HasSubstr(R"("status":"completed")"))));
}

// Counterpart of the full boot above: the same navigation into the settings leaves the log empty
// here.
TEST_F(Beacon, TheShippedBootReportsNoPages) {
    player.ReachHub();
    player.Navigate("enter_settings");
    EXPECT_THAT(log.Take(), IsEmpty());
}

TEST_F(Beacon, LinksAreReportedWithoutTheirSecrets) {
    player.ReachHub();
    player.ExpectError("Deeplink");
    // A link that cannot be understood is still reported, with the status "fail" and its text as
    // the content.
    Player::Get<DeeplinkHandler>().ExecuteDeeplink("nonsense", {}, DeeplinkFormat::External);
    EXPECT_THAT(log.Take(),
                ElementsAre(R"(message {"type":"in_game","service":"deeplink","status":"fail",)"
                            R"("client_state":"background","content":"nonsense","format":"deeplink"})"));
    Player::Get<DeeplinkHandler>().ExecuteDeeplink(
        "grove3://open/nav?type=eventbroadcast+id=AutoVerify+param=918273", {}, DeeplinkFormat::External);
    // The value 918273 is replaced by "hidden", while the id in front of it stays readable in the
    // report.
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr(R"(id=AutoVerify+param=hidden")")));
}

TEST_F(Beacon, ADownloadIsReportedAtItsStartAndOnceAtItsEnd) {
    player.ReachHub();
    using namespace Vantor::LocatablesAssets;
    auto request = std::make_shared<Vantor::LocatablesAssets::AssetRequest>();
    // One location with one bundle of size 10 is what the start event counts as "size":10 and
    // "asset_count":1. The bundle is not cached, hence "cached_asset_count":0.
    request->AssetsToRequest = {std::make_shared<Engine::Content::Location>()};
    request->AssetsToRequest[0]->bundles = {
        std::make_shared<Engine::Content::Bundle>("absent", 10, std::string(64, 'a'))};
    ActiveAssetRequest download(request, AssetRequestType::Download, ResourcePriority::VeryHigh, nullptr);
    const auto observer = Player::Get<IAssetRequestTelemetry>().MakeObserver();
    observer->NotifyAssetRequestCreated(download);
    player.Skip(2.5);
    observer->NotifyAssetRequestCompleted(download);
    // The repeated completion must not add a third event; ElementsAre below accepts exactly two.
    observer->NotifyAssetRequestCompleted(download);
    // The shared item_id ties the end of a download to its start. It is compared first, because
    // Take() below empties the log.
    EXPECT_EQ(log.Named("download").at(0)["item_id"].Value(), log.Named("download").at(1)["item_id"].Value());
    // The 2.5 seconds between the two calls are reported as a whole number, 3, unlike the
    // checkpoint duration, which is cut off.
    EXPECT_THAT(
        log.Take(),
        ElementsAre(
            HasSubstr(R"("blocking_background","item_platform":"Android","status":"start","size":10,)"
                      R"("asset_count":1,"cached_asset_count":0,"location":"Checkpoint Data Not Loaded"})"),
            HasSubstr(R"("dur":3})")));
}

TEST_F(Beacon, OnlyBundlesThatHaveComeFromARemoteServerAreTimed) {
    player.ReachHub();
    IBundleTransferObserver& transfers = Player::Get<IBundleTransferObserver>();
    // One address passes and two are left out for different reasons: "lost" comes from the same
    // server as "town" but fails, and the last one succeeds but does not count as remote.
    for (auto [address, hasSucceeded] :
         {std::pair{"https://cdn/a/town", true}, {"https://cdn/a/lost", false}, {"http://here/b", true}}) {
        transfers.OnTransferStarted(address);
        transfers.OnTransferEnded(address, hasSucceeded);
    }
    // Stops the test here if there is no event, since the next line reads index 0. The bundle's
    // name is the last part of its address, "town".
    ASSERT_EQ(Events("engine_web_request").size(), 1u);
    EXPECT_EQ(Events("engine_web_request")[0]["bundle"].Value(), "town");
}

TEST_F(Beacon, TheHardwareIsDescribedAsFarAsItIsKnown) {
    player.ReachHub();
    const Tracking::BeaconHardwareProfileEvent hardware;
    EXPECT_EQ(hardware.getCpuAttribute("core_cnt").GetKind(), JsonNode::Kind::Number);
    EXPECT_EQ(hardware.getSystemAttribute("os").Value(), "Linux");
    // An unknown attribute is a null node, not an empty string or a zero.
    EXPECT_TRUE(hardware.getGpuAttribute("name").IsNull());
}

TEST_F(Beacon, OnlyUnequalEventCountsInTheServicesAnswerAreAnError) {
    player.ReachHub();
    player.ExpectError("BEACON Validation Failure");
    const auto listener = Larkhill::New<KestrelBeaconTelemetryValidationListener>();
    listener->OnBeaconResponse("notice", {{"totalEventsParsed", "10"}, {"totalValidEvents", "10"}}, nullptr);
    // Without totalValidEvents there is nothing to compare with, so this answer counts as no
    // error, just like the equal counts 10 and 10 before it.
    listener->OnBeaconResponse("notice", {{"totalEventsParsed", "10"}}, nullptr);
    EXPECT_THAT(Events("game_error"), IsEmpty());
    listener->OnBeaconResponse("notice", {{"totalEventsParsed", "10"}, {"totalValidEvents", "9"}}, nullptr);
    EXPECT_EQ(Events("game_error").size(), 1u);
}

// Counts the beacon events that are passed on to the automation system, and inherits the rest from
// the null system.
struct ListeningHarness : NullAutomationSystem {
    void LogBeaconEvent(const std::string&, const Tracking::BeaconEvent&) override { ++events; }
    int events = 0;
};

TEST_F(Beacon, TheRealTrackingSendsOnlyValidEvents) {
    struct HarnessModule : Larkhill::Module {
        // Sharing the binding lets the test fetch the harness by its own type and get the same
        // object that the tracking knows as IAutomationSystem. Otherwise the test would read the
        // counter of another instance.
        void Configure() override {
            BindInterfaceFromTo<IAutomationSystem, ListeningHarness>()
                .AndShareBindingWith<ListeningHarness>();
        }
    };
    player.Install(std::make_unique<HarnessModule>());
    player.ReachHub();
    const auto tracking = Larkhill::New<KestrelTrackingWrapper>();
    tracking->SetEnabled(true);
    tracking->SetContextAttribute("lev", "3");
    // An empty setting name makes the event invalid. The error comes back to the caller, and the
    // event is absent from the tracked events at the end.
    EXPECT_EQ(tracking->LogEvent(Tracking::BeaconSettingsEvent("", "on"))->GetCode(),
              KestrelErrorCode::INVALID_ARGUMENT);
    Player::Get<ListeningHarness>().TelemetryCollectionEnabled = true;
    // A null error means success. The collection flag was set just before, so the harness counts
    // this event.
    EXPECT_TRUE(tracking->LogEvent(Tracking::BeaconSettingsEvent("music", "on"))->IsNull());
    EXPECT_EQ(Player::Get<ListeningHarness>().events, 1);
    player.Frame();
    // One element proves that the rejected event was not sent. The context attribute "lev", set
    // once on the wrapper, has been added to the event.
    EXPECT_THAT(Kestrel::Control::TrackedEvents(), ElementsAre(AllOf(HasSubstr("music"), HasSubstr("lev"))));
}

TEST_F(Beacon, MeasurementsGoIntoTheFileAlsoWhenTheyAreTooLongOrTooShortToBeSent) {
    using namespace Brindle;
    player.SetInt("PerformanceMetricsDurationClamp", 100);
    player.ReachHub();
    PerformanceMetricsWrapper& metrics = Player::Get<PerformanceMetricsWrapper>();
    AppSettingsModel::Instance().EnableFilePerformanceMetricsProvider = true;
    // The boot has already initialized the wrapper. Cleaning up returns it to the state in which
    // CreateMonitor logs an error and gives nullptr, and Initialize makes it usable again.
    metrics.CleanUp();
    player.ExpectError("Tried to access before initialized");
    EXPECT_EQ(metrics.CreateMonitor(MetricType::Fps, "early", 1), nullptr);
    metrics.Initialize({});

    // The two durations lie on either side of the clamp of 100: 99 seconds are sent, 101 are not.
    // A name can have one running monitor at a time, so the second creation gives nullptr and the
    // second stop gives false, yet the name is free again for the next round.
    for (double seconds : {99, 101}) {
        EXPECT_NE(metrics.CreateMonitor(MetricType::TimeOnly, "stretch", 0), nullptr);
        EXPECT_EQ(metrics.CreateMonitor(MetricType::TimeOnly, "stretch", 0), nullptr);
        player.Skip(seconds);
        EXPECT_TRUE(metrics.StopMonitor("stretch", true, {{"key", "value"}}));
        EXPECT_FALSE(metrics.StopMonitor("stretch", true));
    }
    metrics.CreateMonitor(MetricType::Fps, "moment", 1);
    metrics.StopMonitor("moment", true);  // stops the monitor before its first sample
    ASSERT_EQ(Events("stretch").size(), 1u);
    EXPECT_EQ(Events("stretch")[0].Members().size(), 4u);
    EXPECT_EQ(player.CountInLog("out of bounds"), 1);
    EXPECT_TRUE(Events("moment").empty());
    // The file must hold the two measurements that were not sent: the stretch of 101 seconds and,
    // after it, the moment without samples.
    EXPECT_THAT(
        Files("").at("perf_metrics.csv"),
        testing::ContainsRegex("Std Dev\n.*[0-9:.]{12},[0-9:.]{12},101[0-9.]*,TimeOnly,stretch,0,0,0,0\n"
                               ".*,Fps,moment,.*,0,0\n"));
}

}  // namespace
}  // namespace Tallow

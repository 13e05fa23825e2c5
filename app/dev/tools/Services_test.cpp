#include "app/dev/DevPlayer_testing.h"
#include "client/diagnostics/crash/CrashReportErrorReporter.h"
#include "client/diagnostics/crash/CrashReportWrapper.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/meta/store/api/StoreApi.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "engine/audio/Recording_testing.h"
#include "engine/platform/Window.h"
#include "sdk/attribution/AttributionSdk.h"
#include "sdk/backend/analytics/Analytics.h"
#include "sdk/backend/crash/CrashReporter.h"
#include "sdk/kestrel/NotificationControl.h"
#include "server/LocalServer.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace MenuPaths = TallowDebugMenuPaths;
using testing::HasSubstr;

struct ServiceTools : DevPlayerTest {};

TEST_F(ServiceTools, ShowTheStateOfTheRunningClient) {
    player.ReachHub();
    const std::string version = player.Get<IConfigModel>().Version().value();
    EXPECT_THAT(player.Page("Versions"),
                HasSubstr("<color=\"#00FFFF\">NVS Hash</color>:\n" + version + '\n'));
    EXPECT_THAT(player.Page("Versions"),
                HasSubstr(player.Page(GroveNovaDebugMenuPaths::GameData::DisplayGameDataVersion)));
    player.Run(MenuPaths::Config::ForceExpireConfig);
    EXPECT_EQ(player.Page(MenuPaths::Config::Diagnostics), "CachedVersion: 123456789\n");
    player.Run(MenuPaths::Config::Retry);
    player.WaitUntil("the overrides", [&] { return player.Get<IConfigModel>().Version() == version; });

    EXPECT_EQ(player.Page(MenuPaths::Metrics::FpsInfo), "FPS:\n0.0/");
    EXPECT_EQ(player.Page(MenuPaths::UI::InputBlockerState), "");
    EXPECT_EQ(player.Page(MenuPaths::Attribution::ApiSecret), "<hidden>");
    player.Run(MenuPaths::PerformanceMetrics::DebugFpsOn);
    EXPECT_THAT(player.Page(MenuPaths::PerformanceMetrics::ShowActiveMonitors), HasSubstr("debug_fps"));
    player.Run(MenuPaths::PerformanceMetrics::DebugFpsOff);
    EXPECT_THAT(player.Page(MenuPaths::PerformanceMetrics::ShowActiveMonitors), Not(HasSubstr("debug_fps")));
    EXPECT_TRUE(player.Paths(MenuPaths::Notifications::NotificationsBasePath).empty());
    player.Run(MenuPaths::Metrics::SetTargetFps, 45);
    EXPECT_EQ(Engine::Window::TargetFrameRate, 45);
}

TEST_F(ServiceTools, KeepTheirChoicesAfterARestart) {
    player.ReachHub();
    player.Run(
        MenuPaths::NamedValues::DebugOverrideThrottles + "/ByPassAgeGateCheckForBackendAnalytics/Update",
        false);
    player.Get<IBackendAnalyticsWrapper>().SetAnalyticsEnabled(false);
    player.SoftReboot();
    player.ReachHub();
    EXPECT_EQ(player.Page(MenuPaths::BackendAnalytics::Info), "Is Allowed to Send: False\n");
    player.Run(MenuPaths::BackendAnalytics::OverrideReporting);
    player.Run(GroveNovaDebugMenuPaths::CrashReport::OverrideReporting);
    player.Run(MenuPaths::ABTestExperiment::Override, "B");
    player.Run(MenuPaths::Logging::SetLoggingLevel, "Warn");
    player.Get<IBackendAnalyticsWrapper>().SetAnalyticsEnabled(false);
    player.Quit();
    player.ReachHub();
    EXPECT_EQ(player.Page(MenuPaths::BackendAnalytics::Info), "Is Allowed to Send: True\n");
    EXPECT_TRUE(player.Get<ICrashReportErrorReporter>().ForceEnableCrashReportReporting);
    player.Run(MenuPaths::BackendAnalytics::LogTestEvent);
    EXPECT_THAT(BackendAnalyticsWrapper::Sdk().Lines(), testing::Contains(HasSubstr("tallow_test_event")));
    player.Run(MenuPaths::Attribution::SendTestEvent);
    EXPECT_THAT(AttributionSdkWrapper::Sdk().Lines(), testing::Contains(HasSubstr("test_nested_value")));
    EXPECT_THAT(player.Page(MenuPaths::ABTestExperiment::Status),
                testing::StartsWith("[Active] Using \"B\""));
    player.Run(MenuPaths::ABTestExperiment::Clear);
    EXPECT_THAT(player.Page(MenuPaths::ABTestExperiment::Status), testing::StartsWith("[Inactive]"));
    player.Choose(MenuPaths::Logging::SetLoggingLevel);
    EXPECT_EQ(player.ReadEntry(MenuPaths::Logging::SetLoggingLevel, "Warn"), "Warn *");
}

TEST_F(ServiceTools, TheStreamingTestIsHeard) {
    Engine::Audio::RecordingDevice speakers;
    player.ReachHub();
    player.Run(MenuPaths::Audio::DownloadAndPlayStreamingAudio);
    player.Wait(0.5);
    EXPECT_THAT(speakers.events, testing::Contains("music_streaming_test"));
    player.Quit();
}

TEST_F(ServiceTools, TheFullBootsServicesCanBeTried) {
    player.UseFullBoot();
    player.ReachHub();
    EXPECT_THAT(player.Page(MenuPaths::Keystone::CurrentPersona),
                testing::EndsWith("\nAccess Token: <hidden>"));
    for (auto [id, isValid] : {std::pair{"7001", "True"}, {"4", "False"}}) {
        player.Run(MenuPaths::PublicPlayerProfile::GetPublicProfile, id);
        player.Wait(1);
        EXPECT_THAT(player.Page(MenuPaths::PublicPlayerProfile::PublicProfile),
                    testing::StartsWith(std::string("PlayerId: ") + id + "\nIsValidPlayer: " + isValid));
    }
    // The player has accepted the user agreement, so crash reports are sent.
    player.Run(GroveNovaDebugMenuPaths::CrashReport::ForceNonFatal);
    EXPECT_THAT(CrashReportWrapper::Sdk().Reports(), testing::ElementsAre(HasSubstr("UnhandledException")));
    player.Run(MenuPaths::ToSReporting::AddClubNameWarning);
    player.WaitUntil("the warning",
                     [&] { return player.Server().Requests("cheat/registration").size() == 1; });

    player.Run(MenuPaths::Notifications::EnableNotifcations);
    player.Run(MenuPaths::Notifications::Schedule30);
    player.Run(MenuPaths::Notifications::Schedule60);
    player.Skip(40);
    Engine::Input::Post({Engine::InputEvent::Kind::Paused});
    player.Frame();
    EXPECT_EQ(std::ranges::count(Kestrel::Control::ScheduledNotifications(), "Debug Notification",
                                 &Kestrel::Control::LocalNotification::title),
              1);
    Engine::Input::Post({Engine::InputEvent::Kind::Resumed});
    player.Frame();
}

TEST_F(ServiceTools, AForcedStoreErrorWaitsForThePurchase) {
    player.UseFullBoot();
    player.ReachHub();
    player.Run(MenuPaths::Store::ForceApiErrorOnPurchaseOfferCall);
    player.Run(MenuPaths::GameService::TestApi);
    player.WaitUntil("the other call", [&] { return player.Server().Requests("test").size() == 1; });

    player.ExpectError("ServerApi[");
    std::optional<TallowError> outcome;
    player.Get<StoreApi>().PurchaseOffer("gift_acorns", {}, {},
                                         [&](const auto&, const TallowError& error) { outcome = error; });
    player.WaitUntil("the refusal", [&] { return outcome.has_value(); });
    EXPECT_EQ(TallowErrorUtility::GetErrorCodeString(*outcome), "OfferExpired");
    EXPECT_TRUE(player.Server().Requests("store/v2/purchaseOffer").empty());
}

}  // namespace Tallow

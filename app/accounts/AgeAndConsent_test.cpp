#include "app/accounts/Accounts_testing.h"
#include "client/boot/compliance/agegate/COPPAComplianceDataProvider.h"
#include "client/boot/compliance/BootModel.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/beacon/Beacon_testing.h"
#include "client/ui/core/IUIDataProvidingService.h"
#include "engine/audio/Recording_testing.h"
#include "engine/controls/Button.h"
#include "engine/controls/Selectable.h"
#include "engine/core/SceneObject.h"
#include "sdk/attribution/AttributionSdk.h"

namespace Tallow {
namespace {

using testing::HasSubstr;

struct AgeAndConsent : AccountsTest {};

TEST_F(AgeAndConsent, ATeenagerPassesTheGateAndThePromptOnce) {
    const BeaconLog beacons;
    StartUntilAgeGate();
    player.Tap("confirmAge");  // the button does nothing at age 0
    player.Wait(0.5);
    player.SavePicture("accounts-age-0");
    ASSERT_TRUE(player.IsOn("ageGate"));
    player.Drag("ageSlider", {900, 0});
    player.Tap("older");
    EXPECT_EQ(player.Read("age"), "60+");
    player.Wait(0.5);
    player.SavePicture("accounts-age-60");

    player.PassAgeGate(15);
    player.WaitForScreen("consent");
    player.SavePicture("accounts-consent");
    player.Tap("partnerAds");
    player.Tap("acceptConsent");
    player.ReachHub();
    EXPECT_FALSE(player.Get<GDPRDataManager>().IsEnabled(GDPRKey::ThirdPartyOptOut)) << "the switch was on";
    EXPECT_EQ(player.Get<IAgeCompliance>().GetAge(), 15);
    EXPECT_TRUE(player.Get<BootModel>().DidShowAgeGate());
    EXPECT_THAT(player.Server().Requests("session/v1/init").back().Header("underage"),
                testing::StrCaseEq("false"));
    EXPECT_EQ(beacons.Named("path").size(), 2u);

    player.Kill();
    player.Start();
    player.WaitForScreen("home");
    EXPECT_FALSE(player.Get<BootModel>().DidShowAgeGate());
}

TEST_F(AgeAndConsent, TheGateOpensInSilenceAndSoundsWhenTheAgeReachesAnotherTier) {
    Engine::Audio::RecordingDevice speakers;
    StartUntilAgeGate();
    player.Wait(1);
    EXPECT_THAT(speakers.events, testing::Not(testing::Contains("ui_age_tier_1")));
    player.Tap("ageSlider");  // sets the age in the middle of the slider
    player.Wait(0.5);
    EXPECT_THAT(speakers.events, testing::Contains("ui_age_tier_3"));
    player.Quit();  // must quit before `speakers` is destroyed
}

TEST_F(AgeAndConsent, TheAgeCannotBeChangedAfterItWasConfirmed) {
    StartUntilAgeGate();
    player.Tap("ageSlider");
    const std::string confirmed = player.Read("age");
    Kestrel::Control::HoldReplies(true);
    player.Tap("confirmAge");
    player.Wait(0.5);
    player.Hand().Drag("ageSlider", {300, 0});
    player.Wait(0.2);
    EXPECT_EQ(player.Read("age"), confirmed);
    player.SavePicture("accounts-age-confirmed");
    Kestrel::Control::HoldReplies(false);
    player.WaitUntilGone("ageSlider");
    EXPECT_EQ(std::to_string(player.Get<IAgeCompliance>().GetAge()), confirmed);
}

TEST_F(AgeAndConsent, TheAgeIsTheSameInEveryTimeZone) {
    player.UseFullBoot(false);
    player.ReachHub();
    auto& service = player.Get<IAgeCompliance>();
    for (const char* name : {"EAST-12", "WEST12"}) {
        const TimeZone zone(name);
        for (const int age : {0, 1, 12}) {
            service.SetBirthday(age);
            EXPECT_EQ(service.GetAge(), age) << name;
        }
    }
}

TEST_F(AgeAndConsent, AChildWhoIsNotLetInCanOnlyQuit) {
    player.ExpectError("underAgeEnabled");
    player.SetThrottle("AllowUnderageEnabled", false);
    player.SetLocale("es_ES");
    StartUntilAgeGate();
    EXPECT_EQ(player.Read("confirmAge"), "Continuar");
    player.Tap("ageSlider");
    player.Wait(0.5);
    player.SavePicture("accounts-age-spanish");
    player.PassAgeGate(12);
    player.WaitFor("SystemPopupLayer/option1");
    player.SavePicture("accounts-denied");
    EXPECT_THAT(player.Server().Requests("session/v1/init"), testing::IsEmpty());
    player.Tap("SystemPopupLayer/option1");
    player.Wait(1);
    EXPECT_FALSE(player.IsRunning());
}

TEST_F(AgeAndConsent, TheGateWaitsForTheSdksServersAndForTheNetwork) {
    player.ExpectError("Corvane Environment not ready");
    std::optional<ReplacedEntry> away;
    away.emplace(sdk.CorvaneEnvironment_isDataAvailable, []() -> KestrelFlag8 { return false; });
    player.Start();
    player.Tap("button1");
    player.Wait(1);
    away.reset();
    Kestrel::Control::PostNotice("kestrel.environment.notification.startup_requests_finished");
    player.WaitForScreen("ageGate", 3);  // without the notice, the gate would open much later

    player.Tap("ageSlider");
    Kestrel::Control::SetNetwork(1, false);
    const auto isEnabled = [] {
        return Engine::Hand::Find("confirmAge").Get<Engine::Button>()->IsInteractable();
    };
    player.WaitUntil("the button to be disabled", [&] { return !isEnabled(); });
    Kestrel::Control::SetNetwork(3, true);
    player.WaitUntil("the button to be enabled", isEnabled);
    player.PassAgeGate();
}

TEST_F(AgeAndConsent, ARefusalIsKeptAndReachesTheServerAndTheSdks) {
    player.UseFullBoot(false);
    const auto told = [&](const std::string& header) {
        return player.Server().Requests("session/v1/init").back().Header("gdpr-" + header);
    };
    player.ReachHub();
    OpenSettings("openPrivacy");
    player.WaitFor("usageSharing");
    EXPECT_FALSE(player.Sees("openAccounts"));
    player.Wait(1);
    for (const std::string name : {"usageSharing", "ownAds", "partnerAds"}) {
        EXPECT_TRUE(player.Sees(name + "/_on")) << name;
        player.Hand().Tap(Engine::Hand::PointOf(name));  // the first tap after a pause must work
        player.Wait(0.1);
        EXPECT_TRUE(player.Sees(name + "/_off")) << name;
    }
    player.SavePicture("accounts-privacy-refused");
    EXPECT_THAT(AttributionSdkWrapper::Sdk().Lines().back(), HasSubstr("stop"));

    for (const bool isKilled : {false, true}) {
        const size_t events = BackendAnalyticsWrapper::Sdk().Lines().size();
        if (isKilled) player.Kill();
        isKilled ? player.Start() : player.SoftReboot();
        player.ReachHub();
        EXPECT_EQ(BackendAnalyticsWrapper::Sdk().Lines().size(), events);
        EXPECT_EQ(told("usage-sharing") + told("first-party-opt-out") + told("third-party-opt-out"),
                  "falsetruetrue");
    }
    OpenSettings("openPrivacy");
    player.Tap("ownAds");
    player.Wait(0.3);
    EXPECT_TRUE(player.Sees("ownAds/_on"));
    EXPECT_TRUE(player.Sees("partnerAds/_off"));
    player.SoftReboot();
    player.ReachHub();
    EXPECT_EQ(told("first-party-opt-out") + told("third-party-opt-out"), "falsetrue");
}

TEST_F(AgeAndConsent, AnAdultWhoOnlyContinuesAtThePromptGivesNoConsentAndAChildIsNeverAsked) {
    player.SetLocale("es_ES");
    StartUntilAgeGate();
    player.PassAgeGate(30);
    player.WaitForScreen("consent");
    EXPECT_TRUE(player.Sees("partnerAds/_off"));
    player.Tap("acceptConsent");
    player.ReachHub();
    const auto& flags = player.Get<GDPRDataManager>();
    EXPECT_TRUE(flags.IsEnabled(GDPRKey::ThirdPartyOptOut));
    EXPECT_FALSE(flags.IsEnabled(GDPRKey::VantorOptOut));

    ChangeAge(9);
    EXPECT_TRUE(flags.IsEnabled(GDPRKey::VantorOptOut));
    OpenSettings("openPrivacy");
    player.WaitFor("ownAds/_off");
    EXPECT_FALSE(Engine::Hand::Find("ownAds").Get<Engine::Selectable>()->IsInteractable());
    player.SavePicture("accounts-privacy-child");

    player.Kill();
    player.Start();
    player.WaitForScreen("home");
    EXPECT_EQ(player.Get<IAgeCompliance>().GetStatus(), AgeComplianceStatus::UnderAge);
    ChangeAge(30);
    EXPECT_TRUE(player.Get<GDPRDataManager>().IsEnabled(GDPRKey::VantorOptOut)) << "nobody has agreed since";
}

TEST_F(AgeAndConsent, AChildIsToldWhyNoAccountCanBeLinked) {
    StartUntilAgeGate();
    player.PassAgeGate(9);
    player.ReachHub();
    OpenSettings("openAccounts");
    player.WaitFor("email");
    player.Wait(0.5);
    player.SavePicture("accounts-child");
    EXPECT_FALSE(Engine::Hand::Find("email").Get<Engine::Selectable>()->IsInteractable());
    EXPECT_TRUE(player.Sees("noAccountsWhy") && !player.Sees("accountsHint"));
    ChangeAge(30);
    EXPECT_TRUE(!player.Sees("noAccountsWhy") && player.Sees("accountsHint"));
}

struct OpenSwitches : AgeAndConsent, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(, OpenSwitches, testing::Bool(),
                         [](const auto& boot) { return boot.param ? "FullBoot" : "ShippedBoot"; });

TEST_P(OpenSwitches, FollowALaterChangeOfAgeOrCountry) {
    player.UseFullBoot(GetParam());
    player.ReachHub();
    OpenSettings("openPrivacy");
    player.WaitFor("ownAds/_on");
    ChangeAge(9);
    EXPECT_TRUE(player.Sees("ownAds/_off") && player.Sees("partnerAds/_off"));
    EXPECT_TRUE(player.Sees("usageSharing/_on"));
    EXPECT_TRUE(player.Sees("noAdsWhy") && !player.Sees("noUsageWhy"));

    Kestrel::Control::SetCountry("UA");  // a country in which usage data must not be shared
    player.Get<IAgeCompliance>().RequestRequirements({});
    player.WaitFor("usageSharing/_off");
    EXPECT_TRUE(player.Sees("noUsageWhy"));
    EXPECT_FALSE(Engine::Hand::Find("usageSharing").Get<Engine::Selectable>()->IsInteractable());
    EXPECT_THAT(AttributionSdkWrapper::Sdk().Lines().back(), HasSubstr("stop"));
}

TEST_F(AgeAndConsent, ScreensOfTheShippedBootFollowTheAge) {
    player.UseFullBoot(false);
    player.ReachHub();
    BeaconLog beacons;
    player.Get<GDPRDataManager>().TrackTelemetryOnStateChange(GDPRKey::ThirdPartyOptOut, true);
    player.Get<GDPRDataManager>().TrackTelemetryOnStateChange(GDPRKey::VantorOptOut, false);
    EXPECT_THAT(beacons.Take(),
                testing::ElementsAre(HasSubstr(R"("type":"opt_in_third_party_ads","status":"off")")));

    auto& providers = player.Get<IUIDataProvidingService>();
    const BoolModel& isOfAge =
        *providers.AddDataProvider(DataProviderType::Of<COPPAComplianceDataProvider>())
             ->TryGetModel<BoolModel>("IsOfAge");
    EXPECT_TRUE(isOfAge.AsBool());
    ChangeAge(9);
    EXPECT_FALSE(isOfAge.AsBool());
}

}  // namespace
}  // namespace Tallow

#include "app/boot/Boot_testing.h"
#include "client/boot/compliance/GDPRDataManager.h"
#include "sdk/kestrel/Control.h"

namespace Tallow {
namespace {

struct Consent : BootTest {
    IAgeCompliance& Age() { return player.Get<IAgeCompliance>(); }
    GDPRDataManager& Flags() { return player.Get<GDPRDataManager>(); }
    std::string SessionHeader(const std::string& name) {
        return player.Server().Requests("session/v1/init").back().Header(name);
    }
};

TEST_F(Consent, TheShippedBootKnowsNoAgeAndSharesNothingFromABlockedCountry) {
    player.SetLocale("ru_UA");
    player.ReachHub();
    EXPECT_TRUE(Age().IsOfAge());
    EXPECT_FALSE(Age().HasPassedAgeGate());
    EXPECT_EQ(Age().GetAge(), 0);
    EXPECT_THAT(SessionHeader("underage"), testing::StrCaseEq("true"));
    EXPECT_THAT(SessionHeader("gdpr-usage-sharing"), testing::StrCaseEq("false"));
}

TEST_F(Consent, CountryAndAgeDecideWhetherThePromptIsShownOnce) {
    player.SetThrottle("AgeGateEnabled", true);
    player.ReachHub();
    const std::tuple<const char*, int, bool> kCases[] = {
        {"en_US", 12, false}, {"en_US", 13, true}, {"en_US", 15, true}, {"en_US", 16, false},
        {"es_MX", 14, false}, {"es_ES", 8, false}, {"es_ES", 40, true}};
    for (const auto& [locale, years, isDue] : kCases) {
        player.SetLocale(locale);
        ChangeAge(years);
        EXPECT_EQ(Age().GetAge(), years);
        EXPECT_EQ(Flags().ShouldShowThirdPartyGDPRPrompt(), isDue) << locale << " " << years;
    }
    Flags().MarkThirdPartyGDPRPromptAsShown();
    EXPECT_FALSE(Flags().ShouldShowThirdPartyGDPRPrompt());
}

TEST_F(Consent, AnAgeCheckThatFailsCanBeRetried) {
    player.ExpectError("AgeVerificationFailed");
    player.ReachHub();
    Kestrel::Control::FailNext("AgeCompliance_checkAgeComplianceWithBirthdate", 1);
    Age().SetBirthday(9);
    player.WaitFor("button1");
    EXPECT_FALSE(Age().HasPassedAgeGate());
    player.Tap("button1");
    player.WaitUntil("the answer", [this] { return Age().HasPassedAgeGate(); });
    EXPECT_EQ(Age().GetStatus(), AgeComplianceStatus::UnderAge);
}

}  // namespace
}  // namespace Tallow

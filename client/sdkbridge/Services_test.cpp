#include <fstream>

#include "client/foundation/util/EnumUtil.h"
#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/environment/KestrelBridge_Base.h"
#include "client/sdkbridge/environment/KestrelBridge_Network.h"
#include "client/sdkbridge/environment/KestrelEnvironmentWrappers.h"
#include "client/sdkbridge/identity/KestrelBridge_AgeCompliance.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/sdkbridge/log/KestrelLog.h"
#include "client/sdkbridge/notifications/KestrelBridge_NotificationCenter.h"

namespace Tallow {
namespace {

namespace Age = KestrelBridge_AgeCompliance;
namespace Notices = KestrelBridge_NotificationCenter;
namespace Control = Kestrel::Control;
using testing::ElementsAre;
using enum KestrelBridge_Log_Level;

class SdkServices : public BridgeTest {
  protected:
    SdkServices() { Restart(); }

    void Restart() {
        Start([](Larkhill::TestModule& module) {
            module.BindConcreteType<KestrelTagsCache>();
            module.BindConcreteType<KestrelLogLevelChecker>();
            module.BindInterfaceFromTo<IKestrelLog, KestrelLogWrapper>();
        });
    }

    NotificationListenerHandle Listen(const std::string& name) {
        // The inner `name` hides the outer one: what is heard is the name of the notice that
        // arrived, not the one given to Listen. This matters when one listener is registered under
        // two names.
        const auto listener = std::make_shared<KestrelBridge_NotificationListener>(
            [this](const std::string& name, const KestrelDictionary& data,
                   const NotificationListenerHandle& self) {
                heard.push_back(name + Notices::UserDataToString(data));
                // Unregisters through the handle that the bridge passes in. If the lambda captured
                // its own listener instead, the two would keep each other alive.
                if (data.contains("last")) Notices::UnregisterListener(self);
            });
        // The registration owns the listener too, so a caller may drop the returned handle and
        // still be notified.
        Notices::RegisterListener(name, listener);
        return listener;
    }

    // An error takes precedence over the flag. The error handle is dereferenced on success too,
    // where IsNull tells that there was no error.
    Age::CheckComplianceCallback HearCompliance() {
        return [this](bool isCompliant, const KestrelErrorHandle& error) {
            heard.push_back(!error->IsNull() ? Larkhill::EnumUtil::ToString(error->GetCode())
                            : isCompliant    ? "yes"
                                             : "no");
        };
    }

    std::vector<std::string> heard;
};

TEST_F(SdkServices, APlayerIsOfAgeFromTheDayOfTheThirteenthBirthday) {
    // The failure waits for the entry that takes a birth date. The check without one does not use
    // it up and answers NOT_AVAILABLE; the first check for day 5 then fails, and the second one
    // succeeds.
    Control::FailNext("AgeCompliance_checkAgeComplianceWithBirthdate", 1002);
    Age::CheckCompliance(HearCompliance());
    // Somebody born on 5 January 2013 turns thirteen on 5 January 2026, and somebody born on the
    // 6th a day later. "yes" and then "no" therefore put the limit exactly between the two days.
    for (const int day : {5, 5, 6})
        Age::CheckCompliance(DateTime::Of({2013, 1, day, 23}), HearCompliance());
    Age::RequestRequirements([this](const JsonNode& requirements, const KestrelErrorHandle&) {
        heard.push_back(requirements["country"].Value());
    });
    Settle();
    EXPECT_THAT(heard, ElementsAre("NOT_AVAILABLE", "NETWORK_NO_CONNECTION", "yes", "no",
                                   *KestrelBridge_ApplicationEnvironment::GetParameter("countryCode")));
}

TEST_F(SdkServices, TheBirthDateIsKeptAndADamagedFileSetAside) {
    Age::SetBirthdate(DateTime::Of({1960, 7, 15, 12}));
    Restart();
    EXPECT_EQ(Age::GetBirthdate().value().ToParts().Year, 1960);
    EXPECT_EQ(Age::GetComplianceStatus(), Age::ComplianceStatus::COMPLIANT);

    // The text is valid JSON, but "soon" is no date, so a wrong value counts as damage too. The
    // temporary stream closes the file at the end of this statement, before Restart reads it.
    std::ofstream(dataFolder.Path() + "/personae/age.json") << R"({"birthdate": "soon"})";
    Restart();
    EXPECT_EQ(Age::GetBirthdate(), std::nullopt);
    EXPECT_TRUE(std::filesystem::exists(dataFolder.Path() + "/personae/age.json.damaged"));
    EXPECT_THAT(Control::LogLines(), ElementsAre(testing::HasSubstr("is damaged")));
}

TEST_F(SdkServices, AFileThatCannotBeReadIsNotReplaced) {
    const std::string file = dataFolder.Path() + "/personae/age.json";
    Age::SetBirthdate(DateTime::Of({1960, 7, 15, 12}));
    std::filesystem::rename(file, file + ".kept");
    // A link to itself cannot be opened by any user, whereas missing permissions would not stop
    // root. The real file waits under another name meanwhile.
    std::filesystem::create_symlink(file, file);
    Restart();
    // Saving has to fail here, because the bridge could not find out what the file holds and would
    // otherwise overwrite it.
    EXPECT_THROW(Age::SetBirthdate(DateTime::Of({1970, 1, 2})), std::filesystem::filesystem_error);
    // Renaming replaces the link itself and does not follow it. Reading 1960 afterwards shows that
    // the date from 1970 was not stored.
    std::filesystem::rename(file + ".kept", file);
    Restart();
    EXPECT_EQ(Age::GetBirthdate().value().ToParts().Year, 1960);
}

TEST_F(SdkServices, ADateThatRoundsToTheSmallestIntegerMeansNoBirthDate) {
    // Calls the SDK's entry directly, to pass a number that no DateTime stands behind. It becomes
    // -2147483648, the smallest 32-bit integer, which is reserved for "no birth date". One second
    // more is a real date again, in December 1901.
    sdk.AgeCompliance_setBirthdate(-2147483648.4);
    EXPECT_EQ(Age::GetBirthdate(), std::nullopt);
    sdk.AgeCompliance_setBirthdate(-2147483647);
    const DateTime::Parts date = Age::GetBirthdate().value().ToParts();
    EXPECT_EQ(std::pair(date.Year, date.Month), std::pair(1901, 12));
}

TEST_F(SdkServices, AListenerReceivesItsNoticesUntilItIsUnregistered) {
    // Holds the listener weakly, so that the end of the test can tell whether the bridge has let
    // go of it.
    const std::weak_ptr<KestrelBridge_NotificationListener> listener = Listen("a");
    Notices::RegisterListener("b", listener.lock());
    Control::PostNotice("a");
    Control::PostNotice("other");
    // The number 1 arrives as the text "1". Because of "last", the listener unregisters itself
    // while it handles this notice, which ends its registration for "a" as well: the next "a" is
    // already posted, but is not heard.
    Control::PostNotice("b", R"({"last":1})");
    Control::PostNotice("a");
    Settle();
    EXPECT_THAT(heard, ElementsAre("a{}", R"(b{"last":"1"})"));
    // An unregistered listener cannot be registered again; a new one has to be made.
    EXPECT_THROW(Notices::RegisterListener("a", listener.lock()), std::logic_error);
    EXPECT_THROW(Notices::RegisterListener("a", nullptr), std::invalid_argument);
    Settle();
    EXPECT_TRUE(listener.expired());
}

TEST_F(SdkServices, OnlyTheLogsListenerOutlivesASoftReboot) {
    // Static, because the log's callback stays in place after a restart and must not refer to
    // something that is gone by then. The list is cleared first, since it would keep its lines if
    // the test ran again in the same process.
    static std::vector<std::string> lines;
    lines.clear();
    KestrelBridge_Log::SetCallback(
        [](KestrelBridge_Log_Level, const OptionalText& title, const std::string& line) {
            lines.push_back(title.value_or("untitled") + ": " + line);
        });
    const std::weak_ptr<KestrelBridge_NotificationListener> listener = Listen("a");
    // Keeps the reply and the notice back until after the restart, so that they come too late for
    // the callback and the listener that waited for them.
    Control::HoldReplies(true);
    Age::CheckCompliance(HearCompliance());
    Control::PostNotice("a");
    Restart();
    Listen("b");
    Control::HoldReplies(false);
    // This line has no title, so the callback gets an empty optional and writes "untitled".
    KestrelBridge_Log::LOG(LEVEL_ERROR, "still here");
    KestrelBridge_Log::LOGIS("Title", "below the threshold");
    Settle();
    Settle();
    EXPECT_THAT(heard, testing::IsEmpty());
    EXPECT_TRUE(listener.expired());
    EXPECT_THAT(lines, ElementsAre("untitled: still here"));
}

TEST_F(SdkServices, TheNetworkIsUpUntilATestSwitchesItOff) {
    using namespace KestrelBridge_Network;
    EXPECT_EQ(GetNetworkStatus(), KestrelBridge_Network_Status::STATUS_OK);
    EXPECT_TRUE(IsNetworkWifi());
    Listen(NOTIFICATION_NETWORK_STATUS_CHANGE);
    // The listener must be registered before this change to hear of it. The status 77 comes back
    // as the same number, cast to the enum.
    Control::SetNetwork(77, false);
    Settle();
    EXPECT_EQ(heard.size(), 1u);
    EXPECT_EQ(GetNetworkStatus(), KestrelBridge_Network_Status(77));
    EXPECT_FALSE(IsNetworkWifi());
}

TEST_F(SdkServices, TheEnvironmentIsReadyAndKnowsTheApplication) {
    const KestrelApplicationEnvironmentWrapper application;
    EXPECT_TRUE(KestrelCorvaneEnvironmentWrapper().IsCorvaneEnvironmentReady());
    EXPECT_EQ(application.GetApplicationVersion(), "1.0.15");
    EXPECT_EQ(application.GetParameter("systemName").value(), "Linux");
    // Tests whether there is a value at all: an unknown parameter gives an empty optional, not an
    // empty text.
    EXPECT_FALSE(application.GetParameter("idfa"));
    EXPECT_EQ(KestrelBridge_ApplicationEnvironment::GetCarrier(), "");  // the SDK's stand-in knows no carrier
    EXPECT_EQ(KestrelBridge_Base::ConfigurationFromName(
                  ConfigurationToName(KestrelBridge_Base::GetConfiguration())),
              KestrelBridge_Base::KestrelConfiguration::CONFIGURATION_LIVE);

    KestrelBridge_ApplicationEnvironment::SetPlayerId("club", "12");
    Restart();
    EXPECT_EQ(application.GetPlayerIdMap(), (KestrelTextMap{{"club", "12"}}));

    using namespace KestrelBridge_CorvaneIdManager;
    EXPECT_TRUE(Login("99", "mail")->IsNull());
    EXPECT_EQ(GetCorvaneId(), "99");
    // Logging out with another name than at login fails with code 5000 and leaves the login as it
    // is. Only the logout from "mail" brings back the id "7".
    EXPECT_EQ(int32_t(Logout("other")->GetCode()), 5000);
    EXPECT_TRUE(Logout("mail")->IsNull());
    EXPECT_EQ(GetCorvaneId(), "7");
}

TEST_F(SdkServices, TheDevicesTagsSurviveARestart) {
    Get<KestrelTagsCache>().Initialize({});
    EXPECT_FALSE(Get<KestrelTagsCache>().IsAgeVerified());
    Get<KestrelTagsCache>().StoreGpgsLoginAttemptCount(2);
    Restart();
    // The cache has to be fetched and initialized again after a restart, before its tags are read.
    Get<KestrelTagsCache>().Initialize({});
    EXPECT_EQ(Get<KestrelTagsCache>().Tags.GoogleLoginAttemptCount(), 2);
    EXPECT_TRUE(Get<KestrelTagsCache>().AreLocalNotificationsEnabled());
}

TEST_F(SdkServices, TheSdkLogsAllLevelsOnlyForListedDevelopers) {
    KestrelBridge_Log::SetThreshold(LEVEL_FATAL);
    Get<KestrelLogLevelChecker>().Initialize({});
    // Entries are compared whole: "17, 70" contains the digit 7 but not the entry 7. Spaces and
    // empty entries are ignored, so " 3 ,, 7 " matches. The last list comes after a match and
    // shows that the earlier threshold returns.
    for (auto [list, level] :
         {std::pair{"17, 70", LEVEL_FATAL}, {" 3 ,, 7 ", LEVEL_ALL}, {"3", LEVEL_FATAL}}) {
        Overrides().Strings.SetValue(NamedStrings::DevIdsToOverrideDebugLogLevel, list);
        EXPECT_EQ(KestrelBridge_Log::GetThreshold(), level) << list;
    }

    Brindle::Logging::Logger logger;
    // The Debug line has to reach the SDK although the threshold is back at FATAL, and passing it
    // on must not change the threshold.
    logger.AddOutputHandler(KestrelLogAppender()).Log(LogLevel::Debug, LogCategory::Ui, "a line");
    EXPECT_THAT(Control::LogLines(), ElementsAre("300 ExternalLog: a line"));
    EXPECT_EQ(KestrelBridge_Log::GetThreshold(), LEVEL_FATAL);
}

}  // namespace
}  // namespace Tallow

#include <gmock/gmock.h>

#include "client/sdkbridge/Bridge_testing.h"
#include "client/sdkbridge/core/MarshalUtility.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneDefaultService.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneVantorAccountService.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"
#include "client/sdkbridge/setup/KestrelBridge_LifeCycleHelper.h"
#include "client/sdkbridge/setup/KestrelBridge_SetUp.h"
#include "client/sdkbridge/signin/KestrelBridge_SignInServices.h"
#include "client/sdkbridge/signin/KestrelBridge_SocialConnectors.h"
#include "engine/core/SceneObject.h"
#include "engine/platform/Input.h"
#include "sdk/kestrel/identity/IdentityControl.h"

namespace Tallow {
namespace {

namespace Identity = KestrelBridge_KeystoneService;
namespace Account = KestrelBridge_KeystoneVantorAccountService;
using MarshalUtility::MarshalType;
using testing::ElementsAre;

struct Keystone : BridgeTest {
    Keystone() { Start(); }

    // Logs in with a code that the player has received by e-mail. Returns true if the code was accepted.
    static bool LogInWithCode(const std::string& code) {
        bool isTaken = false;
        Account::LoginWithCodeEmail(
            "ivy@example.org", code,
            [&](const JsonNode&, const KestrelErrorHandle& error) { isTaken = error->IsNull(); });
        Settle();
        return isTaken;
    }
    static std::string AskForCode() {
        Account::RegisterEmail("ivy@example.org", {}, "EN", "US", {});
        Settle();
        return Kestrel::Control::CodeInTheMail();
    }
};

TEST_F(Keystone, KeepsTheNameAndKnowsAPersonaForEveryId) {
    Identity::SetDisplayName("Ivy", {});
    Settle();
    Start();
    EXPECT_EQ(Identity::GetPersona().nickName, "Ivy");

    Identity::PersonasById found;
    Identity::RequestPersonaForPersonaIds(
        {identity.personaId, "stranger"},
        [&](const auto& personas, const KestrelErrorHandle&) { found = personas; });
    Settle();
    ASSERT_EQ(found.size(), 2u);
    EXPECT_EQ(found.find(identity.personaId)->second.displayName, "Ivy");
    EXPECT_NE(found.find("stranger")->second.nickName, "");
}

TEST_F(Keystone, ACodeWorksOnceAndIsFollowedByANewSignIn) {
    std::vector<std::string> statuses;
    auto listener = Identity::AddStatusUpdateListener(
        [&](const Identity::StatusInfo& info) { statuses.push_back(info.ToString().substr(0, 13)); });
    const std::string code = AskForCode();
    EXPECT_THAT(code, testing::MatchesRegex("[1-9][0-9]{4}"));
    EXPECT_FALSE(LogInWithCode("0"));
    EXPECT_TRUE(LogInWithCode(code));
    EXPECT_THAT(statuses, ElementsAre("Status: AUTHE", "Status: READY"));
    EXPECT_THAT(Identity::GetLoggedInAuthenticators(), ElementsAre("AUTHENTICATOR_ANONYMOUS", "KEELHOLD"));
    EXPECT_FALSE(LogInWithCode(code));

    Identity::RemoveStatusUpdateListener(listener);
    Identity::RemoveStatusUpdateListener(listener);
    Account::Logout();
    Settle();
    EXPECT_EQ(statuses.size(), 2u);
    EXPECT_EQ(Account::GetState(), Account::State::LOGGED_OUT);
}

TEST_F(Keystone, AChangeThatCannotBeSavedIsUndone) {
    std::vector<bool> areTaken;
    const auto note = [&](const auto&, const KestrelErrorHandle& error) {
        areTaken.push_back(error->IsNull());
    };
    Identity::SetDisplayName("Ivy", note);
    {
        const FullDisk disk("mail");
        Account::RegisterEmail("ivy@example.org", {}, "EN", "US", note);
        Settle();
        EXPECT_EQ(Kestrel::Control::CodeInTheMail(), "");
    }
    const std::string code = AskForCode();
    {
        const FullDisk disk("identity");
        Identity::SetDisplayName("Hedera", note);
        EXPECT_FALSE(LogInWithCode(code));
    }
    EXPECT_THAT(areTaken, ElementsAre(true, false, false));
    EXPECT_EQ(Identity::GetDisplayName(), "Ivy");
    EXPECT_EQ(Account::GetState(), Account::State::LOGGED_OUT);
    EXPECT_TRUE(LogInWithCode(code));
}

TEST_F(Keystone, AConflictThatIsLeftOpenComesAgainUntilItIsCancelled) {
    Kestrel::Control::AddAccount("ivy@example.org", "other");
    LogInWithCode(AskForCode());
    Start();
    PersonaConflictHandle conflict;
    EXPECT_TRUE(KestrelBridge_KeystoneDefaultService::Initialize("key", [&](const auto& found) {
                    conflict = found;
                })->IsNull());
    Settle();
    ASSERT_TRUE(conflict);
    EXPECT_THAT(conflict->GetConflictedPersonaIds(), ElementsAre(identity.personaId, "other"));
    EXPECT_THAT(conflict->GetConflictedPersonaLinks().find("other")->second, ElementsAre("KEELHOLD"));
    conflict->CancelConflictResolution();
    EXPECT_FALSE(Identity::GetStatusInfo().hasPersonaConflict);
    conflict->Dispose();
    EXPECT_ANY_THROW(conflict->ResolveConflict("other"));
}

TEST_F(Keystone, TheLaterPersonaOfARepeatedKeyIsKept) {
    const ReplacedEntry entry(sdk.KeystoneService_requestPersonaForPersonaIds,
                              [](char**, KestrelPersonaMapCallback callback, void* data) {
                                  char id[] = "a", first[] = "first", second[] = "second";
                                  const PersonaMap map = {2, static_cast<char**>(calloc(3, sizeof(char*))),
                                                          static_cast<UnmanagedKeystonePersona*>(
                                                              calloc(2, sizeof(UnmanagedKeystonePersona)))};
                                  map.keys[0] = map.keys[1] = id;
                                  map.values[0].name = first;
                                  map.values[1].name = second;
                                  callback(map, nullptr, data);
                              });
    Identity::PersonasById found;
    Identity::RequestPersonaForPersonaIds(
        {}, [&](const auto& personas, const KestrelErrorHandle&) { found = personas; });
    Settle();
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found.find("a")->second.name, "second");
}

// ---- The arguments that each operation passes to its entry

std::string receivedArguments;

template <class Argument>
void NoteArgument(Argument argument) {
    if constexpr (std::is_same_v<Argument, const char*>) {
        receivedArguments += std::string(argument ? argument : "null") + " ";
    } else if constexpr (std::is_arithmetic_v<Argument>) {
        receivedArguments += std::to_string(argument) + " ";
    } else if constexpr (std::is_same_v<Argument, char**>) {
        receivedArguments += argument ? "" : "null ";
        for (const std::string& text :
             MarshalUtility::ConvertPtrToStringArray(argument, MarshalType::ReturnValue))
            receivedArguments += "[" + text + "] ";
    } else if constexpr (std::is_same_v<Argument, KestrelBridge_Map>) {
        for (const auto& [key, value] :
             MarshalUtility::ConvertMapToDictionary(argument, MarshalType::ReturnValue))
            receivedArguments += key + "=" + value + " ";
    } else if constexpr (std::is_same_v<Argument, KestrelBridge_NativeKeystonePersonaSearchRequest>) {
        NoteArgument(argument.searchFilter);
        NoteArgument(argument.pageNumber);
        NoteArgument(argument.pageSize);
    }
}

template <class Result, class... Arguments>
std::string ArgumentsOf(NativeEntry<Result(Arguments...)>& entry, const std::function<void()>& operation) {
    receivedArguments = "not called";
    const ReplacedEntry replaced(entry, [](Arguments... arguments) {
        receivedArguments = "";
        (NoteArgument(arguments), ...);
        return Result();
    });
    operation();
    return receivedArguments;
}

TEST_F(Keystone, OperationsReachTheirEntries) {
    namespace Connector = KestrelBridge_GoogleConnectorService;
#define CALL(entry, operation, arguments) \
    EXPECT_EQ(ArgumentsOf(sdk.entry, [] { operation; }), arguments) << #entry
    // clang-format off
    CALL(KeystoneService_setClient, Identity::SetClient("id", "secret"), "id secret ");
    CALL(KeystoneService_requestServerAuthCode, Identity::RequestServerAuthCode("id", "scope", {}), "id scope ");
    CALL(KeystoneService_requestPersonaForPersonaIds, Identity::RequestPersonaForPersonaIds({}, {}), "null ");
    CALL(KeystoneService_requestPersonaForFriends, Identity::RequestPersonaForFriends("type", {"a", "b"}, {}), "type [a] [b] ");
    CALL(KeystoneService_requestPersonaForDisplayName, Identity::RequestPersonaForDisplayName("ivy", {}), "ivy 0 ");
    CALL(KeystoneService_requestPersonaForTagName, Identity::RequestPersonaForTagName("tag", {}), "tag ");
    CALL(KeystoneService_requestInactivePersonaLinks, Identity::RequestInactivePersonaLinks("type", 2, 5, {}), "type 2 5 ");
    CALL(KeystoneService_changeActivePersona, Identity::ChangeActivePersona("id"), "id ");
    CALL(KeystoneService_searchPersonas, Identity::SearchPersonas({}, {}), "{} 1 10 ");
    CALL(KeystoneService_searchPersonas, Identity::SearchPersonas({JsonNode(), 3, 4}, {}), " 3 4 ");
    CALL(KeystoneVantorAccount_registerEmail, Account::RegisterEmail("mail", {}, "EN", "US", {}), "mail null EN US ");
    CALL(KeystoneVantorAccount_registerPhone, Account::RegisterPhone("phone", "region", "dob", "EN", "US", {}), "phone region dob EN US ");
    CALL(KeystoneVantorAccount_resendRegistrationCodePhone, Account::ResendRegistrationCodePhone("phone", "region", {}), "phone region ");
    CALL(KeystoneVantorAccount_loginWithCodeAndGlobalOptinEmail, Account::LoginWithCodeEmail("mail", "code", true, {}), "mail code 1 ");
    CALL(KeystoneVantorAccount_loginWithCodePhone, Account::LoginWithCodePhone("phone", "region", "code", {}), "phone region code ");
    CALL(KeystoneVantorAccount_loginWithPasswordEmail, Account::LoginWithPasswordEmail("mail", "word", {}), "mail word ");
    CALL(KeystoneVantorAccount_loginWithPasswordPhone, Account::LoginWithPasswordPhone("phone", "region", "word", {}), "phone region word ");
    CALL(FacebookConnect, KestrelBridge_FacebookConnectorService::Connect("id", "token"), "id token ");
    CALL(FacebookConnect2, KestrelBridge_FacebookConnectorService::Connect("id", "token", "nonce"), "id token nonce ");
    CALL(TwitchConnect, KestrelBridge_TwitchConnectorService::Connect("token"), "token null null ");
    CALL(TwitterConnect, KestrelBridge_TwitterConnectorService::Connect("token", "secret", "r", "a"), "token secret r a ");
    CALL(KakaoConnect, KestrelBridge_KakaoConnectorService::Connect("token", "secret"), "token null null ");
    CALL(LineConnect, KestrelBridge_LineConnectorService::Connect("token", "r", "a"), "token r a ");
    CALL(GameCenterConnect, KestrelBridge_GameCenterConnectorService::Connect("id", "salt", "sig", "time", "url"), "id salt sig time url null null ");
    CALL(SocialConnectorGoogle_connectBase, Connector::Connect({{"k", "v"}}, "r", "a"), "k=v r a ");
    CALL(SocialConnectorGoogle_connectWithSources, Connector::Connect(Connector::ServerAuthCodeCallback(), "r", "a"), "r a ");
    CALL(Facebook2_login, KestrelBridge_Facebook2::Login({"email"}, {}), "[email] ");
    CALL(Facebook2_requestUserInfo, KestrelBridge_Facebook2::RequestUserInfo({{"k", "v"}}, {}), "k=v ");
    CALL(Facebook2_requestFriends, KestrelBridge_Facebook2::RequestFriends({{"k", "v"}}, {}), "k=v ");
    CALL(Facebook_login, KestrelBridge_Facebook::Login({}, {}), "null ");
    CALL(GoogleService_login, KestrelBridge_GoogleService::Login({"games"}, {}), "[games] ");
    CALL(GoogleService_requestServerAuthCode, KestrelBridge_GoogleService::RequestServerAuthCode("id", {}), "id ");
    CALL(Apple_login, KestrelBridge_Apple::Login({}), "");
    CALL(ApplicationLifeCycle_notifyApplicationLaunch, KestrelBridge_ApplicationLifeCycle::NotifyApplicationLaunch({{"k", "v"}}), "k=v ");
    CALL(Utility_SHA256HashString, KestrelBridge_Utility::SHA256HashString("text"), "text ");
    // clang-format on
#undef CALL
}

TEST_F(Keystone, TheGameAnswersTheSdksRequestForACode) {
    const ReplacedEntry connect(
        sdk.SocialConnectorGoogle_connect,
        [](KestrelAuthCodeCallback callback, void* data) { callback("client", nullptr, data); });
    const auto exchange = [] {
        KestrelBridge_GoogleConnectorService::Connect([](const std::string& id, auto answer) {
            answer(JsonNode::Parse(R"({"for": ")" + id + R"("})"), nullptr);
        });
        Settle();
    };
    EXPECT_EQ(ArgumentsOf(sdk.SocialConnectorGoogle_RequestCallback_Invoke, exchange),
              R"({"for":"client"} )");
}

TEST_F(Keystone, TheLifeCycleHelperWritesItsSettingsInOrderAndSuspendsOnce) {
    KestrelBridge_Log::SetThreshold(KestrelBridge_Log_Level::LEVEL_ALL);
    auto& helper = Engine::SceneObject::Create("sdk").Add<KestrelBridge_LifeCycleHelper>();
    helper.logMaxFileSize = 0;
    helper.releaseType = "beta";
    EXPECT_EQ(
        helper.Configuration().ToString(),
        R"({"ApplicationBundleId":"","ApplicationName":"","ApplicationVersion":"","KestrelConfiguration":"",)"
        R"("ReleaseType":"beta","DefaultTrackingEnableFlag":"","KestrelDefaultTrackingPostFlag":"","LogMaxFileSize":0})");
    using Kind = Engine::InputEvent::Kind;
    for (const Kind kind : {Kind::FocusLost, Kind::Paused, Kind::Quit})
        Engine::Input::Post({kind});
    Settle();
    EXPECT_THAT(Kestrel::Control::LogLines(),
                testing::Contains(testing::HasSubstr("Suspending...")).Times(1));
    std::string value;
    EXPECT_FALSE(KestrelBridge_ApplicationConfiguration::GetConfigValue("ReleaseType", value));
}

}  // namespace
}  // namespace Tallow

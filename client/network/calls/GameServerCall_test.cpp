#include "client/network/calls/GameServerCall.h"
#include <chrono>
#include <filesystem>
#include <thread>
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/New.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/GameServerNetworkRequest.proto.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/network/calls/BootGameServerRetryProcessor.h"
#include "client/network/calls/GameServerNetworkRequestPersister.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/network/calls/ServerApiUriProvider.h"
#include "client/network/http/HttpClient.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/Network_testing.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "client/network/session/PlayerSessionManager.h"
#include "client/network/session/SessionInitializeApi.h"
#include "client/network/StandIns_testing.h"
#include "engine/core/Frame.h"
#include "GameApiResponse.proto.h"
#include "gamestate/GameState.proto.h"
#include "gamestate/session/SessionState.proto.h"
#include "notification/Notification.proto.h"
#include "notification/session/SessionNotification.proto.h"
#include "shared/dto/BannedPlayer.proto.h"
#include "shared/dto/SetNameDTO.proto.h"

namespace Tallow {

namespace {

using GameServer::Delivery;
using GameServer::Response;
using testing::DoubleNear;
using testing::ElementsAre;
using Call = GameServerCall<SetNameRequest, SetNameResponse>;

class CallThatWaitsForTheSession final : public Call {
    GameServerCallFlags Flags() const override {
        return GameServerCallFlags::RequiresAuthentication | GameServerCallFlags::RequiresSessionToken;
    }
};

struct Standing final : Larkhill::Object, IBanEnforcement, ICombatPresence {
    void HandleBanEnforcement(const BannedPlayer& ban) override { banReason = ban.BanReason(); }
    bool IsPlayerBanned() const override { return !banReason.empty(); }
    bool IsInAnyCombat() const override { return isInCombat; }

    std::string banReason;
    bool isInCombat = false;
};

class Calls : public NetworkTest, public Larkhill::Object {
  protected:
    Calls() { Boot(); }

    void Boot() {
        server->AddRoute({"POST", "buy*", [this](GameServer::Call&) {
                              ++purchases;
                              return Response{};
                          }});
        StartClient([&](Larkhill::TestModule& module) {
            module.BindInterfaceToInstance<IBanEnforcement>(standing).AndShareBindingWith<ICombatPresence>();
        });
        Subscribe<&Calls::OnSent>(Get<INetworkStatsProvider>().AttemptSent, this);
    }

    void OnSent(const HttpKitRequestTracker&) {
        sendTimes.push_back(Engine::DeviceClock::SecondsSinceStartup());
    }

    template <class Kind = Call>
    void Post(const std::string& path, GameServerCallContext context = {}) {
        GameServerCallFactory::Instance<Kind>(Uri(server->GameServerBaseUrl() + path), context)
            ->Start(
                {}, [this, path](const auto&) { succeeded.push_back(path); },
                [this](const TallowError& error) { failures.push_back(error); }, HttpMethod::Post);
    }

    TallowError NextFailure() {
        EXPECT_TRUE(StepUntil([&] { return !failures.empty(); }));
        return std::exchange(failures, {}).at(0);
    }

    bool UntilSucceeded(size_t count) {
        return StepUntil([&] { return succeeded.size() == count; });
    }

    void SpendInBackground(double seconds) {
        Get<IFrameEventNotifierSystem>().OnApplicationPaused(true);
        Engine::VirtualClock::Advance(seconds);
        Get<IFrameEventNotifierSystem>().OnApplicationPaused(false);
    }

    size_t StoredRequests() { return Get<GameServerNetworkRequestPersister>().FindAll().size(); }

    Standing standing;
    std::atomic<int> purchases = 0;
    std::vector<std::string> succeeded;
    std::vector<TallowError> failures;
    std::vector<double> sendTimes;
};

TEST_F(Calls, InAnEditorTheReturnOfTheFocusRestartsTheSessionsTimer) {
    OpenSession();
    const auto manager = Larkhill::New<EngineEditorPlayerSessionManager>();
    Run(*manager);
    struct : Larkhill::Object {
        void Count() { ++count; }
        int count = 0;
    } timers;
    Subscribe<&decltype(timers)::Count>(manager->OnSessionTimerUpdated, &timers);
    Get<IFrameEventNotifierSystem>().OnApplicationFocused(false);
    EXPECT_EQ(timers.count, 0);
    Get<IFrameEventNotifierSystem>().OnApplicationFocused(true);
    EXPECT_EQ(timers.count, 1);
}

TEST_F(Calls, OnlyAPurchaseIsSentAgainAfterAnEmptyResponse) {
    OpenSession();
    SetNameResponse bought;
    bought.MutableResponse()->Add();
    for (const Response& answer : {Response{}, Response{.status = 304}, Response::Of(bought)})
        server->Script("buy", {answer});
    Post<PurchaseServerCall<SetNameRequest, SetNameResponse>>("buy");
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_EQ(server->Requests("buy").size(), 3u);

    server->Script("buy", {Response{}});
    Post("buy");
    ASSERT_TRUE(UntilSucceeded(2));
    EXPECT_EQ(server->Requests("buy").size(), 4u);
}

TEST_F(Calls, GiveUpAfterThreeRoundsOfThreeSends) {
    OpenSession();
    sendTimes.clear();
    server->Script("buy", {Response{500}}, 9);
    Post("buy");
    int retriesEnded = 0;
    for (int round = 0; round < 2; ++round) {
        const TallowError error = NextFailure();
        ASSERT_TRUE(error.IsCode(ErrorDomain::Http, 500) && error.IsRetryable());
        error.RetryableObject()->Retry([&] { ++retriesEnded; }, error);
    }
    const TallowError last = NextFailure();
    EXPECT_TRUE(last.IsCode(ClientErrorCode::MaxGameServerUserRetriesReached) && !last.IsRetryable());
    EXPECT_EQ(retriesEnded, 2);

    EXPECT_FALSE(last.OverrideErrorMessage());

    const auto requests = server->Requests("buy");
    ASSERT_EQ(requests.size(), 9u);
    for (const auto& request : requests)
        EXPECT_EQ(request.Header("vantor-request-id"), requests[0].Header("vantor-request-id"));
    EXPECT_THAT((std::vector{sendTimes[1] - sendTimes[0], sendTimes[2] - sendTimes[1]}),
                ElementsAre(DoubleNear(0.5, 0.1), DoubleNear(1, 0.1)));
    EXPECT_EQ(StoredRequests(), 1u);
}

TEST_F(Calls, GivingUpWithoutAnAnswerBlamesTheConnection) {
    OpenSession();
    server->SetReachable(false);
    Post("buy");
    for (int round = 0; round < 2; ++round) {
        const TallowError error = NextFailure();
        error.RetryableObject()->Retry([] {}, error);
    }
    const TallowError last = NextFailure();
    EXPECT_TRUE(last.IsCode(ClientErrorCode::MaxGameServerUserRetriesReached));
    EXPECT_EQ(last.UserMessageOverride(), "ERROR_UNABLE_TO_CONNECT_MESSAGE");
}

TEST_F(Calls, EachFailureHasItsError) {
    OpenSession();
    Response garbled = Response::Error(400, 2);
    garbled.body = "\xff";
    const struct {
        GameServer::LocalServer::Scripted script;
        const char* code;
        size_t sends;
    } cases[] = {
        {{Response{200, {}, "\xff"}}, "TallowClient[FailedToParseResponse]", 1},
        {{garbled}, "TallowClient[FailedToParseResponse]", 1},
        {{Response::Error(412, 2)}, "TallowClient[ConfigOutOfDate]", 1},
        {{Response::Error(401, 6)}, "ServerApi[SessionExpired].Http[401]", 1},
        {{Response::Error(401, 9)}, "ServerApi[MultipleLoginsDetected].Http[401]", 1},
        {{Response::Error(401, 5)}, "ServerApi[NotFound].Http[401]", 3},
        {{Response{503}}, "Http[503]", 1},
        {{Response{307, {{"Location", "/buy"}}}}, "Http[307]", 1},
        {{Response{}, Delivery::Dropped}, "TallowClient[HttpKitException]", 3},
    };
    char name = 'A';
    for (const auto& [script, code, sends] : cases) {
        const std::string path(1, name++);
        server->Script(path, script, 3);
        Post(path);
        const TallowError error = NextFailure();
        EXPECT_EQ(error.CodeToString(), code);
        EXPECT_EQ(server->Requests(path).size(), sends) << code;
        EXPECT_EQ(error.IsRetryable(), sends > 1) << code;
    }
}

TEST_F(Calls, ABanGoesToItsManagerAndTheQueueGoesOn) {
    OpenSession();
    BannedPlayer ban;
    ban.SetBanReason("weeds");
    server->Script("buy1", {Response::Of(ban, 403)});
    Post("buy1");
    Post("buy2");
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_EQ(standing.banReason, "weeds");
    EXPECT_THAT(succeeded, ElementsAre("buy2"));
    EXPECT_TRUE(failures.empty());
}

TEST_F(Calls, SerialCallsKeepTheirOrderAndParallelCallsPassThem) {
    OpenSession();
    server->Script("buy1", {Response{500}});
    Post("buy1", {.IsTemporallyUnique = true});
    Post("buy1", {.IsTemporallyUnique = true});
    Post("buy2");
    Post("buy3", {GameServerCallType::Parallel});
    ASSERT_TRUE(UntilSucceeded(3));
    EXPECT_THAT(succeeded, ElementsAre("buy3", "buy1", "buy2"));
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("Cannot have multiple calls")));
    EXPECT_EQ(StoredRequests(), 0u);
}

TEST_F(Calls, AnswersOfOneFrameArriveInTheOrderOfTheCalls) {
    const auto await = [](const std::function<bool()>& condition) {
        for (int naps = 0; naps < 5000 && !condition(); ++naps)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    };
    OpenSession();
    server->Script("buy1", {.delivery = Delivery::HeldBack});
    for (const char* path : {"buy1", "buy2"})
        Post(path, {GameServerCallType::Parallel});
    await([&] { return HttpClient::UnansweredCount() == 1 && !server->Requests("buy1").empty(); });
    server->ReleaseHeld();
    await([] { return HttpClient::UnansweredCount() == 0; });
    Engine::Step(1.0f / 30);
    EXPECT_THAT(succeeded, ElementsAre("buy1", "buy2"));
}

TEST_F(Calls, NamedValuesDisableTheQueueAndLimitTheRetries) {
    OpenSession();
    Get<ServerNamedValueLayer>().Bools.SetValue(NamedBools::ShouldForceParallelizeGameServerCalls, true);
    Get<ServerNamedValueLayer>().Ints.SetValue(NamedInts::MaxNetworkRetriesOnFail, 1);
    server->Script("buy1", {Response{500}}, 3);
    Post("buy1");
    Post("buy2");
    EXPECT_EQ(Get<NetworkCallQueuer>().QueueCount(), 0);
    NextFailure();
    EXPECT_EQ(server->Requests("buy1").size(), 2u);
    EXPECT_THAT(succeeded, ElementsAre("buy2"));
}

TEST_F(Calls, NeitherWaitNorRetryMoreThanOnceWithTheStandIns) {
    StartClient([](Larkhill::TestModule& module) { module.Install<NetworkStandInsModule>(); });
    Post("unknown1");
    Post("buy");  // the server refuses this call, because there is no session
    EXPECT_EQ(Get<INetworkStatsProvider>().ActiveRequestCount, 2);
    ASSERT_TRUE(StepUntil([&] { return failures.size() == 2; }));
    failures.clear();

    server->Script("down", {Response{500}}, 3);
    Post("down");
    NextFailure();
    EXPECT_EQ(server->Requests("down").size(), 2u);
}

TEST_F(Calls, ACallbackThatThrowsDoesNotBlockTheQueue) {
    OpenSession();
    GameServerCallFactory::Instance<Call>(Uri(server->GameServerBaseUrl() + "buy1"))
        ->Start({}, [](const auto&) { throw std::runtime_error("listener"); }, {}, HttpMethod::Post);
    Post("buy2");
    EXPECT_TRUE(UntilSucceeded(1));
    EXPECT_FALSE(std::exchange(errors, {}).empty());
}

TEST_F(Calls, ARequestDescribesTheClientAndItsAnswerSetsTheClock) {
    server->Change([](GameServer::World& world) { world.timeOffset = -86400; });
    OpenSession();
    EXPECT_NEAR(Get<IServerClock>().ToTimestampSeconds(), server->Now(), 1);
    const GameServer::Request request = server->Requests().at(0);
    EXPECT_THAT(request.Header("client-time"), testing::MatchesRegex("2026-01-0.T..:..:..[+-]..:.."));
    EXPECT_EQ(request.Header("x-client-version"), "1.0");
    EXPECT_EQ(request.Header("underage"), "true");
    EXPECT_FALSE(request.headers.contains("authorization") || request.headers.contains("nvs-hash"));
}

TEST_F(Calls, AnAnswerFromBeforeASleepDoesNotSetTheClockBack) {
    OpenSession();
    Post("buy");
    ASSERT_TRUE(HttpClient::WaitForAnswer(60));
    Engine::VirtualClock::Advance(1200);
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_NEAR(Get<IServerClock>().ToTimestampSeconds(), server->Now(), 1);
}

TEST_F(Calls, SettingTheDevicesClockIsNotTakenForASleep) {
    constexpr int64_t kThreeOClock = Engine::VirtualClock::kDefaultStart + 3 * 3600;
    OpenSession();
    Response answer{.status = 304};
    answer.headers["Date"] = "Mon, 05 Jan 2026 15:00:00 GMT";
    server->Script("buy", {answer});
    Post("buy");
    ASSERT_TRUE(HttpClient::WaitForAnswer(60));
    clock.SetDate(kThreeOClock);
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_NEAR(Get<IServerClock>().ToTimestampSeconds(), kThreeOClock, 1);
}

TEST_F(Calls, AnAddressParameterStaysOnePathSegment) {
    for (const char* parameter : {"../../session/v1/init", "..", "//other.example/", "a?b#c"})
        EXPECT_THAT(
            Get<ServerApiUriProvider>().GetUri(NamedStrings::GetPublicProfileUrl, parameter).ToString(),
            testing::MatchesRegex(server->GameServerBaseUrl() + "public-profile/v1/[^/?#]+"));
}

TEST_F(Calls, AfterTwoHoursInTheBackgroundRefusedCallsWaitForTheNewSession) {
    OpenSession();
    SpendInBackground(7200);
    Post("buy1");
    Post("buy2");
    ASSERT_TRUE(UntilSucceeded(2));
    EXPECT_THAT(succeeded, ElementsAre("buy1", "buy2"));
    EXPECT_TRUE(failures.empty());
    EXPECT_EQ(server->Requests("buy1").size(), 2u);
    EXPECT_EQ(server->Requests("session").size(), 2u);
    EXPECT_EQ(purchases, 2);
}

TEST_F(Calls, ACallRefusedBeforeTheSessionsTimerAlsoWaitsForTheNewSession) {
    OpenSession();
    Engine::VirtualClock::Advance(7200);
    Post("buy");
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_TRUE(failures.empty());
}

TEST_F(Calls, ACallRefusedAfterTheSessionWasRenewedIsSentAgain) {
    OpenSession();
    const std::string oldToken = Get<PlayerSessionDataModel>().GetSessionToken();
    server->Script("buy", {.delivery = Delivery::HeldBack});
    SpendInBackground(7200);
    Post("buy", {.CallType = GameServerCallType::Parallel});
    ASSERT_TRUE(StepUntil([&] {
        // StepUntil steps no frames while a request waits for its answer. Here, an answer is held back, so
        // the condition steps the frames.
        Engine::Step(1.0f / 30);
        return Get<PlayerSessionDataModel>().GetSessionToken() != oldToken &&
               !server->Requests("buy").empty();
    }));
    server->ReleaseHeld();

    ASSERT_TRUE(StepUntil([&] { return !succeeded.empty() || !failures.empty(); }));
    EXPECT_TRUE(failures.empty());
    EXPECT_EQ(server->Requests("buy").size(), 2u);
    EXPECT_EQ(purchases, 1);
}

TEST_F(Calls, AParallelCallWaitsForTheNewSessionHoweverSlowTheNetworkIs) {
    OpenSession();
    for (const int lost : {0, 2}) {
        SCOPED_TRACE(lost);
        const size_t before = server->Requests("buy").size();
        server->Script("session/v1/init", {.delivery = Delivery::HeldBack});
        server->Script("buy", {Response{}, Delivery::Dropped}, lost);
        SpendInBackground(7200);
        Post("buy", {.CallType = GameServerCallType::Parallel});
        ASSERT_TRUE(StepUntil([&] {
            Engine::Step(1.0f / 30);  // StepUntil steps no frames while an answer is held back
            return server->Requests("buy").size() == before + 3;
        }));
        server->ReleaseHeld();
        ASSERT_TRUE(StepUntil([&] { return !succeeded.empty() || !failures.empty(); }));
        EXPECT_TRUE(failures.empty());
        succeeded.clear();
    }
}

TEST_F(Calls, ACallThatWaitsForTheNewSessionStaysBeforeNewerCalls) {
    OpenSession();
    SpendInBackground(40 * 60);
    // Sign in again now, so that the next session opens without another sign-in.
    bool hasFreshSignIn = false;
    Get<IBackendAuthenticationProvider>().Refresh([&] { hasFreshSignIn = true; });
    ASSERT_TRUE(StepUntil([&] { return hasFreshSignIn; }));
    server->Script("buy-old", {.delivery = Delivery::Dropped});
    Post("buy-old");
    ASSERT_TRUE(StepUntil([&] { return Get<INetworkStatsProvider>().RetriesPendingCount == 1; }));
    SpendInBackground(25 * 60);
    Post("buy-new");
    ASSERT_TRUE(UntilSucceeded(2));
    EXPECT_THAT(succeeded, ElementsAre("buy-old", "buy-new"));
}

TEST_F(Calls, ACallWithoutARetryLeftKeepsItsTurnIfTheSessionIsNewAlready) {
    const auto until = [](const std::function<bool()>& condition) {
        return StepUntil([&] {
            Engine::Step(1.0f / 30);  // StepUntil steps no frames while an answer is held back
            return condition();
        });
    };
    OpenSession();
    const std::string oldToken = Get<PlayerSessionDataModel>().GetSessionToken();
    server->Script("buy-old", {.delivery = Delivery::Dropped}, 2);
    server->Script("buy-old", {.delivery = Delivery::HeldBack});
    server->Script("session/v1/init", {.delay = 1});
    Post("buy-old");
    Post("buy-new");
    // Lets the session open while "buy-old" is in progress. Usually, the session's call waits for its turn.
    Get<ServerNamedValueLayer>().Bools.SetValue(NamedBools::ShouldForceParallelizeGameServerCalls, true);
    SpendInBackground(7200);
    ASSERT_TRUE(until([&] { return server->Requests("buy-old").size() == 3; }));
    server->PassTime(1);
    ASSERT_TRUE(until([&] { return Get<PlayerSessionDataModel>().GetSessionToken() != oldToken; }));
    server->ReleaseHeld();
    ASSERT_TRUE(UntilSucceeded(2));
    EXPECT_THAT(succeeded, ElementsAre("buy-old", "buy-new"));
}

TEST_F(Calls, ACallerMayReadTheStatusOfAnAnswerThatHasNoMessage) {
    server->Script("buy", {Response{.status = 304}});
    int32_t status = 0;
    const auto onSuccess = [&](const Call::Response& message, const NetworkResponse& http) {
        EXPECT_FALSE(message);
        status = http.HttpResponseCode;
    };
    GameServerCallFactory::Instance<Call>(Uri(server->GameServerBaseUrl() + "buy"))
        ->StartWithHttpResponse({}, onSuccess, {}, HttpMethod::Get);
    EXPECT_TRUE(StepUntil([&] { return status == 304; }));
}

TEST_F(Calls, AFreshSignInThatIsRefusedIsNotSentAgain) {
    OpenSession();
    server->Script("session/v1/init", {Response::Error(401, 8)});
    SpendInBackground(7200);
    StepFor(5);
    EXPECT_EQ(std::exchange(router.errors, {}).size(), 1u);
    EXPECT_EQ(server->Requests("session").size(), 2u);
}

TEST_F(Calls, ASignInThatHasExpiredAfterTheClockWasSetIsRenewed) {
    OpenSession();
    SpendInBackground(40 * 60);
    bool isRefreshed = false;
    Get<IBackendAuthenticationProvider>().Refresh([&] { isRefreshed = true; });
    ASSERT_TRUE(StepUntil([&] { return isRefreshed; }));
    clock.SetDate(server->Now() + 86400);
    SpendInBackground(11 * 60);  // by then the session has expired, but the sign-in has not
    StepFor(2);
    EXPECT_EQ(server->Requests("session/v1/init").size(), 3u);
}

// The error dialog shows its retry button only when no retry is running. The player may need the button for
// the call that opens the session.
TEST_F(Calls, ARetryEndsWhenItsCallHasToWaitForTheSession) {
    OpenSession();
    server->Script("buy1", {Response{500}}, 3);
    server->Script("buy2", {Response{500}}, 3);
    Post("buy1");
    const TallowError refused = NextFailure();
    Post<CallThatWaitsForTheSession>("buy2");
    const TallowError waiting = NextFailure();
    server->Script("session/v1/init", {Response{502}}, 3);
    SpendInBackground(7200);
    ASSERT_TRUE(StepUntil([&] { return !router.errors.empty(); }));

    int retriesEnded = 0;
    for (const TallowError& error : {refused, waiting})
        error.RetryableObject()->Retry([&] { ++retriesEnded; }, error);
    StepFor(1);
    EXPECT_EQ(retriesEnded, 2);

    const TallowError session = std::exchange(router.errors, {}).at(0);
    session.RetryableObject()->Retry({}, session);
    ASSERT_TRUE(UntilSucceeded(2));
    EXPECT_EQ(purchases, 2);
}

TEST_F(Calls, ARetryThatTheQueueDropsEndsAtOnce) {
    OpenSession();
    server->Script("buy", {Response{500}}, 3);
    Post("buy", {.IsTemporallyUnique = true});
    const TallowError error = NextFailure();
    Post("buy", {.IsTemporallyUnique = true});
    bool hasEnded = false;
    error.RetryableObject()->Retry([&] { hasEnded = true; }, error);
    EXPECT_TRUE(hasEnded);
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(testing::HasSubstr("Cannot have multiple calls")));
    ASSERT_TRUE(UntilSucceeded(1));
}

TEST_F(Calls, AnEndpointKeepsItsAddressUntilTheCacheIsCleared) {
    auto& addresses = Get<ServerApiUriProvider>();
    const std::string first = addresses.GetUri(NamedStrings::SessionRenewUrl).ToString();
    Get<ServerNamedValueLayer>().Strings.SetValue(NamedStrings::SessionRenewUrl,
                                                  "https://other.example/renew");
    EXPECT_EQ(addresses.GetUri(NamedStrings::SessionRenewUrl).ToString(), first);
    addresses.ClearCachedUris();
    EXPECT_EQ(addresses.GetUri(NamedStrings::SessionRenewUrl).ToString(), "https://other.example/renew");
}

TEST_F(Calls, ACallThatWaitsForTheSessionLetsTheSessionCallPass) {
    Post<CallThatWaitsForTheSession>("buy");
    OpenSession();
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_EQ(server->Requests("buy").size(), 1u);
}

TEST_F(Calls, CorrectingTheClockDoesNotEndTheSession) {
    clock.SetDate(Engine::DeviceClock::UnixMicroseconds() / 1'000'000 + 86'400);
    StartClient();
    OpenSession();
    StepFor(1);
    clock.SetDate(Engine::DeviceClock::UnixMicroseconds() / 1'000'000 - 86'400);
    Post("buy");
    ASSERT_TRUE(UntilSucceeded(1));
    StepFor(1);
    EXPECT_EQ(server->Requests("session").size(), 1u);
    EXPECT_EQ(Get<PlayerSessionManager>().State(), PlayerSessionManager::SessionState::Scheduled);
}

TEST_F(Calls, ACallWaitsForANewSessionIfOnlyTheServerKnewThatTheOldOneHadExpired) {
    OpenSession();
    clock.SetDate(server->Now() - 86'400);
    Post("buy");  // the answer sets the client's clock back, so the session seems to last a day longer
    ASSERT_TRUE(UntilSucceeded(1));
    SpendInBackground(7200);
    clock.SetDate(server->Now() + 86'400);
    Post("buy");
    EXPECT_TRUE(UntilSucceeded(2));
}

TEST_F(Calls, AServerThatSendsExpiredSessionsIsAskedWithGrowingPauses) {
    grovenova::GameApiResponse expired;
    expired.MutableGameState()->MutableSessionState();
    expired.MutableNotifications()->Add()->MutableSession()->MutableSessionUpdated()->SetSessionToken("old");
    server->Script("session/v1/init", {Response::Of(expired)}, 3);
    OpenSession();
    StepFor(20);
    ASSERT_EQ(sendTimes.size(), 4u);
    for (int i = 0; i < 3; ++i)
        EXPECT_NEAR(sendTimes[i + 1] - sendTimes[i], 0.5 * (1 << i), 0.12);
    EXPECT_EQ(Get<PlayerSessionManager>().State(), PlayerSessionManager::SessionState::Scheduled);
}

TEST_F(Calls, NewGameDataEndsTheSessionOnlyOutsideABattle) {
    OpenSession();
    server->Change([](GameServer::World& world) { world.content.SetPart("LivesConfig", "new"); });
    standing.isInCombat = true;
    Engine::VirtualClock::Advance(49 * 60);
    StepFor(1);
    EXPECT_EQ(server->Requests("session").size(), 1u);
    Engine::VirtualClock::Advance(2 * 60);
    StepFor(1);
    EXPECT_EQ(server->Requests("session/v1/renew").size(), 1u);
    EXPECT_TRUE(router.errors.empty());

    standing.isInCombat = false;
    Engine::VirtualClock::Advance(51 * 60);
    ASSERT_TRUE(StepUntil([&] { return !router.errors.empty(); }));
    EXPECT_TRUE(std::exchange(router.errors, {})[0].IsCode(ClientErrorCode::GameDataVersionOutOfDate));
}

TEST_F(Calls, AFailedSessionCallStaysUnderWayUntilItsRetrySucceeds) {
    server->Script("session/v1/init", {Response{502}}, 3);
    Get<IBackendAuthenticationProvider>().SignInAnonymously({});
    Get<SessionInitializeApi>().CreateSessionToken([&] { succeeded.push_back("session"); });
    ASSERT_TRUE(StepUntil([&] { return !router.errors.empty(); }));
    Get<SessionInitializeApi>().CreateSessionToken({});
    const auto routed = std::exchange(router.errors, {});
    EXPECT_TRUE(routed.at(1).IsCode(ClientErrorCode::NetworkBusy));

    routed[0].RetryableObject()->Retry({}, routed[0]);
    ASSERT_TRUE(UntilSucceeded(1));
    EXPECT_TRUE(Get<PlayerSessionDataModel>().IsReady());
}

TEST_F(Calls, NoCallInProgressCallsBackAfterASoftReboot) {
    OpenSession();
    server->Script("buy-paused", {Response{500}});
    server->Script("buy-held", {Response{}, Delivery::HeldBack});
    Post("buy-paused", {GameServerCallType::Parallel});
    ASSERT_TRUE(StepUntil([&] { return Get<INetworkStatsProvider>().RetriesPendingCount == 1; }));
    Post("buy-held");
    Post("buy-waiting");
    ASSERT_TRUE(StepUntil([&] { return !server->Requests("buy-held").empty(); }));

    for (int reboot = 0; reboot < 3; ++reboot) {
        Boot();
        server->ReleaseHeld();
        StepFor(2);
    }
    EXPECT_TRUE(succeeded.empty() && failures.empty());
    EXPECT_EQ(server->Requests("buy").size(), 2u);
}

TEST_F(Calls, AnAnswerLostAfterTheWriteIsReplayedAndNotChargedTwice) {
    OpenSession();
    server->Script("buy", {.delivery = Delivery::Dropped}, 3);
    Post("buy?what=seeds");
    NextFailure();

    RestartServer();
    Boot();
    OpenSession();
    Run(Get<BootGameServerRetryProcessor>());
    const GameServer::Request replayed = server->Requests("buy").at(0);
    EXPECT_EQ(replayed.Header("vantor-persisted-retry"), "True");
    EXPECT_EQ(replayed.Header("content-type"), "") << "it has no body";
    EXPECT_EQ(replayed.query.at("what"), "seeds");
    EXPECT_EQ(purchases, 1);
    EXPECT_EQ(StoredRequests(), 0u);
}

TEST_F(Calls, AReplayHasTheBodyAndTheVersionOfTheFirstSend) {
    OpenSession();
    server->Script("buy", {.delivery = Delivery::Dropped}, 3);
    SetNameRequest request;
    *request.MutableRequest()->Add() = "Fern";
    GameServerCallFactory::Instance<Call>(Uri(server->GameServerBaseUrl() + "buy"))
        ->Start(
            request, [](const auto&) {}, [this](const TallowError& error) { failures.push_back(error); },
            HttpMethod::Post);
    NextFailure();
    auto& persister = Get<GameServerNetworkRequestPersister>();
    GameServerNetworkRequest stored = persister.FindAll().at(0).second;
    stored.SetClientVersion("0.9");  // the client has been updated since
    persister.Save(stored);

    Run(Get<BootGameServerRetryProcessor>());
    const GameServer::Request replayed = server->Requests("buy").back();
    EXPECT_EQ(replayed.Header("vantor-persisted-retry"), "True");
    EXPECT_EQ(replayed.Header("x-client-version"), "0.9");
    EXPECT_EQ(replayed.method, "POST");
    EXPECT_EQ(replayed.body, request.SerializeAsString());
}

TEST_F(Calls, AStoredRequestCanNeitherSendTheTokenElsewhereNorDeleteOtherFiles) {
    OpenSession();
    PlayerFiles::Write(playerFolder + "/lives", "five");
    char name = 'a';
    for (const char* uri : {"https://other.example/buy", "http://a.example//other.example/x", " "}) {
        GameServerNetworkRequest stored;
        stored.SetId("../lives");
        stored.SetUri(uri);
        stored.SetHttpMethod("Post");
        PlayerFiles::Write(playerFolder + "/GameServerNetworkRequests/" + name++, stored.SerializeAsString());
    }
    sendTimes.clear();
    Run(Get<BootGameServerRetryProcessor>());
    EXPECT_EQ(sendTimes.size(), 1u);
    EXPECT_EQ(purchases, 1);
    EXPECT_EQ(StoredRequests(), 0u);
    EXPECT_EQ(PlayerFiles::Read(playerFolder + "/lives"), "five");
}

}  // namespace

}  // namespace Tallow

#include <nlohmann/json.hpp>
#include <thread>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/network/calls/ServerClock.h"
#include "client/network/http/IHttpRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"
#include "client/network/remotelog/HttpKitContextLogger.h"
#include "client/network/remotelog/RemoteLogLogger.h"
#include "client/network/remotelog/RemoteLogText.h"
#include "client/persistence/records/LogStoreCache.h"
#include "client/persistence/records/Records_testing.h"
#include "engine/core/DeviceClock.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

// Receives the uploads in place of the server, and keeps them until the test answers them.
struct LogService final : Larkhill::Object, IHttpRequestCoordinator {
    int32_t Process(std::shared_ptr<NetworkRequest> request) override {
        uploads.push_back(std::move(request));
        return 0;
    }
    bool Cancel(int32_t) override { return false; }

    void Answer(int32_t status) { uploads.back()->OnRequestFinished({.HttpResponseCode = status}); }

    std::vector<std::string> LastMessages() const {
        std::vector<std::string> messages;
        std::istringstream body(*uploads.back()->Payload);
        for (std::string line; std::getline(body, line);)
            messages.push_back(nlohmann::json::parse(line)["message"]);
        return messages;
    }

    std::vector<std::shared_ptr<NetworkRequest>> uploads;
};

class RemoteLog : public RecordsTest {
  protected:
    RemoteLog() { Restart(); }
    ~RemoteLog() override {
        TallowLog::Reset();
        errors.clear();
    }

    void Restart() {
        Stop();
        TallowLog::Reset();
        TallowLog::Logger().AddOutputHandler(RemoteLogLogAppender());
        Start([&](Larkhill::TestModule& module) {
            module.Install<RemoteLogModule>();
            module.BindInterfaceFromTo<IServerClock, ServerClock>();
            module.BindInterfaceFromTo<INetworkRequestFactory, NetworkRequestFactory>();
            module.BindInterfaceToInstance<IHttpRequestCoordinator>(service);
        });
        Get<LogStoreCache>().Initialize({});
    }

    void Enable(int32_t maxErrors = 1001) {
        Overrides().Ints.SetValue(NamedInts::RemoteLogMaxEventsError, maxErrors);
        Overrides().Strings.SetValue(NamedStrings::RemoteLogToken, "secret");
        Overrides().Throttles.SetValue(NamedThrottles::RemoteLogLogger, ThrottleStatus::Enabled);
        identity.RefreshIdentity();
    }

    static void Frames() {
        for (int frame = 0; frame < 3; ++frame)
            Engine::Step(0);
    }

    void LogAfter(double seconds, const std::string& message) {
        clock.Advance(seconds);
        TallowLog::Error(LogCategory::Network, message);
        Frames();
    }

    Engine::VirtualClock clock;
    LogService service;
};

TEST(RemoteLogText, LosesItsPrefixesAndIsCutBetweenCharacters) {
    EXPECT_EQ(RemoteLogText::StripPrefixes("[12.34] [09:05:07.0042] [Error] Api: [a-b] [] [[é_1]  x] [open"),
              "Api: [a-b] [] [x] [open");
    const std::tuple<const char*, int32_t, const char*> cuts[] = {
        {"añb", 6, "añb"},
        {"añb", 5, "añ\n (and 1 more chars truncated...)"},
        {"a\U0001F331b", 4, "a\n (and 3 more chars truncated...)"},
        {"a", -1, "\n (and 1 more chars truncated...)"},
    };
    for (const auto& [line, maxBytes, cut] : cuts)
        EXPECT_EQ(RemoteLogText::Truncate(line, maxBytes), cut);
}

TEST_F(RemoteLog, EachLineIsSentUntilItHasArrived) {
    Enable();
    LogAfter(10, "one");
    EXPECT_TRUE(service.uploads.empty());
    LogAfter(10, "two");
    LogAfter(20, "during an upload that fails");
    EXPECT_EQ(service.uploads.size(), 1u);
    service.Answer(500);

    LogAfter(20, "four");
    EXPECT_THAT(service.LastMessages(), ElementsAre("one", "two", "during an upload that fails", "four"));
    LogAfter(1, "during a good one");
    service.Answer(200);
    LogAfter(20, "six");
    EXPECT_THAT(service.LastMessages(), ElementsAre("during a good one", "six"));
    service.Answer(200);
    EXPECT_FALSE(PlayerFiles::Exists(recordsFolder + "/swap.local"));
}

TEST_F(RemoteLog, AFailedUploadIsLoggedWithItsDetailsButWithoutTheToken) {
    Enable();
    LogAfter(20, "x");
    const std::shared_ptr<NetworkRequest> upload = service.uploads.at(0);
    EXPECT_EQ(upload->Uri.AbsolutePath(), "/bulk/secret/tag/grove3-prod");
    service.Answer(200);

    const DateTime start = DateTime::UtcNow();
    clock.Advance(20.25);
    HttpKitContextLogger::LogFailedRequestWithContext({.OriginalNetworkRequest = upload, .RetryCount = 2},
                                                      start, DateTime::UtcNow(), "");
    Frames();
    const std::string body = *service.uploads.at(1)->Payload;
    EXPECT_THAT(body, testing::StartsWith(R"({"level":"SUPER","category":"Network","stream":"release_1",)"));
    EXPECT_THAT(
        body,
        testing::HasSubstr(
            R"("timestamp":"2026-01-05T12:00:40.250Z","message":"Failed network request data","mdc":{)"
            R"("request-uri":"https://logs.example/bulk/xxxx/tag/grove3-prod","start-time":"01/05/2026 12:00:20",)"
            R"("end-time":"01/05/2026 12:00:40","duration":20250.0,"attempt":3,)"));
    EXPECT_THAT(body, testing::HasSubstr(R"("time-to-first-byte":-1.0,"isNetworkStatusKnown")"));
    EXPECT_THAT(body, testing::EndsWith("\"vantorplat-persona-id\":\"7\"}}\n"));
}

TEST_F(RemoteLog, LinesOfALevelStopAtItsCapAndDebugLinesBeginWithTheSession) {
    Enable(1);
    for (const char* message : {"first", "second", "beyond the cap"}) {
        LogAfter(20, message);
        service.Answer(200);
    }
    EXPECT_THAT(service.LastMessages(), ElementsAre("second"));

    TallowLog::Log(LogLevel::Debug, LogCategory::Ui, "in the boot");
    Frames();
    Get<GameEventManager>().Broadcast(GameEvents::Application::SessionStart);
    TallowLog::Log(LogLevel::Debug, LogCategory::Ui, "in the session");
    Frames();
    EXPECT_THAT(service.LastMessages(), ElementsAre("in the session"));
}

TEST_F(RemoteLog, OnlyTheChosenShareOfPlayersKeepsItsLines) {
    Enable();
    Overrides().Floats.SetValue(NamedFloats::RemoteLogOptInPercent, 0.25f);
    for (auto [id, isIn] :
         {std::pair{"124", true}, {"125", false}, {"-99", true}, {"99x", true}, {"99", false}}) {
        LogAfter(0, "line");
        identity.personaId = id;
        identity.RefreshIdentity();
        EXPECT_EQ(RemoteLogLogger::IsEnabled(), isIn) << id;
        EXPECT_EQ(Get<LogStoreCache>().LogCount() > 0, isIn) << id;
    }
}

TEST_F(RemoteLog, TheQueueOutlivesASoftRebootDuringWhichThreadsLog) {
    LogAfter(0, "bad \xFF byte");
    testing::internal::CaptureStderr();
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([] {
                for (int line = 0; line < 200; ++line)
                    TallowLog::Warn(LogCategory::Audio, "busy");
            });
        for (int boot = 0; boot < 3; ++boot) {
            Restart();
            Frames();
        }
    }
    for (int line = 0; line < RemoteLogLogger::MaxEventsPending; ++line)
        TallowLog::Warn(LogCategory::Audio, "until it is full");
    testing::internal::GetCapturedStderr();
    Enable();
    LogAfter(20, "dropped");
    EXPECT_EQ(service.LastMessages().front(), "bad \uFFFD byte");
    EXPECT_EQ(service.LastMessages().size(), 1000u);
}

}  // namespace
}  // namespace Tallow

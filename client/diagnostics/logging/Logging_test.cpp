#include <atomic>
#include <thread>

#include "client/diagnostics/logging/LogAppenders.h"
#include "client/diagnostics/logging/LogFilter.h"
#include "client/diagnostics/logging/LoggingPrefs.h"
#include "client/foundation/files/DataFolder_testing.h"
#include "client/foundation/files/FileUtils.h"
#include "client/foundation/log/Log_testing.h"
#include "engine/core/DeviceClock.h"
#include "shared/meta/LogFilterConfiguration.proto.h"
#include "sim/logging/TallowSimLog.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::MatchesRegex;

class Logging : public testing::Test {
  protected:
    ~Logging() override {
        TallowLog::StopListening(listening);
        TallowLog::Reset();
        Engine::Log::SetConsoleLevel(Engine::Log::Level::Info);
    }

    static bool ConsoleShowsInfo() {
        testing::internal::CaptureStderr();
        Engine::Log::Info("news");
        return !testing::internal::GetCapturedStderr().empty();
    }

    TemporaryDataFolder dataFolder;
    std::vector<std::string> lines;
    const int listening =
        TallowLog::Listen([this](const auto&, const std::string& line) { lines.push_back(line); });
};

TEST_F(Logging, ALineContainsItsTimeLevelCategoryAndContext) {
    struct StoreApi : Larkhill::Object {
    } api;
    Engine::VirtualClock clock;
    TallowLog::Logger().AddFormatter(TimeSinceStartupFormatter(0, DateTime::UtcNow()));
    clock.Advance(5.999);
    TallowLog::Exception(LogCategory::Network, std::out_of_range("far"), &api);
    TallowLog::Reset();
    TallowLog::Error(LogCategory::Ui, "text");
    EXPECT_THAT(
        lines,
        ElementsAre(MatchesRegex(
                        R"(\[5\.99\] \[[0-9:.]{13}\] \[Exception\] \[Network\] StoreApi: out_of_range: far)"),
                    MatchesRegex(R"(\[[0-9:.]{13}\] \[Error\] \[Ui\] text)")));
}

TEST_F(Logging, ChosenLevelsHoldAfterARestart) {
    const auto restart = [] {
        TallowLog::Reset();
        LoggingPrefs::Initialize();
    };
    Preferences::SetText("LogLevel", "debug");  // not a level's exact name, so it is ignored
    LoggingPrefs::SaveNewLogLevel(LogCategory::Network, LogLevel::Debug);
    restart();
    EXPECT_EQ(TallowLog::GetLevel(), LogLevel::Error);
    EXPECT_TRUE(TallowLog::Logger().IsEnabled(LogLevel::Debug, int32_t(LogCategory::Network)));
    EXPECT_TRUE(ConsoleShowsInfo());

    LoggingPrefs::SaveNewLogLevel(LogCategory::Network, std::nullopt);
    LoggingPrefs::SaveNewLogLevel("wARN");
    EXPECT_THROW(LoggingPrefs::SaveNewLogLevel("Verbose"), std::invalid_argument);
    restart();
    EXPECT_EQ(TallowLog::GetLevel(), LogLevel::Warn);
    EXPECT_FALSE(TallowLog::Logger().IsEnabled(LogLevel::Debug, int32_t(LogCategory::Network)));
    EXPECT_FALSE(ConsoleShowsInfo());
}

TEST_F(Logging, AnotherLoggerCanBePipedIntoAFileOfTheClientsLog) {
    Engine::VirtualClock clock;
    TallowLog::Logger().AddOutputHandler(TimestampedFileLogAppender(dataFolder.Path() + "/log", "TallowLog"));
    Brindle::Logging::Logger other;
    other.AddOutputHandler(PipeToTallowLogOutputHandler());
    other.Log(LogLevel::Warn, TallowSimCoreLib::Game::SimLogCategory::System, "from the battle");

    const std::filesystem::path file = *std::filesystem::directory_iterator(dataFolder.Path() + "/log");
    EXPECT_THAT(file.filename().string(), MatchesRegex(R"(TallowLog_26_01_0[56]-[0-9]{2}_[0-9]{2}_00\.txt)"));
    EXPECT_THAT(*Larkhill::FileUtils::ReadFile(file), testing::EndsWith("[Warn] [System] from the battle\n"));
}

TEST_F(Logging, ThreadsMayLogWhileTheLoggerIsReset) {
    testing::internal::CaptureStderr();
    std::atomic<int> heard = 0;
    {
        std::vector<std::jthread> threads;
        for (int i = 0; i < 4; ++i)
            threads.emplace_back([](std::stop_token stop) {
                while (!stop.stop_requested())
                    TallowLog::Error(LogCategory::Audio, "busy");
            });
        for (int boot = 0; boot < 20; ++boot) {
            TallowLog::Reset();
            const int before = heard;
            TallowLog::SetLevel(LogCategory::Audio, LogLevel::Info);
            TallowLog::Logger().AddOutputHandler([&](const auto&, const std::string&) { ++heard; });
            while (heard == before)
                std::this_thread::yield();
        }
    }
    testing::internal::GetCapturedStderr();
    EXPECT_THAT(lines, testing::Each(testing::EndsWith("busy")));
}

TEST(LogFilters, FilterOutLinesThatAreExcludedAndNotIncluded) {
    LogFilterProvider provider;
    EXPECT_TRUE(provider.IsFiltered(LogLevel::Debug, "Ui", "", "text"));
    EXPECT_FALSE(provider.IsFiltered(LogLevel::Info, "Ui", "", "text"));
    provider.Initialize(nullptr);
    EXPECT_FALSE(provider.IsFiltered(LogLevel::Debug, "Ui", "", "text"));

    LogFilterConfiguration configuration;
    configuration.MutableFilters()->Add()->SetPattern("re?try");
    provider.Initialize(&configuration);
    EXPECT_FALSE(provider.IsFiltered(LogLevel::Info, "Network", "", "failed"));

    auto& exclusion = *configuration.MutableFilters()->Add();
    exclusion.SetExclude(true);
    exclusion.SetCategory("Network");
    exclusion.SetLevel("no level");
    provider.Initialize(&configuration);
    EXPECT_TRUE(provider.IsFiltered(LogLevel::Info, "Network", "", "failed"));
    EXPECT_FALSE(provider.IsFiltered(LogLevel::Info, "Network", "", "will retry soon"));
    EXPECT_FALSE(provider.IsFiltered(LogLevel::Info, "Ui", "", "failed"));

    exclusion.SetPattern("(");
    EXPECT_THROW(provider.Initialize(&configuration), std::invalid_argument);
}

}  // namespace
}  // namespace Tallow

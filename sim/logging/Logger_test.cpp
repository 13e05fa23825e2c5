/*
 * Checks which lines a Logger lets through, how it puts them together and how it cuts them. The
 * fixture gives each test a fresh logger whose handler collects finished lines, without
 * formatters, so a line is the bare message until a test adds some. The last test goes through
 * TallowSimLog instead and therefore works on a logger that the whole process shares.
 */
#include "sim/logging/Logger.h"

#include <gmock/gmock.h>

#include <stdexcept>

#include "sim/logging/TallowSimLog.h"

namespace Brindle::Logging {

using TallowSimCoreLib::Game::SimLogCategory;
using testing::ElementsAre;

class LoggerTest : public testing::Test {
  protected:
    LoggerTest() {
        _logger.AddOutputHandler(
            [this](const LogEntry&, const std::string& line) { _lines.push_back(line); });
    }

    Logger _logger;
    std::vector<std::string> _lines;
};

TEST_F(LoggerTest, WritesOnlyLinesOfItsLevelAndCategories) {
    // The mask is 4 and System is 2, so they have no bit in common and the first line is dropped
    // even though its level is high enough.
    _logger.SetLogCategories(static_cast<int32_t>(SimLogCategory::Messaging));
    _logger.SetLogLevel(LogLevel::Error);
    _logger.Log(LogLevel::Error, SimLogCategory::System, "other category");
    _logger.Log(LogLevel::Warn, SimLogCategory::Messaging, "low");
    _logger.Log(LogLevel::Error, SimLogCategory::Messaging, "high");
    _logger.Log(LogLevel::Super, SimLogCategory::Messaging, "always");
    _logger.SetLogCategories(static_cast<int32_t>(SimLogCategory::All));
    // None is 0 and shares no bit even with the mask All.
    _logger.Log(LogLevel::Error, SimLogCategory::None, "no category");
    EXPECT_THAT(_lines, ElementsAre("high", "always"));
}

TEST_F(LoggerTest, SortsThePartsOfALineByPriority) {
    // Added in the order 400, 100, 300, 200, so the expected line can come only from sorting.
    _logger.AddFormatter(TypeFormatter()).AddFormatter(TimestampFormatter());
    _logger.AddFormatter(CategoryFormatter()).AddFormatter(LogLevelFormatter());
    _logger.Log(LogLevel::Info, SimLogCategory::GameSystems, "text");
    _logger.Log(LogLevel::Warn, SimLogCategory::AI, "text", "WaveSystem");
    // Milliseconds stay below 1000, so the first of the four digits is 0.
    const std::string time = R"(\[[0-9]{2}:[0-9]{2}:[0-9]{2}\.0[0-9]{3}\] )";
    EXPECT_THAT(_lines, ElementsAre(testing::MatchesRegex(time + R"(\[Info\] \[GameSystems\] text)"),
                                    testing::MatchesRegex(time + R"(\[Warn\] \[AI\] WaveSystem: text)")));
}

TEST_F(LoggerTest, LetsACategoryHaveALevelOfItsOwn) {
    const auto ai = static_cast<int32_t>(SimLogCategory::AI);
    _logger.SetLogLevel(LogLevel::Error);
    _logger.SetCategorySpecificLogLevel(ai, LogLevel::Debug);
    _logger.Log(LogLevel::Debug, SimLogCategory::AI, "own level");
    _logger.Log(LogLevel::Debug, SimLogCategory::System, "common level");
    _logger.UnsetCategorySpecificLogLevel(ai);
    // With its own level gone, AI falls back to Error and this line is dropped.
    _logger.Log(LogLevel::Debug, SimLogCategory::AI, "common level again");
    EXPECT_THAT(_lines, ElementsAre("own level"));
}

TEST_F(LoggerTest, CutsLinesOnlyForChunkedHandlers) {
    std::vector<std::string> chunks;
    _logger.AddChunkedOutputHandler(
        [&](const LogEntry&, const std::string& chunk) { chunks.push_back(chunk); });
    _logger.SetMaxLogLength(4);
    _logger.Log(LogLevel::Info, SimLogCategory::AI, "0123456789");
    // The chunked handler is not called for an empty line, while the ordinary one gets it once.
    _logger.Log(LogLevel::Info, SimLogCategory::AI, "");
    EXPECT_THAT(chunks, ElementsAre("0123", "4567", "89"));
    EXPECT_THAT(_lines, ElementsAre("0123456789", ""));
}

TEST_F(LoggerTest, WritesACategoryWithoutANameAsItsNumber) {
    // 6 combines System (2) and Messaging (4). It passes the default mask, but ToString has no
    // case for it.
    _logger.AddFormatter(CategoryFormatter()).Log(LogLevel::Info, SimLogCategory(6), "text");
    EXPECT_THAT(_lines, ElementsAre("[6] text"));
}

TEST(TallowSimLog, WritesAnExceptionAboveErrorsAndOnlyInItsCategories) {
    namespace SimLog = TallowSimCoreLib::Game::TallowSimLog;
    std::vector<std::string> lines;
    SimLog::Logger().AddOutputHandler(
        [&](const LogEntry&, const std::string& line) { lines.push_back(line); });
    SimLog::AddDefaultFormatters();
    // Exception is the highest level, so Error is filtered out while exceptions still pass.
    SimLog::SetLevel(LogLevel::Exception);
    SimLog::SetCategories(SimLogCategory::AI);
    SimLog::Error(SimLogCategory::AI, "too low");
    SimLog::Exception(SimLogCategory::System, std::runtime_error("other category"));
    SimLog::Exception(SimLogCategory::AI, std::runtime_error("no lane"), "Planner");
    // Removes the handler that refers to the local `lines`, since the shared logger lives on after
    // this test.
    LogFactory::ResetLogger(SimLog::LogName);
    EXPECT_THAT(lines, ElementsAre(testing::EndsWith("] [Exception] [AI] Planner: no lane")));
}

}  // namespace Brindle::Logging

#include "client/debug/game/system/DeveloperUtilities.h"

#include <gtest/gtest.h>

#include "engine/core/DeviceClock.h"

namespace Tallow {

TEST(DebugNameGenerator, UsesA12HourClock) {
    Engine::VirtualClock clock;
    EXPECT_EQ(DebugNameGenerator::Generate(), "Tallow 260105120000");
    clock.Advance(3600 + 5 * 60 + 9);
    EXPECT_EQ(DebugNameGenerator::Generate(), "Tallow 260105010509");
}

TEST(GitUtility, JoinsTheLinesThatAProgramWrites) {
    EXPECT_EQ(GitUtility::GetOutputOfExternalProcess(
                  "sh", {"-c", "pwd; echo ' '; echo no >&2; echo main; exit 3"}, "/"),
              "/main");
    EXPECT_EQ(GitUtility::GetOutputOfExternalProcess("echo", {"$HOME; x"}), "$HOME; x");
    EXPECT_THROW(GitUtility::GetOutputOfExternalProcess("no-such-program", {}), std::system_error);
}

}  // namespace Tallow

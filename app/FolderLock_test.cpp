#include "app/FolderLock.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <map>
#include <thread>

#include "engine/platform/Links.h"

namespace Tallow {
namespace {

enum Outcome { Plays, LeavesItToAnother, Fails };

// Whoever gets the folder is a while on its way to its window, which answers the others.
Outcome StartGame(const std::string& folder) {
    using namespace std::chrono_literals;
    try {
        const std::optional<FolderLock> lock = FolderLock::TakeUnlessRunning(folder, "grove3://open");
        if (!lock) return LeavesItToAnother;
        std::this_thread::sleep_for(300ms);
        for (int look = 0; look < 30; ++look, std::this_thread::sleep_for(20ms))
            Engine::Links::TakePassedOn();
        return Plays;
    } catch (const std::exception&) {
        return Fails;
    }
}

TEST(FolderLock, OfSeveralStartsAtOnceOnePlaysAndTheOthersLeaveItToThatOne) {
    std::string folder = std::filesystem::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    constexpr int kStarts = 5;
    for (int start = 0; start < kStarts; ++start)
        if (fork() == 0) _exit(StartGame(folder));
    std::map<int, int> counts;
    for (int status; wait(&status) > 0;)
        ++counts[WEXITSTATUS(status)];
    EXPECT_EQ(counts, (std::map<int, int>{{Plays, 1}, {LeavesItToAnother, kStarts - 1}}));
    EXPECT_TRUE(std::filesystem::is_empty(folder)) << "a link waits for the next start";
    std::filesystem::remove_all(folder);
}

}  // namespace
}  // namespace Tallow

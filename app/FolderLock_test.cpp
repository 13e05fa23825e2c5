#include "app/FolderLock.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <thread>

#include "engine/platform/Links.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;

enum Outcome { Plays, LeavesItToAnother, Fails };

// Tries to start the game. If this start gets the lock, it waits for 300 ms, as long as the real game needs
// to open its window, and then takes the links that the other starts have passed on to it.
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

TEST(FolderLock, LetsOnlyOneOfSeveralStartsPlay) {
    std::string folder = fs::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    constexpr int kStarts = 5;
    for (int start = 0; start < kStarts; ++start)
        if (fork() == 0) _exit(StartGame(folder));
    std::map<int, int> counts;
    for (int status; wait(&status) > 0;)
        ++counts[WEXITSTATUS(status)];
    EXPECT_EQ(counts, (std::map<int, int>{{Plays, 1}, {LeavesItToAnother, kStarts - 1}}));
    EXPECT_TRUE(fs::is_empty(folder)) << "a link waits for the next start";
    fs::remove_all(folder);
}

// A data folder from somebody else may contain symbolic links to files outside of it.
TEST(FolderLock, RefusesStraysBeforeAnythingInTheFolderChanges) {
    std::string scratch = fs::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(scratch.data()));
    const fs::path folder = scratch + "/data", outside = scratch + "/outside";
    fs::create_directory(outside);
    fs::permissions(outside, fs::perms::all);
    const auto linkTo = [](const fs::path& target) {
        return [=](const fs::path& place) { fs::create_symlink(target, place); };
    };
    const struct {
        const char* place;
        std::function<void(const fs::path&)> make;
    } strays[] = {
        {"personae", linkTo(outside)},
        {"second-start", linkTo("/etc/hostname")},
        {"EngineCache/Content", linkTo("../personae")},
        {"Persistence/PlayerData/7/lives", linkTo("nowhere")},
        {"preferences.json", [](const fs::path& place) { mkfifo(place.c_str(), 0600); }},
        {"log/a b", [](const fs::path& place) { mknod(place.c_str(), S_IFSOCK | 0600, 0); }},
    };
    for (const auto& [name, make] : strays) {
        SCOPED_TRACE(name);
        const fs::path place = folder / name;
        fs::create_directories(place.parent_path());
        make(place);
        try {
            FolderLock::TakeUnlessRunning(folder, "");
            ADD_FAILURE() << "it plays";
        } catch (const FolderLock::Stray& stray) {
            EXPECT_TRUE(std::string_view(stray.what()).ends_with(place.native())) << stray.what();
        }
        EXPECT_EQ(fs::status(outside).permissions(), fs::perms::all);
        EXPECT_TRUE(fs::remove(place));
    }
    EXPECT_TRUE(FolderLock::TakeUnlessRunning(folder, ""));
    fs::remove_all(scratch);
}

TEST(FolderLock, AcceptsHardLinksAndFoldersWithOddNamesOrRights) {
    std::string folder = fs::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    std::ofstream(folder + "/file") << "bytes";
    fs::create_hard_link(folder + "/file", folder + "/same file");
    fs::create_directories(folder + "/second-start/a folder");
    fs::create_directory(folder + "/lost+found");
    fs::create_symlink("/", folder + "/lost+found/link");
    fs::permissions(folder + "/lost+found", fs::perms::none);
    fs::permissions(folder, fs::perms::all);
    const uid_t user = geteuid();
    // If the test runs as root, act as another user, because root may enter every folder.
    ASSERT_EQ(seteuid(user ? user : 65534), 0);
    EXPECT_TRUE(FolderLock::TakeUnlessRunning(folder, ""));
    ASSERT_EQ(seteuid(user), 0);
    fs::permissions(folder + "/lost+found", fs::perms::owner_all);
    fs::remove_all(folder);
}

TEST(FolderLock, HidesNewFilesFromOtherUsers) {
    std::string folder = fs::temp_directory_path() / "grove-XXXXXX";
    ASSERT_TRUE(mkdtemp(folder.data()));
    ASSERT_TRUE(FolderLock::TakeUnlessRunning(folder, ""));
    std::ofstream(folder + "/file") << "bytes";
    EXPECT_EQ(fs::status(folder + "/file").permissions(), fs::perms::owner_read | fs::perms::owner_write);
    fs::remove_all(folder);
}

}  // namespace
}  // namespace Tallow

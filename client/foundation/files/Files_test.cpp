#include <gmock/gmock.h>
#include <sys/inotify.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/files/PlayerFileFlusher.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/foundation/log/Log_testing.h"
#include "engine/core/Frame.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Input.h"
#include "engine/platform/Preferences.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;
namespace FileUtils = Larkhill::FileUtils;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Optional;

class Files : public testing::Test {
  protected:
    Files() {
        fs::remove_all(folder);
        fs::create_directories(folder);
        Engine::DataPath::Set(folder);
    }
    ~Files() override {
        PlayerFiles::Flush();
        fs::remove_all(folder);
    }

    // The same for a test that starts itself again, and another for each other one that runs meanwhile.
    const std::string folder = fs::read_symlink("/proc/self/exe").string() + "." +
                               testing::UnitTest::GetInstance()->current_test_info()->name();
    const std::string record = folder + "/Persistence/7/tutorial";
    std::vector<std::string> errors;
    LoggedErrorCollector collector{errors};
};

// Files may not grow beyond that while it exists: for want of a full disk.
class SmallDisk {
  public:
    explicit SmallDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &_old);
        rlimit limit{size, _old.rlim_max};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~SmallDisk() { setrlimit(RLIMIT_FSIZE, &_old); }

  private:
    rlimit _old;
};

TEST_F(Files, AreReadAsTheyWereWrittenLast) {
    EXPECT_EQ(PlayerFiles::Read(record), std::nullopt);
    for (int i = 0; i < 50; ++i) {
        PlayerFiles::Write(record, std::to_string(i));
        PlayerFiles::Write(record + "2", std::string(i, 'x'));
        EXPECT_THAT(PlayerFiles::Read(record), Optional(std::to_string(i)));
    }
    PlayerFiles::Delete(record + "2");
    EXPECT_EQ(PlayerFiles::Read(record + "2"), std::nullopt);

    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("49")));
    EXPECT_FALSE(fs::exists(record + "2"));
    EXPECT_THROW(PlayerFiles::Read(folder), fs::filesystem_error);
}

TEST_F(Files, KeepTheirOldContentIfTheProgramDiesInMidWrite) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    PlayerFiles::Write(record, "old");
    PlayerFiles::Flush();
    EXPECT_EXIT(
        {
            SmallDisk disk(1 << 16);  // to write more is deadly
            PlayerFiles::Write(record, std::string(1 << 20, 'x'));
            PlayerFiles::Flush();
        },
        testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_THAT(PlayerFiles::Read(record), Optional(std::string("old")));
}

TEST_F(Files, AreTriedAgainWhenTheDiskWasFull) {
    auto* oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    const std::string content(1 << 20, 'x');
    PlayerFiles::Write(record, "old");
    PlayerFiles::Flush();
    {
        SmallDisk disk(1 << 16);
        PlayerFiles::Write(record, content);
        PlayerFiles::Flush();
    }
    Engine::Step(0.1f);
    EXPECT_THAT(errors, testing::Contains(HasSubstr("Can't save: File too large [" + record)));
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("old")));
    EXPECT_THAT(PlayerFiles::Read(record), Optional(content));

    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(content));
    std::signal(SIGXFSZ, oldHandler);
}

TEST_F(Files, AreOnTheDiskWhenTheClientIsPausedQuitsOrIsReset) {
    Larkhill::Boot([](Larkhill::TestModule& module) {
        module.BindConcreteType<PlayerFileFlusher>(Larkhill::Scope::EAGER_SINGLETON);
    });
    PlayerFiles::Write(record, std::string(1 << 20, 'x'));
    Engine::Preferences::SetInt("streak", 3);
    Engine::Input::Post({Engine::InputEvent::Kind::Paused});
    Engine::Step(0.1f);
    EXPECT_EQ(fs::file_size(record), 1u << 20);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("streak")));

    Engine::Preferences::SetInt("volume", 4);
    ExitUtil::CleanExit();
    Engine::Step(0.1f);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("volume")));

    Engine::Preferences::SetInt("lives", 5);
    Larkhill::Generation::Current()->Reset();
    Engine::Step(0.1f);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("lives")));
}

TEST_F(Files, AreOnTheDiskAfterAHardExit) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(
        {
            PlayerFiles::Write(folder + "/busy", std::string(4 << 20, 'x'));  // the record waits behind it
            PlayerFiles::Write(record, "last words");
            Engine::Preferences::SetInt("streak", 3);
            ExitUtil::HardExit();
        },
        testing::ExitedWithCode(0), "");
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("last words")));
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("streak")));
}

TEST_F(Files, ReachTheDiskInTheOrderInWhichTheyWereWritten) {
    const int watch = inotify_init1(IN_NONBLOCK);
    inotify_add_watch(watch, folder.c_str(), IN_MOVED_TO);
    PlayerFiles::Write(folder + "/busy", std::string(4 << 20, 'x'));  // the others wait behind it
    for (const char* name : {"/inventory", "/lives", "/inventory"})
        PlayerFiles::Write(folder + name, "bytes");
    PlayerFiles::Flush();

    std::vector<std::string> names;
    alignas(inotify_event) char events[1024];
    for (ssize_t at = 0, size = read(watch, events, sizeof events); at < size;) {
        const auto* event = reinterpret_cast<const inotify_event*>(events + at);
        names.push_back(event->name);
        at += sizeof(inotify_event) + event->len;
    }
    close(watch);
    EXPECT_THAT(names, ElementsAre("busy", "inventory", "lives", "inventory"));
}

TEST_F(Files, FileUtilsSaysWhyAFolderCannotBeMade) {
    EXPECT_TRUE(FileUtils::CreateDirectory(folder + "/a/b"));
    EXPECT_TRUE(FileUtils::CreateDirectory(folder + "/a/b/"));
    FileUtils::CreateFile(folder + "/a/file", "\xEF\xBB\xBFtext");
    EXPECT_THAT(FileUtils::ReadFile(folder + "/a/file"), Optional(std::string("text")));
    EXPECT_THAT(errors, testing::IsEmpty());

    EXPECT_FALSE(FileUtils::CreateDirectory(folder + "/a/file"));
    EXPECT_FALSE(FileUtils::CreateDirectory(folder + "/a/file/b/c"));
    EXPECT_THAT(errors,
                ElementsAre(HasSubstr("exists: True"),
                            HasSubstr("exists: False\nExisting partial path: " + folder + "/a/file\n")));

    FileUtils::DeletePath(folder + "/a");
    FileUtils::DeleteFile(folder + "/a/file");
    EXPECT_FALSE(fs::exists(folder + "/a"));
    EXPECT_THROW(FileUtils::CreateFile(folder + "/a/file", "text"), fs::filesystem_error);
}

TEST(FileUtils, JoinsPaths) {
    EXPECT_EQ(FileUtils::JoinPaths({"a", "", "b/", "/c"}), "a/b//c");
    EXPECT_EQ(FileUtils::JoinPaths({"/root", "x"}), "/root/x");
    EXPECT_EQ(FileUtils::JoinPaths({"", ""}), "");
    EXPECT_EQ(FileUtils::FormatPath("a") + FileUtils::FormatPath("b/") + FileUtils::FormatPath(""), "a/b/");
    EXPECT_EQ(FileUtils::WebRequestPathFixer("/a"), "file:///a");
    EXPECT_EQ(FileUtils::WebRequestPathFixer("jar:file:///a.apk!/b"), "jar:file:///a.apk!/b");
}

}  // namespace
}  // namespace Tallow

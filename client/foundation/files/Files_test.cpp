#include <gmock/gmock.h>
#include <sys/resource.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <functional>
#include <nlohmann/json.hpp>
#include <thread>

#include "client/foundation/files/FileJournal.h"
#include "client/foundation/files/FileUtils.h"
#include "client/foundation/files/PlayerFileFlusher.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/preferences/Preferences.h"
#include "engine/core/Frame.h"
#include "engine/fields/FieldList.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/Input.h"
#include "engine/platform/SafeFile.h"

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

    // Loads a file with a parser that accepts any content.
    static std::optional<std::string> Load(const std::string& path) {
        std::optional<std::string> loaded;
        PlayerFiles::Load(path, [&](const std::string& bytes) {
            loaded = bytes;
            return true;
        });
        return loaded;
    }

    // A death test starts a second process, which must get the same folder. Tests that run at the same time
    // must get different folders.
    const std::string folder = fs::read_symlink("/proc/self/exe").string() + "." +
                               testing::UnitTest::GetInstance()->current_test_info()->name();
    const std::string record = folder + "/Persistence/7/tutorial";
    std::vector<std::string> errors;
    LoggedErrorCollector collector{errors};
};

// Simulates a full disk: while this exists, no file can grow beyond `size`.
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

TEST_F(Files, AreOnTheDiskSoonAfterTheirFrame) {
    PlayerFiles::Write(record, "now");
    Engine::Step(0);
    for (int wait = 0; wait < 10000 && !PlayerFiles::Unsaved(record).empty(); ++wait)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("now")));
}

TEST_F(Files, KeepTheirOldContentIfTheProgramDiesInMidWrite) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    PlayerFiles::Write(record, "old");
    PlayerFiles::Flush();
    EXPECT_EXIT(
        {
            SmallDisk disk(1 << 16);  // a write beyond this size ends the process
            PlayerFiles::Write(record, std::string(1 << 20, 'x'));
            PlayerFiles::Flush();
        },
        testing::KilledBySignal(SIGXFSZ), "");
    EXPECT_THAT(PlayerFiles::Read(record), Optional(std::string("old")));
}

TEST_F(Files, AreWrittenAgainAfterTheDiskWasFull) {
    auto* oldHandler = std::signal(SIGXFSZ, SIG_IGN);
    const std::string content(1 << 20, 'x');
    const auto writeToFullDisk = [&] {
        SmallDisk disk(1 << 16);
        PlayerFiles::Write(record, content);
        PlayerFiles::Flush();
    };
    PlayerFiles::Write(record, "old");
    PlayerFiles::Flush();
    writeToFullDisk();
    Engine::Step(0.1f);
    EXPECT_THAT(errors, testing::Contains(HasSubstr("Can't save: File too large [" + folder)));
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("old")));
    EXPECT_THAT(PlayerFiles::Read(record), Optional(content));

    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(content));

    writeToFullDisk();
    PlayerFiles::Write(record, "newest");
    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("newest")));
    std::signal(SIGXFSZ, oldHandler);
}

TEST_F(Files, AreOnTheDiskWhenTheClientIsPausedQuitsOrIsReset) {
    Larkhill::Boot([](Larkhill::TestModule& module) {
        module.BindConcreteType<PlayerFileFlusher>(Larkhill::Scope::EAGER_SINGLETON);
    });
    PlayerFiles::Write(record, std::string(1 << 20, 'x'));
    Preferences::SetInt("streak", 3);
    Engine::Input::Post({Engine::InputEvent::Kind::Paused});
    Engine::Step(0.1f);
    EXPECT_EQ(fs::file_size(record), 1u << 20);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("streak")));

    Preferences::SetInt("volume", 4);
    ExitUtil::CleanExit();
    Engine::Step(0.1f);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("volume")));

    Preferences::SetInt("lives", 5);
    Larkhill::Generation::Current()->Reset();
    Engine::Step(0.1f);
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("lives")));
}

TEST_F(Files, AreOnTheDiskAfterAHardExit) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT(
        {
            PlayerFiles::Write(folder + "/busy", std::string(4 << 20, 'x'));  // keeps the disk busy
            PlayerFiles::Write(record, "last words");
            Preferences::SetInt("streak", 3);
            ExitUtil::HardExit();
        },
        testing::ExitedWithCode(0), "");
    EXPECT_THAT(FileUtils::ReadFile(record), Optional(std::string("last words")));
    EXPECT_THAT(FileUtils::ReadFile(folder + "/preferences.json"), Optional(HasSubstr("streak")));
}

// Copies the data folder before each change of a file. Each copy is what would be left if the program were
// killed at that moment.
class Moments {
  public:
    explicit Moments(std::string folder) : _folder(std::move(folder)) {
        Engine::SafeFile::Watch([this] { Keep(); });
    }
    ~Moments() { Engine::SafeFile::Watch({}); }

    void Keep() {
        kept.push_back(_folder + ".moment" + std::to_string(kept.size()));
        fs::remove_all(kept.back());
        fs::copy(_folder, kept.back(), fs::copy_options::recursive);
    }

    std::vector<std::string> kept;

  private:
    const std::string _folder;
};

TEST_F(Files, OfOneFrameReachTheDiskTogetherOrNotAtAll) {
    const auto write = [this](const char* lives, const char* coins, bool hasDebts) {
        PlayerFiles::Write(folder + "/Persistence/7/lives", lives);
        PlayerFiles::Write(folder + "/coins", coins);
        hasDebts ? PlayerFiles::Write(folder + "/debts", "300") : PlayerFiles::Delete(folder + "/debts");
        Engine::Step(0);
    };
    write("0", "700", true);
    PlayerFiles::Flush();
    std::vector<std::string> moments;
    {
        Moments watched(folder);
        write("5", "400", false);
        write("4", "400", false);
        PlayerFiles::Flush();
        watched.Keep();
        moments = watched.kept;
    }

    std::vector<std::string> found;
    for (const std::string& moment : moments) {
        Engine::DataPath::Set(moment);
        PlayerFiles::Recover();
        const std::string state = *FileUtils::ReadFile(moment + "/Persistence/7/lives") +
                                  *FileUtils::ReadFile(moment + "/coins") +
                                  FileUtils::ReadFile(moment + "/debts").value_or("-");
        if (found.empty() || found.back() != state) found.push_back(state);
        EXPECT_FALSE(FileJournal(moment).HasChanges());
        fs::remove_all(moment);
    }
    // The state after the first frame is missing if both frames were written to the disk together.
    EXPECT_THAT(found,
                testing::AnyOf(ElementsAre("0700300", "5400-", "4400-"), ElementsAre("0700300", "4400-")));
}

TEST_F(Files, ComeBackIfTheyAreLostButNotIfTheGameHasDeletedThem) {
    PlayerFiles::Recover();
    const std::string persistence = folder + "/Persistence";
    const struct {
        const char* name;
        std::function<void()> remove;
        bool comesBack;
    } cases[] = {{"lost", [&] { fs::remove(record); }, true},
                 {"emptied", [&] { fs::resize_file(record, 0); }, true},
                 {"deleted", [&] { PlayerFiles::Delete(record); }, false},
                 {"deleted from the disk", [&] { PlayerFiles::Discard(record), fs::remove(record); }, false},
                 {"deleted with its folder",
                  [&] { PlayerFiles::Discard(persistence), fs::remove_all(persistence); }, false}};
    for (const auto& [name, remove, comesBack] : cases) {
        PlayerFiles::Write(record, "bytes");
        PlayerFiles::Write(folder + "/coins", "500");
        PlayerFiles::Flush();
        remove();
        PlayerFiles::Flush();
        PlayerFiles::Recover();
        EXPECT_EQ(Load(record), comesBack ? std::optional<std::string>("bytes") : std::nullopt) << name;
    }
}

TEST_F(Files, AreNotDeletedIfAFileOutsideOfTheDataFolderIsDiscarded) {
    const std::string name = fs::path(folder).filename().string() + ".outside";
    fs::create_directories(folder + "/" + name);
    PlayerFiles::Discard(folder + ".outside");
    EXPECT_TRUE(fs::exists(folder + "/" + name));
}

TEST_F(Files, HaveTheirOldOrTheirNewContentIfTheProgramIsKilledWhileItWritesOneFile) {
    PlayerFiles::Recover();
    const std::optional<std::string> contents[] = {"30", "300", "3", std::nullopt, "5"};
    for (size_t next = 1; next < std::size(contents); ++next) {
        const auto store = [&](const std::optional<std::string>& content) {
            content ? PlayerFiles::Write(record, *content) : PlayerFiles::Delete(record);
            PlayerFiles::Flush();
        };
        store(contents[next - 1]);
        std::vector<std::string> moments;
        {
            Moments watched(folder);
            store(contents[next]);
            watched.Keep();
            moments = watched.kept;
        }
        std::vector<std::optional<std::string>> found;
        for (const std::string& moment : moments) {
            Engine::DataPath::Set(moment);
            PlayerFiles::Recover();
            const std::string recovered = moment + "/Persistence/7/tutorial";
            found.push_back(Load(recovered));
            fs::remove(recovered);
            EXPECT_EQ(Load(recovered), found.back()) << "the copy differs from the file";
            fs::remove_all(moment);
        }
        Engine::DataPath::Set(folder);
        found.erase(std::unique(found.begin(), found.end()), found.end());
        EXPECT_THAT(found, ElementsAre(contents[next - 1], contents[next]));
    }
}

// Acts like an earlier version of the game, which carries out and deletes the journal, and changes files but
// not their copies. If the earlier version is killed, it may leave the journal `left`.
TEST_F(Files, ThatAnEarlierVersionHasChangedOrDeletedAreNotReplacedByTheirOlderCopies) {
    const std::string coins = folder + "/coins", journal = folder + "/journal";
    const std::string lives = "\xA1\x65lives\x41\x35";  // {"lives": "5"}
    for (const std::string& left : {std::string(), lives, lives + "damaged"}) {
        SCOPED_TRACE(testing::PrintToString(left));
        PlayerFiles::Recover();
        PlayerFiles::Write(record, "all lessons");
        PlayerFiles::Write(coins, "500");
        PlayerFiles::Delete(folder + "/lives");
        PlayerFiles::Flush();
        FileUtils::CreateFile(coins, "50");
        fs::remove(record);
        const auto entries = nlohmann::json::from_cbor(*FileUtils::ReadFile(journal));
        for (const auto& entry : entries.items())
            fs::remove(folder + "/" + entry.key());
        fs::remove(journal);
        if (!left.empty()) FileUtils::CreateFile(journal, left);
        for (int start = 0; start < 2; ++start) {
            PlayerFiles::Recover();
            EXPECT_THAT(Load(coins), Optional(std::string("50")));
            EXPECT_EQ(Load(record), std::nullopt);
            EXPECT_EQ(Load(folder + "/lives"),
                      left == lives ? std::optional<std::string>("5") : std::nullopt);
        }
    }
}

// The same disk error may hit the journal and a record.
TEST_F(Files, ThatAreDamagedComeBackEvenIfTheJournalIsLostOrHasAWrongLetter) {
    const auto isWhole = [](std::string_view bytes) { return bytes == "all lessons"; };
    for (const char* journal : {"", "\xA1\x6B\x63opies/marl\xF6"}) {
        PlayerFiles::Recover();
        PlayerFiles::Write(record, "all lessons");
        PlayerFiles::Flush();
        FileUtils::CreateFile(record, "all l\xFFssons");
        fs::remove(folder + "/journal");
        if (*journal) FileUtils::CreateFile(folder + "/journal", journal);
        PlayerFiles::Recover();
        EXPECT_EQ(PlayerFiles::Load(record, isWhole), Engine::FileState::Loaded);
    }
}

TEST_F(Files, ThatCannotBeWrittenWaitInTheJournalWithoutDelayingOtherFiles) {
    const std::string blocked = folder + "/blocked";
    const auto storeWithBlocked = [&](const char* coins) {
        fs::create_directories(blocked + "/by a folder");
        PlayerFiles::Write(blocked, "bytes");
        PlayerFiles::Write(folder + "/coins", coins);
        PlayerFiles::Flush();
        Engine::Step(0);
        EXPECT_THAT(std::exchange(errors, {}),
                    ElementsAre(HasSubstr("Can't save: Is a directory [" + blocked)));
        EXPECT_THAT(FileUtils::ReadFile(folder + "/coins"), Optional(std::string(coins)));
        EXPECT_THAT(PlayerFiles::Read(blocked), Optional(std::string("bytes")));
        EXPECT_TRUE(FileJournal(folder).HasChanges());
        fs::remove_all(blocked);
    };
    storeWithBlocked("1");
    PlayerFiles::Discard(blocked);
    PlayerFiles::Recover();
    EXPECT_FALSE(fs::exists(blocked)) << "it came back";

    storeWithBlocked("2");
    PlayerFiles::Write(folder + "/coins", "3");
    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(blocked), Optional(std::string("bytes")));
    EXPECT_FALSE(FileJournal(folder).HasChanges());
}

// A data folder may come from somebody else, so its journal can't be trusted.
TEST_F(Files, AJournalThatIsDamagedOrLeavesTheDataFolderIsSetAsideAndDoesNothing) {
    const auto naming = [](const std::string& path) {
        const nlohmann::json bytes = nlohmann::json::binary({'e', 'v', 'i', 'l'});
        std::string journal;
        nlohmann::json::to_cbor({{"coins", bytes}, {path, bytes}}, journal);
        return journal;
    };
    const std::string outside = folder + ".outside";
    fs::create_directories(outside);
    const std::string name = fs::path(outside).filename();
    PlayerFiles::Recover();
    PlayerFiles::Write(record, "bytes");
    PlayerFiles::Flush();
    std::string kept;
    for (const std::string& journal :
         {std::string("damaged"), std::string(), naming("cut").substr(0, 20), naming("long") + "er",
          std::string(200'000, '\x81'), std::string(200'000, '\x5F'),
          "\xA1\x61x" + std::string(200'000, '\x5F'), naming("../" + name + "/file"),
          naming("a/../../" + name + "/file"), naming(outside + "/file"), naming(".."), naming("")}) {
        SCOPED_TRACE(testing::PrintToString(journal.substr(0, 100)));
        FileUtils::CreateFile(folder + "/journal", journal);
        PlayerFiles::Recover();
        EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("journal is damaged")));
        PlayerFiles::Recover();
        EXPECT_TRUE(PlayerFiles::HasCopy(record));
        if (!journal.empty()) kept = journal;
        EXPECT_THAT(FileUtils::ReadFileBytes(folder + "/journal.damaged"), Optional(kept));
        EXPECT_FALSE(fs::exists(folder + "/coins"));
        EXPECT_TRUE(fs::is_empty(outside));
    }
    fs::remove_all(outside);

    FileUtils::CreateFile(folder + "/journal", naming("sub/file"));
    PlayerFiles::Recover();
    EXPECT_THAT(FileUtils::ReadFile(folder + "/sub/file"), Optional(std::string("evil")));
}

// The test can't mount a disk in the data folder, so it uses a link to a folder on another disk instead.
TEST_F(Files, CanBeInAFolderThatIsOnAnotherDisk) {
    const std::string disk = "/dev/shm/" + fs::path(folder).filename().string();
    fs::create_directories(disk);
    fs::create_directory_symlink(disk, folder + "/Persistence");
    PlayerFiles::Write(record, "there");
    PlayerFiles::Write(folder + "/coins", "here");
    PlayerFiles::Flush();
    EXPECT_THAT(FileUtils::ReadFile(disk + "/7/tutorial"), Optional(std::string("there")));
    EXPECT_FALSE(FileJournal(folder).HasChanges());
    fs::remove_all(disk);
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

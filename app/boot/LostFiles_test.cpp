#include <linux/capability.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>

#include "app/boot/Boot_testing.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {
namespace {

namespace fs = std::filesystem;
using testing::HasSubstr;

class LostFiles : public BootTest {
  protected:
    fs::path At(const std::string& file) const { return fs::path(player.DataFolder()) / file; }
    fs::path FileOnServer() const {
        return fs::directory_iterator(At("server/players"))->path().parent_path() /
               fs::directory_iterator(At("server/players"))->path().stem();  // removes ".copy", if any
    }

    void Replace(const fs::path& file, std::string_view bytes) const {
        Engine::SafeFile::Replace(file, bytes, file.string() + "~");
    }
};

// Makes a file unreadable while this object exists, even if the tests run as root.
class Unreadable {
  public:
    explicit Unreadable(fs::path file) : _file(std::move(file)) {
        fs::permissions(_file, fs::perms::none);
        syscall(SYS_capget, &_header, _rights);
        __user_cap_data_struct fewer[] = {_rights[0], _rights[1]};
        fewer[0].effective &= ~(1 << CAP_DAC_OVERRIDE | 1 << CAP_DAC_READ_SEARCH);
        syscall(SYS_capset, &_header, fewer);
    }
    Unreadable(const Unreadable&) = delete;
    ~Unreadable() {
        syscall(SYS_capset, &_header, _rights);
        EXPECT_EQ(fs::status(_file).permissions(), fs::perms::none) << _file << " was replaced";
        fs::permissions(_file, fs::perms::owner_read | fs::perms::owner_write);
    }

  private:
    const fs::path _file;
    __user_cap_header_struct _header = {_LINUX_CAPABILITY_VERSION_3, 0};
    __user_cap_data_struct _rights[2] = {};
};

TEST_F(LostFiles, AnUnreadableFileEndsTheStartAndIsNotReplaced) {
    player.UseFullBoot();
    player.ReachHub();
    const std::string id = PlayerId();
    player.Quit();
    for (const fs::path& file : {At("backend/user"), At("preferences.json"), At("personae/age.json"),
                                 At("Persistence/PlayerData/" + id + "/lives"), FileOnServer()}) {
        const Unreadable unreadable(file);
        EXPECT_THAT([&] { player.Start(); }, testing::ThrowsMessage<std::exception>(HasSubstr(file)));
    }
    player.ReachHub();
    EXPECT_EQ(PlayerId(), id);
}

TEST_F(LostFiles, DoNotOccurIfTheDataFolderBecomesALink) {
    player.ReachHub();
    const std::string id = PlayerId(), elsewhere = player.DataFolder() + ".elsewhere";
    player.Kill();
    fs::rename(player.DataFolder(), elsewhere);
    fs::create_directory_symlink(elsewhere, player.DataFolder());
    for (const bool isFullBoot : {false, true}) {
        player.UseFullBoot(isFullBoot);
        player.ReachHub();
        EXPECT_EQ(PlayerId(), id);
        player.Quit();
    }
    EXPECT_TRUE(fs::is_symlink(player.DataFolder()));
}

TEST_F(LostFiles, OtherUsersCannotReadTheDataFolder) {
    umask(022);
    player.UseFullBoot();
    player.ReachHub();
    player.Quit();
    for (const auto& entry : fs::recursive_directory_iterator(player.DataFolder()))
        EXPECT_EQ(entry.status().permissions() & (fs::perms::group_all | fs::perms::others_all),
                  fs::perms::none)
            << entry.path();
}

TEST_F(LostFiles, AnUnwritableLogStoreDoesNotPreventTheStart) {
    player.ReachHub();
    player.Quit();
    fs::remove(At("Persistence/swap.local"));
    fs::create_directory(At("Persistence/swap.local"));
    player.ExpectError("swap.local");
    player.ReachHub();
}

TEST_F(LostFiles, ADamagedPlayerIdIsRestoredFromTheLatestRecords) {
    player.ReachHub();
    const std::string id = PlayerId();
    player.Quit();
    const fs::path older = At("Persistence/PlayerData/0ther/lives");
    Replace(older, "");
    fs::last_write_time(older, fs::file_time_type::clock::now() - std::chrono::hours(1));
    player.ExpectError("user is damaged, and was set aside");
    std::string kept;
    for (const std::string& damaged : {id.substr(0, 9), std::string(), id, std::string("\xff\xfe\n"),
                                       // one wrong character: a letter, the newline, a newline inside the id
                                       "x" + id.substr(1) + "\n1790000000\n", id + "x1790000000\n",
                                       id.substr(0, 9) + "\n" + id.substr(10) + "\n1790000000\n"}) {
        Replace(At("backend/user"), damaged);
        player.ReachHub();
        EXPECT_EQ(PlayerId(), id);
        if (!damaged.empty()) kept = damaged;
        EXPECT_EQ(Engine::SafeFile::Read(At("backend/user.damaged")), kept);
        player.Quit();
    }
}

TEST_F(LostFiles, ADamagedPlayerFileOnTheServerDoesNotPreventTheStart) {
    player.UseFullBoot();
    player.ReachHub();
    player.Quit();
    const fs::path file = FileOnServer();
    const std::string bytes = Engine::SafeFile::Read(file).value();
    player.ExpectError("is damaged, and was set aside");
    for (const std::string& damaged : {bytes.substr(0, bytes.size() / 2), bytes + "sixsix"}) {
        Replace(file, damaged);
        player.ReachHub();
        player.Quit();
        EXPECT_GE(fs::file_size(file), bytes.size());
    }
}

}  // namespace
}  // namespace Tallow

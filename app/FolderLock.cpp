#include "app/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>
#include <utility>

#include "engine/platform/Links.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

int Open(const std::string& folder) {
    umask(077);  // other users must not read the files, which hold a birth date
    fs::create_directories(folder);
    // Without this check, the game would fail only when it saves.
    const bool isWritable = faccessat(AT_FDCWD, folder.c_str(), W_OK, AT_EACCESS) == 0;
    const int file = isWritable ? open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC) : -1;
    if (file < 0)
        throw fs::filesystem_error("Can't use the data folder", folder,
                                   std::error_code(errno, std::generic_category()));
    return file;
}

void RequireNoStrays(const fs::path& folder) {
    // A folder that we can't enter is harmless, such as "lost+found" at the top of a disk.
    if (faccessat(AT_FDCWD, folder.c_str(), X_OK, AT_EACCESS) != 0) return;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) {
        switch (entry.symlink_status().type()) {
            case fs::file_type::directory:
                RequireNoStrays(entry);
                break;
            case fs::file_type::regular:
            case fs::file_type::not_found:  // a temporary file of another start, deleted since it was listed
                break;
            default:
                throw FolderLock::Stray("Neither a file nor a folder: " + entry.path().string());
        }
    }
}

}  // namespace

// Delegates to the other constructor, so that the destructor frees the folder even if this constructor
// throws.
FolderLock::FolderLock(std::string path) : FolderLock(path, Open(path)) {
    if (flock(_file, LOCK_EX | LOCK_NB) != 0)
        throw Taken("The game is running already with the data folder " + _path);
    RequireNoStrays(_path);
    // Earlier versions let other users read the folder "personae". Take that right away.
    std::error_code ignored;
    fs::permissions(_path + "/personae", fs::perms::group_all | fs::perms::others_all,
                    fs::perm_options::remove, ignored);
}

FolderLock::FolderLock(FolderLock&& other) noexcept
    : _path(std::move(other._path)), _file(std::exchange(other._file, -1)) {}

FolderLock::~FolderLock() {
    if (_file >= 0) close(_file);
}

std::optional<FolderLock> FolderLock::TakeUnlessRunning(const std::string& path, const std::string& link) {
    using Clock = std::chrono::steady_clock;
    Engine::Links::SetSharedFolder(path);
    const auto end = Clock::now() + std::chrono::seconds(10);
    for (bool isPassedOn = false;; std::this_thread::sleep_for(std::chrono::milliseconds(50))) {
        try {
            FolderLock lock(path);
            // If another game was running until now, a link that was passed on to it may still be there. Take the
            // link, so that this game follows it.
            Engine::Links::TakePassedOn();
            return lock;
        } catch (const Taken&) {
            if (!std::exchange(isPassedOn, true))
                Engine::Links::PassOn(link);
            else if (!Engine::Links::IsPassedOn())
                return {};
            else if (Clock::now() > end && Engine::Links::TakePassedOn())
                throw;
        }
    }
}

}  // namespace Tallow

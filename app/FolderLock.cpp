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

// What lies in the folder is for this user alone, such as a birth date.
FolderLock::FolderLock(std::string path) : _path(std::move(path)) {
    umask(077);
    std::filesystem::create_directories(_path);
    std::error_code ignored;  // earlier versions made this one readable for all
    std::filesystem::permissions(_path + "/personae", std::filesystem::perms::owner_all, ignored);
    // A game that can't save would only find out once it is played.
    const bool isWritable = faccessat(AT_FDCWD, _path.c_str(), W_OK, AT_EACCESS) == 0;
    _file = isWritable ? open(_path.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC) : -1;
    if (_file < 0)
        throw std::filesystem::filesystem_error("Can't use the data folder", _path,
                                                std::error_code(errno, std::generic_category()));
    if (flock(_file, LOCK_EX | LOCK_NB) == 0) return;
    close(_file);
    throw Taken("The game is running already with the data folder " + _path);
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
            Engine::Links::TakePassedOn();  // ours, or that of others who wait for the same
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

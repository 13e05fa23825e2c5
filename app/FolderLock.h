#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

namespace Tallow {

// Locks the data folder, because two running games would overwrite each other's files. A crash unlocks it.
class FolderLock {
  public:
    struct Taken : std::runtime_error {
        using runtime_error::runtime_error;
    };

    // Thrown if the data folder contains something that is neither a file nor a folder. A symbolic link from
    // somebody else could make us read, write and delete files elsewhere. FolderLock checks the whole folder
    // for this, so no other code has to.
    struct Stray : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit FolderLock(std::string path);  // throws Taken, Stray or filesystem_error
    FolderLock(FolderLock&& other) noexcept;
    ~FolderLock();

    // Returns nullopt if the game is running already. The running game then shows its window and follows the
    // link. Waits for a game that is just starting or closing.
    static std::optional<FolderLock> TakeUnlessRunning(const std::string& path, const std::string& link);

    const std::string& Path() const { return _path; }

  private:
    FolderLock(std::string path, int file) : _path(std::move(path)), _file(file) {}

    std::string _path;
    int _file;
};

}  // namespace Tallow

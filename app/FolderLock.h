#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

namespace Tallow {

// The data folder for this program alone: two would overwrite each other's records. The system frees it
// however we end.
class FolderLock {
  public:
    struct Taken : std::runtime_error {
        using runtime_error::runtime_error;
    };

    // Something in the folder is neither a file nor a folder. It may come from somebody else, and a link would lead
    // what we read, write and delete out of it. As this is looked for here, nobody behind us has to.
    struct Stray : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit FolderLock(std::string path);  // throws Taken and Stray
    FolderLock(FolderLock&& other) noexcept;
    ~FolderLock();

    // None if the game runs already, and shows itself and follows the link in our place. One that is just
    // starting or closing is waited for.
    static std::optional<FolderLock> TakeUnlessRunning(const std::string& path, const std::string& link);

    const std::string& Path() const { return _path; }

  private:
    FolderLock(std::string path, int file) : _path(std::move(path)), _file(file) {}

    std::string _path;
    int _file;
};

}  // namespace Tallow

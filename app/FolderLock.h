#pragma once

#include <optional>
#include <stdexcept>
#include <string>

namespace Tallow {

// The data folder for this program alone: two would overwrite each other's records. The system frees it
// however we end.
class FolderLock {
  public:
    struct Taken : std::runtime_error {
        using runtime_error::runtime_error;
    };

    explicit FolderLock(std::string path);  // throws Taken
    FolderLock(FolderLock&& other) noexcept;
    ~FolderLock();

    // None if the game runs already, and shows itself and follows the link in our place. One that is just
    // starting or closing is waited for.
    static std::optional<FolderLock> TakeUnlessRunning(const std::string& path, const std::string& link);

    const std::string& Path() const { return _path; }

  private:
    std::string _path;
    int _file;
};

}  // namespace Tallow

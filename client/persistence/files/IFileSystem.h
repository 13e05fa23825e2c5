#pragma once

#include <cstdint>
#include <iosfwd>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

enum class SearchOption { TopDirectoryOnly, AllDirectories };

// Reads and writes the device's files. All paths are full paths. A failure throws std::system_error. Files
// are written at once, so that the caller can catch this error; but a crash may leave them half written, so
// use a persister or PlayerFiles for data that a player would miss. All operations see the changes that are
// still in the queue of PlayerFiles.
class IFileSystem {
  public:
    using Loaded = Larkhill::Callback<std::optional<std::string>>;  // nullopt after an error, which is logged

    virtual bool FileExists(const std::string& path) const = 0;
    virtual std::string LoadFile(const std::string& path) const = 0;  // leaves out a byte-order mark
    virtual std::string LoadFileBinary(const std::string& path) const = 0;
    virtual void LoadFileAsync(const std::string& path, Loaded callback) = 0;  // calls back in a later frame
    virtual void LoadFileBinaryAsync(const std::string& path, Loaded callback) = 0;
    virtual std::unique_ptr<std::istream> CreateFileReader(const std::string& path) const = 0;
    virtual DateTime GetLastAccessTime(const std::string& path) const = 0;  // in local time
    virtual int64_t GetSize(const std::string& path) const = 0;

    virtual void WriteAllBytesWithHeaderToFile(const std::string& path, std::string_view data,
                                               std::string_view header) = 0;
    void WriteAllBytesToFile(const std::string& path, std::string_view data) {
        WriteAllBytesWithHeaderToFile(path, data, {});
    }
    void WriteAllTextToFile(const std::string& path, std::string_view text) {
        WriteAllBytesToFile(path, text);
    }
    virtual std::unique_ptr<std::ostream> CreateFileWriter(const std::string& path) = 0;
    virtual void SetIsReadOnly(const std::string& path, bool isReadOnly) = 0;
    virtual void CopyFile(const std::string& fromPath, const std::string& toPath, bool overwrite) = 0;
    virtual void Move(const std::string& fromPath, const std::string& toPath) = 0;  // throws if toPath exists
    virtual void DeleteFile(const std::string& path) = 0;  // a missing file is fine, a missing folder throws

    virtual bool DirectoryExists(const std::string& path) const = 0;
    virtual void CreateDirectory(const std::string& path) = 0;  // also creates missing parents
    virtual void DeleteDirectory(const std::string& path, bool recursive) = 0;
    // Returns the sorted full paths of the files whose names match `searchPattern`, which may contain "*" and
    // "?".
    virtual std::vector<std::string> GetFiles(const std::string& path, const std::string& searchPattern,
                                              SearchOption option) const = 0;
    std::vector<std::string> EnumerateFiles(const std::string& path) const {
        return GetFiles(path, "*", SearchOption::TopDirectoryOnly);
    }
    virtual std::vector<std::string> GetDirectories(const std::string& path) const = 0;
    static std::string GetDirectoryForFile(const std::string& path);
};

}  // namespace Tallow

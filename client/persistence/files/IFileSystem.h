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

// The device's storage, by full paths. What fails throws a std::system_error. Writes are made at once, so
// that the caller can catch that; what a player would miss goes through a persister or PlayerFiles instead.
// All operations see what is still queued there.
class IFileSystem {
  public:
    using Loaded = Larkhill::Callback<std::optional<std::string>>;  // none after a failure, which is logged

    virtual bool FileExists(const std::string& path) const = 0;
    virtual std::string LoadFile(const std::string& path) const = 0;  // without a byte-order mark
    virtual std::string LoadFileBinary(const std::string& path) const = 0;
    virtual void LoadFileAsync(const std::string& path, Loaded callback) = 0;  // in a later frame
    virtual void LoadFileBinaryAsync(const std::string& path, Loaded callback) = 0;
    virtual std::unique_ptr<std::istream> CreateFileReader(const std::string& path) const = 0;
    virtual DateTime GetLastAccessTime(const std::string& path) const = 0;  // local time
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
    virtual void Move(const std::string& fromPath, const std::string& toPath) = 0;  // never onto another
    virtual void DeleteFile(const std::string& path) = 0;  // the file may be missing, its folder not

    virtual bool DirectoryExists(const std::string& path) const = 0;
    virtual void CreateDirectory(const std::string& path) = 0;  // with all that are missing above it
    virtual void DeleteDirectory(const std::string& path, bool recursive) = 0;
    // Full paths, sorted. The pattern is for the file's name, with "*" and "?".
    virtual std::vector<std::string> GetFiles(const std::string& path, const std::string& searchPattern,
                                              SearchOption option) const = 0;
    std::vector<std::string> EnumerateFiles(const std::string& path) const {
        return GetFiles(path, "*", SearchOption::TopDirectoryOnly);
    }
    virtual std::vector<std::string> GetDirectories(const std::string& path) const = 0;
    static std::string GetDirectoryForFile(const std::string& path);
};

}  // namespace Tallow

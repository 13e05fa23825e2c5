#include "engine/platform/SafeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <mutex>
#include <shared_mutex>

namespace Engine {

namespace {

class Descriptor {
  public:
    Descriptor(const std::filesystem::path& path, int flags)
        : _path(path), _purpose(flags & O_WRONLY ? "Can't write" : "Can't read") {
        _number = open(path.c_str(), flags | O_CLOEXEC, 0600);
        Check(_number >= 0);
    }
    Descriptor(const Descriptor&) = delete;
    ~Descriptor() { close(_number); }

    void Write(std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t count = write(_number, bytes.data(), bytes.size());
            Check(count >= 0);
            bytes.remove_prefix(count);
        }
    }
    void Sync() { Check(fsync(_number) == 0); }

    std::string ReadAll() {
        std::string bytes;
        char part[64 << 10];
        while (true) {
            const ssize_t count = read(_number, part, sizeof part);
            Check(count >= 0);
            if (count == 0) return bytes;
            bytes.append(part, count);
        }
    }

  private:
    void Check(bool isGood) const {
        if (!isGood)
            throw std::filesystem::filesystem_error(_purpose, _path,
                                                    std::error_code(errno, std::system_category()));
    }

    const std::filesystem::path _path;
    const char* const _purpose;
    int _number;
};

// Syncs the folder of a file that has been created, renamed or deleted, because the file's name is
// stored there.
void SyncFolderOf(const std::filesystem::path& path) {
    Descriptor(path.parent_path(), O_RDONLY | O_DIRECTORY).Sync();
}

// The function that SafeFile::Watch has set, and its mutex. Never destroyed, because files are still written
// while the process ends.
struct Watching {
    std::shared_mutex mutex;
    std::function<void()> beforeChange;
}& watching = *new Watching;

// Exists while a file is being changed. Changes run in parallel, but one after the other while a test watches
// them (SafeFile::Watch).
class FileChange {
  public:
    FileChange() {
        if (!watching.beforeChange) return;
        _beside.unlock();
        _alone = std::unique_lock(watching.mutex);
        if (watching.beforeChange) watching.beforeChange();
    }

  private:
    std::shared_lock<std::shared_mutex> _beside{watching.mutex};
    std::unique_lock<std::shared_mutex> _alone;
};

}  // namespace

bool SafeFile::IsDiskFull(const std::error_code& error) {
    const bool isErrno =
        error.category() == std::generic_category() || error.category() == std::system_category();
    return isErrno && (error.value() == ENOSPC || error.value() == EDQUOT);
}

std::optional<std::string> SafeFile::Read(const std::filesystem::path& path) {
    if (!std::filesystem::exists(path)) return std::nullopt;  // `exists` throws if it can't tell
    return Descriptor(path, O_RDONLY).ReadAll();
}

void SafeFile::SetAside(const std::filesystem::path& path) {
    const FileChange change;
    if (std::filesystem::is_empty(path))
        std::filesystem::remove(path);
    else
        std::filesystem::rename(path, path.string() + ".damaged");
}

void SafeFile::Watch(std::function<void()> beforeChange) {
    const std::lock_guard alone(watching.mutex);
    watching.beforeChange = std::move(beforeChange);
}

// Syncs the bytes before the file gets its name, so that at any moment there is a whole file, old or new.
void SafeFile::Replace(const std::filesystem::path& path, std::string_view bytes,
                       const std::filesystem::path& unfinished) {
    const FileChange change;
    std::filesystem::create_directories(path.parent_path());
    {
        Descriptor file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        file.Sync();
    }
    std::filesystem::rename(unfinished, path);
    SyncFolderOf(path);
}

void SafeFile::Delete(const std::filesystem::path& path) {
    const FileChange change;
    if (std::filesystem::remove(path)) SyncFolderOf(path);
}

}  // namespace Engine

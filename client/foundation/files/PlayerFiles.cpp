#include "client/foundation/files/PlayerFiles.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <memory>
#include <mutex>
#include <system_error>
#include <thread>
#include <unordered_map>
#include <utility>

#include "client/foundation/files/FileUtils.h"
#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

using Content = std::shared_ptr<const std::string>;  // null for a file that is to be deleted

struct FileChange {
    std::string path;
    Content content;
    fs::path unfinished;  // where it is written first
};

void Save(const FileChange& change) {
    if (change.content)
        Engine::SafeFile::Replace(change.path, *change.content, change.unfinished);
    else
        Engine::SafeFile::Delete(change.path);
}

// One spelling for each file, without a separator at its end.
std::string NormalPath(const std::string& path) {
    return (fs::path(path) / "").lexically_normal().parent_path();
}

bool IsAtOrBelow(const std::string& path, const std::string& place) {
    return path.starts_with(place) && (path.size() == place.size() || path[place.size()] == '/');
}

class Writer {
  public:
    ~Writer() {
        {
            std::lock_guard lock(_mutex);
            _isEnding = true;
        }
        _wake.notify_one();
        _thread.join();
    }

    void Change(const std::string& path, Content content) {
        FileChange change{path, std::move(content), Engine::DataPath::Get() / "unfinished"};
        std::lock_guard lock(_mutex);
        _unsaved[path] = change;
        Enqueue(std::move(change));
    }

    // False if the disk has the newest.
    bool FindUnsaved(const std::string& path, Content& content) {
        std::lock_guard lock(_mutex);
        auto found = _unsaved.find(path);
        if (found == _unsaved.end()) return false;
        content = found->second.content;
        return true;
    }

    std::map<std::string, bool> UnsavedAt(const std::string& place) {
        std::map<std::string, bool> files;
        std::lock_guard lock(_mutex);
        for (const auto& [path, change] : _unsaved)
            if (IsAtOrBelow(path, place)) files.emplace(path, change.content != nullptr);
        return files;
    }

    void Discard(const std::string& place) {
        std::unique_lock lock(_mutex);
        std::erase_if(_queue, [&](const FileChange& change) { return IsAtOrBelow(change.path, place); });
        _saved.wait(lock, [&] { return _current.empty() || !IsAtOrBelow(_current, place); });
        std::erase_if(_unsaved, [&](const auto& file) { return IsAtOrBelow(file.first, place); });
    }

    void Flush() {
        std::unique_lock lock(_mutex);
        for (const auto& [path, change] : _unsaved)
            if (path != _current && !IsQueued(path)) Enqueue(change);
        _saved.wait(lock, [&] { return _queue.empty() && _current.empty(); });
    }

  private:
    bool IsQueued(const std::string& path) const {
        return std::ranges::count(_queue, path, &FileChange::path) > 0;
    }

    // Only the last in the queue may be replaced: else the new bytes would pass what was written before them.
    void Enqueue(FileChange change) {
        if (!_queue.empty() && _queue.back().path == change.path) _queue.pop_back();
        _queue.push_back(std::move(change));
        _wake.notify_one();
    }

    void Run() {
        std::unique_lock lock(_mutex);
        while (true) {
            _wake.wait(lock, [&] { return !_queue.empty() || _isEnding; });
            if (_queue.empty()) return;
            SaveNext(lock);
            _saved.notify_all();
        }
    }

    void SaveNext(std::unique_lock<std::mutex>& lock) {
        const FileChange change = std::move(_queue.front());
        const std::string path = _current = change.path;
        _queue.pop_front();

        lock.unlock();
        bool isSaved = true;
        try {
            Save(change);
        } catch (const std::system_error& exception) {
            isSaved = false;
            ApplicationExceptionObserver::Report(
                std::make_exception_ptr(fs::filesystem_error("Can't save", path, exception.code())));
        }
        lock.lock();
        _current.clear();

        if (isSaved && !IsQueued(path)) _unsaved.erase(path);
    }

    std::mutex _mutex;
    std::condition_variable _wake, _saved;
    std::unordered_map<std::string, FileChange> _unsaved;  // the newest of each path
    std::deque<FileChange> _queue;
    std::string _current;  // the path of the file that is being saved
    bool _isEnding = false;
    std::thread _thread{[this] { Run(); }};  // last: it uses all of the above
};

Writer& TheWriter() {
    static Writer writer;
    return writer;
}

}  // namespace

void PlayerFiles::Write(const std::string& path, std::string bytes) {
    TheWriter().Change(NormalPath(path), std::make_shared<const std::string>(std::move(bytes)));
}

void PlayerFiles::Delete(const std::string& path) { TheWriter().Change(NormalPath(path), nullptr); }

std::optional<std::string> PlayerFiles::Read(const std::string& path) {
    Content content;
    if (TheWriter().FindUnsaved(NormalPath(path), content))
        return content ? std::optional(*content) : std::nullopt;
    std::optional<std::string> bytes = Larkhill::FileUtils::ReadFileBytes(path);
    // Whoever took it for a new one would write over it.
    if (!bytes && fs::exists(path))
        throw fs::filesystem_error("Can't read", path, std::make_error_code(std::errc::io_error));
    return bytes;
}

bool PlayerFiles::Exists(const std::string& path) {
    Content content;
    if (TheWriter().FindUnsaved(NormalPath(path), content)) return content != nullptr;
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

std::map<std::string, bool> PlayerFiles::Unsaved(const std::string& place) {
    return TheWriter().UnsavedAt(NormalPath(place));
}

void PlayerFiles::Discard(const std::string& place) { TheWriter().Discard(NormalPath(place)); }

void PlayerFiles::Flush() { TheWriter().Flush(); }

}  // namespace Tallow

#include "client/foundation/files/PlayerFiles.h"

#include <fcntl.h>
#include <unistd.h>

#include <condition_variable>
#include <deque>
#include <filesystem>
#include <memory>
#include <mutex>
#include <string_view>
#include <system_error>
#include <thread>
#include <unordered_map>
#include <utility>

#include "client/foundation/files/FileUtils.h"
#include "engine/core/Frame.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

void Check(bool isGood) {
    if (!isGood) throw std::system_error(errno, std::system_category());
}

class Descriptor {
  public:
    Descriptor(const fs::path& path, int flags) : _number(open(path.c_str(), flags | O_CLOEXEC, 0600)) {
        Check(_number >= 0);
    }
    ~Descriptor() { close(_number); }

    void Write(std::string_view bytes) {
        while (!bytes.empty()) {
            const ssize_t count = write(_number, bytes.data(), bytes.size());
            Check(count >= 0);
            bytes.remove_prefix(count);
        }
    }
    void Sync() { Check(fsync(_number) == 0); }

  private:
    const int _number;
};

using Content = std::shared_ptr<const std::string>;  // null for a file that is to be deleted

// The bytes are on the disk before the file has its name: at any moment there is an old file or a new one.
void Replace(const fs::path& path, std::string_view bytes, const fs::path& unfinished) {
    fs::create_directories(path.parent_path());
    {
        Descriptor file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
        file.Write(bytes);
        file.Sync();
    }
    fs::rename(unfinished, path);
}

void Save(const fs::path& path, const Content& content, const fs::path& unfinished) {
    if (content)
        Replace(path, *content, unfinished);
    else if (!fs::remove(path))
        return;
    Descriptor(path.parent_path(), O_RDONLY | O_DIRECTORY).Sync();  // which file has the name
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
        fs::path unfinished = Engine::DataPath::Get() / "unfinished";
        std::lock_guard lock(_mutex);
        Unsaved& unsaved = _unsaved[path];
        unsaved.content = std::move(content);
        unsaved.unfinished = std::move(unfinished);
        Enqueue(path, unsaved);
    }

    // False if the disk has the newest.
    bool FindUnsaved(const std::string& path, Content& content) {
        std::lock_guard lock(_mutex);
        auto found = _unsaved.find(path);
        if (found == _unsaved.end()) return false;
        content = found->second.content;
        return true;
    }

    void Flush() {
        std::unique_lock lock(_mutex);
        for (auto& [path, unsaved] : _unsaved)
            if (path != _current) Enqueue(path, unsaved);
        _idle.wait(lock, [&] { return _queue.empty() && _current.empty(); });
    }

  private:
    struct Unsaved {
        Content content;
        fs::path unfinished;  // where it is written first
        bool isQueued = false;
    };

    void Enqueue(const std::string& path, Unsaved& unsaved) {
        if (!std::exchange(unsaved.isQueued, true)) _queue.push_back(path);
        _wake.notify_one();
    }

    void Run() {
        std::unique_lock lock(_mutex);
        while (true) {
            _wake.wait(lock, [&] { return !_queue.empty() || _isEnding; });
            if (_queue.empty()) return;
            SaveNext(lock);
            if (_queue.empty()) _idle.notify_all();
        }
    }

    void SaveNext(std::unique_lock<std::mutex>& lock) {
        const std::string path = _current = std::move(_queue.front());
        _queue.pop_front();
        Unsaved& unsaved = _unsaved[path];
        unsaved.isQueued = false;
        const Unsaved saved = unsaved;

        lock.unlock();
        std::error_code error;
        try {
            Save(path, saved.content, saved.unfinished);
        } catch (const std::system_error& exception) {
            error = exception.code();
        }
        lock.lock();
        _current.clear();

        if (error)
            Engine::Post(
                [=] { throw fs::filesystem_error("Can't save", path, error); });  // reported as any other
        else if (!unsaved.isQueued)
            _unsaved.erase(path);
    }

    std::mutex _mutex;
    std::condition_variable _wake, _idle;
    std::unordered_map<std::string, Unsaved> _unsaved;  // by path
    std::deque<std::string> _queue;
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
    TheWriter().Change(path, std::make_shared<const std::string>(std::move(bytes)));
}

void PlayerFiles::Delete(const std::string& path) { TheWriter().Change(path, nullptr); }

std::optional<std::string> PlayerFiles::Read(const std::string& path) {
    Content content;
    if (TheWriter().FindUnsaved(path, content)) return content ? std::optional(*content) : std::nullopt;
    std::optional<std::string> bytes = Larkhill::FileUtils::ReadFileBytes(path);
    // Whoever took it for a new one would write over it.
    if (!bytes && fs::exists(path))
        throw fs::filesystem_error("Can't read", path, std::make_error_code(std::errc::io_error));
    return bytes;
}

void PlayerFiles::Flush() { TheWriter().Flush(); }

}  // namespace Tallow

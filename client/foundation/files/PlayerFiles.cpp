#include "client/foundation/files/PlayerFiles.h"

#include <algorithm>
#include <condition_variable>
#include <filesystem>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>

#include "client/foundation/files/FileJournal.h"
#include "engine/platform/DataPath.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

namespace fs = std::filesystem;

namespace {

// Returns the path in its normal form, without a separator at its end.
std::string NormalPath(const std::string& path) {
    return (fs::path(path) / "").lexically_normal().parent_path();
}

std::string DataFolder() { return NormalPath(Engine::DataPath::Get()); }

bool IsAtOrBelow(const std::string& path, const std::string& place) {
    return path.starts_with(place) && (path.size() == place.size() || path[place.size()] == '/');
}

void Strike(FileChanges& changes, const std::string& place) {
    std::erase_if(changes, [&](const auto& change) { return IsAtOrBelow(change.first, place); });
}

using Content = FileChanges::mapped_type;

class Writer {
  public:
    ~Writer() {
        EndFrame();
        {
            std::lock_guard lock(_mutex);
            _isEnding = true;
        }
        _wake.notify_one();
        _thread.join();
    }

    void Change(const std::string& path, Content content) {
        const std::string folder = DataFolder();
        std::lock_guard lock(_mutex);
        _dataFolder = folder;
        _frame[path] = std::move(content);
    }

    void EndFrame() {
        std::lock_guard lock(_mutex);
        if (!_frame.empty()) ReleaseFrame();
    }

    // Completes the changes that were interrupted because the program was killed.
    void Recover() {
        const std::string folder = DataFolder();
        FileChanges changes = FileJournal(folder).Read();
        if (changes.empty()) return;
        {
            std::lock_guard lock(_mutex);
            _dataFolder = folder;
            _waiting = std::move(changes);
        }
        Flush();
    }

    // Returns the newest content of a file if that content is not on the disk yet, or else nullopt.
    std::optional<Content> FindUnsaved(const std::string& path) {
        std::lock_guard lock(_mutex);
        for (const FileChanges* changes : {&_frame, &_waiting, &_current})
            if (auto found = changes->find(path); found != changes->end()) return found->second;
        return std::nullopt;
    }

    std::map<std::string, bool> UnsavedAt(const std::string& place) {
        std::map<std::string, bool> files;
        std::lock_guard lock(_mutex);
        for (const FileChanges* changes : {&_frame, &_waiting, &_current})
            for (const auto& [path, content] : *changes)
                if (IsAtOrBelow(path, place)) files.emplace(path, content != nullptr);
        return files;
    }

    void Discard(const std::string& place) {
        std::unique_lock lock(_mutex);
        Strike(_frame, place);
        Strike(_waiting, place);
        const auto isAtPlace = [&](const auto& change) { return IsAtOrBelow(change.first, place); };
        _saved.wait(lock, [&] { return std::ranges::none_of(_current, isAtPlace); });
        // Changes in _current that could not be saved are back in _waiting, so remove them there once more.
        Strike(_waiting, place);

        // If saving the discarded changes has failed earlier, the journal on the disk may still contain them.
        // Saving now replaces or empties the journal.
        const FileJournal journal(_dataFolder);
        if (_isSaving || IsAtOrBelow(journal.File(), place) || !journal.HasChanges()) return;
        StartSaving();
        AwaitDisk(lock);
    }

    void Flush() {
        std::unique_lock lock(_mutex);
        ReleaseFrame();
        AwaitDisk(lock);
    }

  private:
    void ReleaseFrame() {
        _frame.merge(_waiting);  // if both contain the same file, keeps the newer change
        _waiting = std::exchange(_frame, {});
        StartSaving();
    }

    void StartSaving() {
        _isDue = true;
        _wake.notify_one();
    }

    void AwaitDisk(std::unique_lock<std::mutex>& lock) {
        _saved.wait(lock, [&] { return !_isDue && !_isSaving; });
    }

    void Run() {
        std::unique_lock lock(_mutex);
        while (true) {
            _wake.wait(lock, [&] { return _isDue || _isEnding; });
            if (!_isDue) return;
            SaveWaiting(lock);
            _saved.notify_all();
        }
    }

    void SaveWaiting(std::unique_lock<std::mutex>& lock) {
        const FileJournal journal(_dataFolder);
        _current = std::exchange(_waiting, {});
        _isDue = false;
        _isSaving = true;

        lock.unlock();
        FileChanges failed = journal.Store(_current);
        lock.lock();

        _waiting.merge(failed);  // the failed changes will be tried again, unless there are newer ones
        _current.clear();
        _isSaving = false;
    }

    std::mutex _mutex;
    std::condition_variable _wake, _saved;
    std::string _dataFolder;
    FileChanges _frame;    // the changes of the current frame
    FileChanges _waiting;  // earlier changes that still have to be saved
    FileChanges _current;  // the changes that are being saved
    bool _isDue = false, _isSaving = false, _isEnding = false;
    std::thread _thread{[this] { Run(); }};  // declared last, because it uses all other members
};

Writer& TheWriter() {
    static Writer writer;
    return writer;
}

std::string CopyOf(const std::string& path) { return FileJournal(DataFolder()).CopyOf(NormalPath(path)); }

}  // namespace

void PlayerFiles::Write(const std::string& path, std::string bytes) {
    TheWriter().Change(NormalPath(path), std::make_shared<const std::string>(std::move(bytes)));
}

void PlayerFiles::Delete(const std::string& path) { TheWriter().Change(NormalPath(path), nullptr); }

std::optional<std::string> PlayerFiles::Read(const std::string& path) {
    if (const std::optional<Content> content = TheWriter().FindUnsaved(NormalPath(path)))
        return *content ? std::optional(**content) : std::nullopt;
    return Engine::SafeFile::Read(path);
}

Engine::FileState PlayerFiles::Load(const std::string& path, const Engine::FileWithCopy::Parser& parse) {
    using Engine::FileState;
    if (const std::optional<Content> content = TheWriter().FindUnsaved(NormalPath(path))) {
        if (!*content) return FileState::Missing;
        return parse(**content) ? FileState::Loaded : FileState::Damaged;
    }
    return Engine::FileWithCopy::Load(path, CopyOf(path), parse);
}

bool PlayerFiles::HasCopy(const std::string& path) { return fs::exists(CopyOf(path)); }

bool PlayerFiles::Exists(const std::string& path) {
    if (const std::optional<Content> content = TheWriter().FindUnsaved(NormalPath(path)))
        return *content != nullptr;
    std::error_code ignored;
    return fs::is_regular_file(path, ignored);
}

std::map<std::string, bool> PlayerFiles::Unsaved(const std::string& place) {
    return TheWriter().UnsavedAt(NormalPath(place));
}

void PlayerFiles::Discard(const std::string& place) {
    TheWriter().Discard(NormalPath(place));
    if (IsAtOrBelow(NormalPath(place), DataFolder())) fs::remove_all(CopyOf(place));
}

void PlayerFiles::EndFrame() { TheWriter().EndFrame(); }

void PlayerFiles::Flush() { TheWriter().Flush(); }

void PlayerFiles::Recover() { TheWriter().Recover(); }

}  // namespace Tallow

#include "client/foundation/files/FileJournal.h"

#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string_view>
#include <system_error>

#include "client/foundation/lifecycle/ApplicationExceptionObserver.h"
#include "client/foundation/log/TallowLog.h"
#include "engine/platform/SafeFile.h"

namespace Tallow {

namespace fs = std::filesystem;
using nlohmann::json;

namespace {

// This empty file shows that the copies are up to date. Versions of the game that don't update the copies
// delete this file when they start, because each journal tells them to.
constexpr const char* kMark = "copies/mark";

// Reads only the kind of CBOR that Pack writes, which has no nested values. The reader of the JSON library
// would follow nested lists in a manipulated file until the stack overflows.
class FlatReader {
  public:
    enum Kind { Bytes = 2, Text = 3, Object = 5, Simple = 7 };
    static constexpr uint64_t kNull = 22;

    explicit FlatReader(std::string_view bytes) : _rest(bytes) {}

    bool IsAtEnd() const { return _rest.empty(); }
    bool IsAt(Kind kind) const { return !IsAtEnd() && uint8_t(_rest[0]) >> 5 == kind; }

    // Reads the first bytes of a CBOR item. Returns the length of the item's content or, for a simple value
    // such as null, the value itself.
    uint64_t ReadStart(Kind kind) {
        if (!IsAt(kind)) throw std::runtime_error("It is no flat object of bytes and nulls");
        constexpr int kLongest = 27;
        const int value = Take(1)[0] & 31;
        if (value < 24) return value;
        if (value > kLongest) throw std::runtime_error("It has parts of unknown length");
        uint64_t number = 0;
        for (const char byte : Take(1 << (value - 24)))
            number = number << 8 | uint8_t(byte);
        return number;
    }
    std::string Read(Kind kind) { return std::string(Take(ReadStart(kind))); }

  private:
    std::string_view Take(uint64_t size) {
        if (size > _rest.size()) throw std::runtime_error("It is cut short");
        const std::string_view taken = _rest.substr(0, size);
        _rest.remove_prefix(size);
        return taken;
    }

    std::string_view _rest;
};

// Calls `change`. If that fails, reports the error and returns false.
template <class Change>
bool TryTo(const Change& change, const std::string& path) {
    try {
        change();
        return true;
    } catch (const std::system_error& exception) {
        ApplicationExceptionObserver::Report(
            std::make_exception_ptr(fs::filesystem_error("Can't save", path, exception.code())));
        return false;
    }
}

}  // namespace

// Writes the journal first, even for a single change. Otherwise, a kill could leave a file that differs from
// its copy. `changes` must include those that have failed before, because the new journal replaces the old
// one.
FileChanges FileJournal::Store(const FileChanges& changes) const {
    if (!changes.empty() && !Write(changes)) return changes;

    FileChanges failed;
    for (const auto& [path, content] : changes) {
        const auto store = [&] {
            for (const std::string& place : {CopyOf(path), path})
                if (content)
                    Replace(place, *content);
                else
                    Engine::SafeFile::Delete(place);
        };
        if (!TryTo(store, path)) failed.emplace(path, content);
    }
    if (failed.empty() && HasChanges()) Write({});
    return failed;
}

std::string FileJournal::CopyOf(const std::string& path) const {
    const fs::path name = fs::path(path).lexically_relative(_dataFolder);
    return (fs::path(_dataFolder) / "copies" / name).lexically_normal();
}

bool FileJournal::HasChanges() const {
    std::error_code error;
    const uintmax_t size = fs::file_size(_file, error);
    return !error && size > Pack({}).size();
}

bool FileJournal::Write(const FileChanges& changes) const {
    return TryTo([&] { Replace(_file, Pack(changes)); }, _file);
}

// Writes to a temporary file first. This file must be on the same disk as `path`, and each folder directly
// below the data folder may be a disk of its own.
void FileJournal::Replace(const fs::path& path, const std::string& bytes) const {
    const fs::path name = path.lexically_relative(_dataFolder);
    const fs::path disk = name.has_parent_path() ? *name.begin() : fs::path();
    Engine::SafeFile::Replace(path, bytes, _dataFolder / disk / "unfinished");
}

FileChanges FileJournal::Read() const {
    const std::optional<std::string> bytes = Engine::SafeFile::Read(_file);
    FileChanges changes;
    try {
        if (bytes) changes = Unpack(*bytes);
    } catch (const std::exception& error) {
        Engine::SafeFile::SetAside(_file);
        TallowLog::Error(LogCategory::System, "The journal " + _file + " is damaged: " + error.what());
    }
    const fs::path mark = PlaceOf(kMark);
    if (changes.erase(mark) == 0) {
        if (!fs::exists(mark)) fs::remove_all(mark.parent_path());
        Write(changes);
    }
    // Create the mark even if the journal names it, because one earlier version never created the file.
    if (!fs::exists(mark)) TryTo([&] { Replace(mark, ""); }, mark);
    return changes;
}

// Returns the changes and kMark as a CBOR object. Its keys are relative paths, because the data folder may be
// moved before the journal is read.
std::string FileJournal::Pack(const FileChanges& changes) const {
    json files = {{kMark, nullptr}};
    for (const auto& [path, content] : changes)
        files[fs::path(path).lexically_relative(_dataFolder)] =
            content ? json::binary({content->begin(), content->end()}) : json();
    std::string bytes;
    json::to_cbor(files, bytes);
    return bytes;
}

FileChanges FileJournal::Unpack(const std::string& bytes) const {
    FileChanges changes;
    FlatReader reader(bytes);
    for (uint64_t left = reader.ReadStart(FlatReader::Object); left > 0; --left) {
        auto& change = changes[PlaceOf(reader.Read(FlatReader::Text))];
        if (reader.IsAt(FlatReader::Bytes))
            change = std::make_shared<const std::string>(reader.Read(FlatReader::Bytes));
        else if (reader.ReadStart(FlatReader::Simple) != FlatReader::kNull)
            throw std::runtime_error("It has other values than bytes and nulls");
    }
    if (!reader.IsAtEnd()) throw std::runtime_error("Something follows it");
    return changes;
}

// Returns the full path for a name in the journal. Throws if that path is outside of the data folder: the
// data folder may come from somebody else, and must not be able to change other files.
std::string FileJournal::PlaceOf(const std::string& name) const {
    const fs::path place = (fs::path(_dataFolder) / name).lexically_normal();
    if (!place.has_filename() || !place.string().starts_with(_dataFolder + "/"))
        throw std::runtime_error("It leaves the data folder: " + name);
    return place;
}

}  // namespace Tallow

#include "client/persistence/files/RecordFile.h"

#include "client/foundation/files/PlayerFiles.h"
#include "engine/math/Fnv1a.h"

namespace Tallow {

namespace {
constexpr std::string_view kMagicHeader = "\xBF\xAD\x87\xBB";
}

uint32_t RecordFile::KeyOf(std::string_view simpleName) { return Engine::Fnv1a(simpleName); }

bool RecordFile::Exists() const { return PlayerFiles::Exists(_path); }

RecordState RecordFile::Load(const std::function<bool(const std::string&)>& parse) const {
    std::optional<std::string> bytes = PlayerFiles::Read(_path);
    if (!bytes) return RecordState::Missing;
    if (bytes->empty()) return RecordState::Damaged;
    if (bytes->starts_with(kMagicHeader)) Scramble(bytes->erase(0, kMagicHeader.size()));
    return parse(*bytes) ? RecordState::Loaded : RecordState::Damaged;
}

void RecordFile::Write(std::string bytes) const {
    Scramble(bytes);
    bytes.insert(0, kMagicHeader);
    PlayerFiles::Write(_path, std::move(bytes));
}

void RecordFile::KeepDamaged() const {
    const std::string bytes = PlayerFiles::Read(_path).value();
    if (!bytes.empty()) PlayerFiles::Write(_path + ".damaged", bytes);
}

void RecordFile::Delete() const {
    if (Exists()) PlayerFiles::Delete(_path);
}

void RecordFile::Scramble(std::string& bytes) const {
    uint32_t mask = _key;
    for (char& byte : bytes)
        byte ^= static_cast<char>(mask++);
}

}  // namespace Tallow

/*
 * Converts between a record's message and the bytes of its file. Write scrambles first and then
 * puts the header in front, so Load can recognize the header before it unscrambles the rest.
 */
#include "client/persistence/files/RecordFile.h"

#include "client/foundation/files/PlayerFiles.h"
#include "engine/math/Fnv1a.h"

namespace Tallow {

namespace {
constexpr std::string_view kMagicHeader = "\xBF\xAD\x87\xBB";
}

uint32_t RecordFile::KeyOf(std::string_view simpleName) { return Engine::Fnv1a(simpleName); }

bool RecordFile::Exists() const { return PlayerFiles::Exists(_path); }

Engine::FileState RecordFile::Load(const Engine::FileWithCopy::Parser& parse) const {
    return PlayerFiles::Load(_path, [&](std::string bytes) {
        const bool hasCopy = PlayerFiles::HasCopy(_path);
        if (bytes.starts_with(kMagicHeader))
            Scramble(bytes.erase(0, kMagicHeader.size()));
        else if (bytes.empty() || hasCopy)
            return false;
        if (!parse(bytes)) return false;
        // Here the bytes are plain and have no header, whichever branch was taken above, which is
        // the form that Write expects.
        if (!hasCopy) Write(std::move(bytes));
        return true;
    });
}

void RecordFile::Write(std::string bytes) const {
    Scramble(bytes);
    bytes.insert(0, kMagicHeader);
    PlayerFiles::Write(_path, std::move(bytes));
}

void RecordFile::Delete() const { PlayerFiles::Delete(_path); }

void RecordFile::Scramble(std::string& bytes) const {
    // The cast keeps the low byte of the counter: if the key ends in 0xFE, the masks are 0xFE,
    // 0xFF, 0x00, 0x01 and so on.
    uint32_t mask = _key;
    for (char& byte : bytes)
        byte ^= static_cast<char>(mask++);
}

}  // namespace Tallow

#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/platform/FileWithCopy.h"

namespace Tallow {

// The file of one record. It begins with a header of four bytes, which is the same for all records. Then come
// the bytes of the message, which are scrambled so that players don't try to edit them. PlayerFiles writes
// the file in the background, and either completely or not at all.
class RecordFile {
  public:
    RecordFile(std::string path, uint32_t key) : _path(std::move(path)), _key(key) {}

    // Returns the key for scrambling, which depends on the message's name without its package. Never change
    // this function, or else existing files become unreadable.
    static uint32_t KeyOf(std::string_view simpleName);

    const std::string& Path() const { return _path; }
    bool Exists() const;
    // Passes the message's bytes to `parse`, which returns false if they are invalid.
    //
    // Write begins each file with a header, and also writes a copy. So a file is damaged if it is empty, or if it has
    // a copy but no header. Load then uses the copy. A file without a copy is from an earlier version of the game,
    // and needs no header. If such a file is valid, Load writes it again, with a copy.
    Engine::FileState Load(const Engine::FileWithCopy::Parser& parse) const;
    void Write(std::string bytes) const;
    void Delete() const;

  private:
    void Scramble(std::string& bytes) const;  // a second call restores the bytes

    std::string _path;
    uint32_t _key;
};

}  // namespace Tallow

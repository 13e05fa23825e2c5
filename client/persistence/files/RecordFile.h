#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace Tallow {

enum class RecordState { Missing, Damaged, Loaded };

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
    // Reads the file, and passes the message's bytes to `parse`, which returns false if the bytes are
    // invalid. If the file doesn't begin with the header, all of its bytes are passed to `parse` unchanged.
    // An empty file counts as damaged, because even an empty message is written with the header.
    RecordState Load(const std::function<bool(const std::string&)>& parse) const;
    void Write(std::string bytes) const;
    // Copies the damaged file to NAME.damaged, because the next Write replaces it. An empty file is not
    // copied: it would replace an earlier copy that may have content.
    void KeepDamaged() const;
    void Delete() const;

  private:
    void Scramble(std::string& bytes) const;  // a second call restores the bytes

    std::string _path;
    uint32_t _key;
};

}  // namespace Tallow

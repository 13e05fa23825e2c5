#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace Tallow {

enum class RecordState { Missing, Damaged, Loaded };

// The file of one record: four bytes that tell its kind, then the message's bytes, scrambled so that they
// don't invite editing. It is written through PlayerFiles: whole or not at all, and no frame waits for it.
class RecordFile {
  public:
    RecordFile(std::string path, uint32_t key) : _path(std::move(path)), _key(key) {}

    // Of a message's name without its package. Stored files depend on it: it never changes.
    static uint32_t KeyOf(std::string_view simpleName);

    const std::string& Path() const { return _path; }
    bool Exists() const;
    // `parse` gets the message's bytes, and says whether they are good. A file without the four bytes is taken
    // as it is. One without any byte is damaged: an empty message, too, is written with those four.
    RecordState Load(const std::function<bool(const std::string&)>& parse) const;
    void Write(std::string bytes) const;
    // Copies it to NAME.damaged: the file stays until the next write, which would be its end.
    // Not an empty one, for an earlier copy may hold something.
    void KeepDamaged() const;
    void Delete() const;

  private:
    void Scramble(std::string& bytes) const;  // twice gives what it was

    std::string _path;
    uint32_t _key;
};

}  // namespace Tallow

#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

// A log file, usually for lines that a real SDK would send to a service. If the file exceeds maxBytes, its
// oldest lines are removed until it is half full. The newest line always stays.
class CappedFile {
  public:
    CappedFile(std::string path, size_t maxBytes) : _path(std::move(path)), _maxBytes(maxBytes) {}

    // Returns false if the file cannot be written. The line may then be lost. A real SDK can lose lines, too,
    // when it sends them.
    bool Append(std::string_view line) const;
    std::vector<std::string> Lines() const;

  private:
    bool Trim() const;

    std::string _path;
    size_t _maxBytes;
};

}  // namespace Backend

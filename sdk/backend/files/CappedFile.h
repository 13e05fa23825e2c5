#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

// A file of lines that stands in for a service which would be sent them. When it outgrows its cap, it loses
// the oldest lines until it is half full; the newest always stays.
class CappedFile {
  public:
    CappedFile(std::string path, size_t maxBytes) : _path(std::move(path)), _maxBytes(maxBytes) {}

    // False if the disk refuses: the line is then lost, as one may be on its way to a service.
    bool Append(std::string_view line) const;
    std::vector<std::string> Lines() const;

  private:
    bool Trim() const;

    std::string _path;
    size_t _maxBytes;
};

}  // namespace Backend

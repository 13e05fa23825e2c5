#pragma once

#include <string>
#include <string_view>

namespace Backend {

// Stands in for the backend's file storage: an upload becomes a file below "storage", and the oldest go when
// there are too many.
class Storage {
  public:
    explicit Storage(const std::string& folder, size_t maxFiles = 200)
        : _root(folder + "/storage"), _maxFiles(maxFiles) {}

    // The address is "scheme://bucket/path". Throws for any other, and for a path that leads out of the
    // bucket; false if the disk refuses.
    bool Upload(std::string_view address, std::string_view bytes) const;

  private:
    void DropOldest() const;

    std::string _root;
    size_t _maxFiles;
};

}  // namespace Backend

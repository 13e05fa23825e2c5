#pragma once

#include <string>
#include <string_view>

namespace Backend {

// Removes the oldest files in `folder` and below, until fewer than maxFiles are left. Call this before you
// write a new file: if the clock was set back, the new file would be the oldest.
void MakeRoomForFile(const std::string& folder, size_t maxFiles = 200);

// Stands in for the backend's file storage: each upload becomes a file below "storage". If there are more
// than maxFiles, the oldest are removed.
class Storage {
  public:
    explicit Storage(const std::string& folder, size_t maxFiles = 200)
        : _root(folder + "/storage"), _maxFiles(maxFiles) {}

    // The address is "scheme://bucket/path". Throws if it has another form, or if the path leads out of the
    // bucket. Returns false if the file cannot be written.
    bool Upload(std::string_view address, std::string_view bytes) const;

  private:
    std::string _root;
    size_t _maxFiles;
};

}  // namespace Backend

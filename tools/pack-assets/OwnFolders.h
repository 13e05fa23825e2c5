#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// An asset's address, and the file that it is made of.
using Assets = std::vector<std::pair<std::string, fs::path>>;

// Sorts the files from the folders of units and levels. A file's name says what it is (see
// content/README.md).
struct OwnFolders {
    // Throws if there is a file that no step of the build reads.
    explicit OwnFolders(const std::vector<fs::path>& files);

    Assets assets;
    std::vector<fs::path> texts;
};

}  // namespace PackAssets

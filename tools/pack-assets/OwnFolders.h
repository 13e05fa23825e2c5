#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// The address of each asset, and the file from which the asset is made.
using Assets = std::vector<std::pair<std::string, fs::path>>;

// The files in the folders of units and levels, grouped by how they are packed. A file's name says what it is
// (see content/README.md).
struct OwnFolders {
    // Throws if one of the files is read by no step of the build.
    explicit OwnFolders(const std::vector<fs::path>& files);

    Assets assets;
    std::vector<fs::path> texts;
};

}  // namespace PackAssets

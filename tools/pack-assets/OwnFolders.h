#pragma once

#include "tools/pack-assets/Files.h"

namespace PackAssets {

// An asset's address, and the file that it is made of.
using Assets = std::vector<std::pair<std::string, fs::path>>;

// The folder of a unit or a level holds all that is its own, and a file's name says what it is (content/README.md).
struct OwnFolders {
    // Throws for a file that nobody would read.
    explicit OwnFolders(const std::vector<fs::path>& files);

    Assets assets;
    std::vector<fs::path> texts;
};

}  // namespace PackAssets

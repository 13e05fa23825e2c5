#include "tools/pack-assets/OwnFolders.h"

#include <algorithm>

namespace PackAssets {

namespace {

constexpr std::string_view kAssets[] = {"prefab", "rig"};
// Files that are not packed, because other steps of the build read them.
constexpr std::string_view kOthers[] = {"unit.json", "abilities.json", "collection.json", "battle.json",
                                        "narrative.json"};
constexpr std::string_view kDrawings[] = {"figure", "sight"};

}  // namespace

OwnFolders::OwnFolders(const std::vector<fs::path>& files) {
    for (const fs::path& file : files) {
        const std::string name = file.stem(), kind = name.substr(0, name.find('.'));
        if (file.filename() == "texts.json")
            texts.push_back(file);
        else if (file.extension() == ".json" && std::ranges::count(kAssets, kind))
            assets.emplace_back(name == kind ? kind + "." + file.parent_path().filename().string() : name,
                                file);
        else if (!std::ranges::count(kOthers, file.filename()) &&
                 !(file.extension() == ".svg" && std::ranges::count(kDrawings, kind)))
            throw std::runtime_error(file.string() +
                                     ": a unit's or a level's folder can't hold a file of this name "
                                     "(content/README.md lists them)");
    }
}

}  // namespace PackAssets

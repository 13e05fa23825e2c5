#include "tools/pack-assets/Bundles.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/content/Catalog.h"
#include "engine/fields/Assets.h"

namespace PackAssets {

namespace {

using namespace Engine::Content;
using Engine::FoldAddress;

struct Packed {
    const AssetFile* file;
    std::shared_ptr<Location> location;
    std::string bundleName = "rest";
    bool isInBuild = true;
    std::vector<Packed*> named;
};

using PackedByAddress = std::map<std::string, Packed>;

void AddToSet(Packed& asset, const std::string& set, bool isInBuild) {
    std::vector<std::string>& labels = asset.location->labels;
    if (labels.empty()) {
        asset.bundleName = FoldAddress(set);
        asset.isInBuild = isInBuild;
    }
    if (labels.empty() || labels.back() != set) labels.push_back(set);
}

// Reads the asset sets from `text` (AssetSets.json), and notes in each asset to which sets it belongs.
// Returns the names of the sets.
std::vector<std::string> ApplySets(const std::string& text, PackedByAddress& assets) {
    std::vector<std::string> names;
    const auto list = nlohmann::json::parse(text, nullptr, true, /*ignore_comments=*/true);
    for (const auto& set : list.at("asset_sets")) {
        const std::string& name = names.emplace_back(set.at("name"));
        for (const auto& entry : set.value("entries", nlohmann::json::array())) {
            std::string pattern = FoldAddress(entry.at("name").get<std::string>());
            const bool isPrefix = pattern.ends_with('*');
            if (isPrefix) pattern.pop_back();
            if (!isPrefix && !assets.contains(pattern))
                throw std::runtime_error("The set " + name + " names " + pattern + ", which is no asset");
            for (auto& [address, asset] : assets)
                if (isPrefix ? address.starts_with(pattern) : address == pattern)
                    AddToSet(asset, name, set.value("package_in_build", false));
        }
    }
    return names;
}

// Finds the assets that this asset names: their addresses stand between quotes, with or without a ":Type".
// Banks have a list of such addresses at their beginning.
void FindNamed(Packed& asset, PackedByAddress& assets) {
    std::string_view text = asset.file->bytes;
    if (asset.file->ending == ".bank")
        text = text.substr(0, text.find('\n'));
    else if (asset.file->ending != ".json")
        return;
    for (size_t start = text.find('"'); start != text.npos;) {
        const size_t end = text.find('"', start + 1);
        std::string_view name = text.substr(start + 1, end - start - 1);
        name = name.substr(0, name.find(':'));
        if (name.find('.') != name.npos)
            if (auto found = assets.find(FoldAddress(name)); found != assets.end())
                asset.named.push_back(&found->second);
        start = end;
    }
}

void AddNeededBundles(Location& location, const Packed& needed, std::set<const Packed*>& seen) {
    if (!seen.insert(&needed).second) return;
    const auto bundle = needed.location->bundles.front();
    if (std::ranges::find(location.bundles, bundle) == location.bundles.end())
        location.bundles.push_back(bundle);
    for (const Packed* next : needed.named)
        AddNeededBundles(location, *next, seen);
}

}  // namespace

std::map<std::string, std::string> MakeBundles(const std::vector<AssetFile>& files, const std::string& sets) {
    PackedByAddress assets;
    for (const AssetFile& file : files) {
        const auto [known, isNew] = assets.try_emplace(
            FoldAddress(file.address),
            Packed{&file, std::make_shared<Location>(Location{file.address, file.ending})});
        if (!isNew)
            throw std::runtime_error(file.path + ": " + known->second.file->path + " has the same address, " +
                                     file.address);
    }
    const std::vector<std::string> labels = ApplySets(sets, assets);

    std::map<std::string, std::string> contents;
    std::map<std::string, std::shared_ptr<Bundle>> bundlesByName;
    for (auto& [address, asset] : assets) {
        if (asset.file->ending == ".aem")
            asset.bundleName = "streamed_" + address.substr(address.rfind('.') + 1);
        const std::string name = asset.bundleName + ".bundle";
        auto bundle = bundlesByName.try_emplace(name, std::make_shared<Bundle>(Bundle{name})).first->second;
        asset.location->bundles = {bundle};
        asset.location->offset = contents[name].size();
        asset.location->size = asset.file->bytes.size();
        if (asset.isInBuild) asset.location->labels.push_back(Catalog::kPackageInBuildLabel);
        contents[name] += asset.file->bytes;
        FindNamed(asset, assets);
    }

    Locations locations;
    for (auto& [address, asset] : assets) {
        std::set<const Packed*> seen;
        AddNeededBundles(*asset.location, asset, seen);
        locations.push_back(asset.location);
    }
    std::vector<std::shared_ptr<Bundle>> bundles;
    for (const auto& [name, bundle] : bundlesByName) {
        bundle->size = contents[name].size();
        bundle->hash = Sha256(contents[name]);
        bundles.push_back(bundle);
    }
    contents["catalog"] = Catalog::Write(bundles, labels, locations);
    return contents;
}

}  // namespace PackAssets

/*
 * Splits the dotted names of assets into parts, checks and compares such names, and removes the
 * hash from bundle file names. Comparison uses a key built from the three parts, so a short name
 * equals the long name that it stands for.
 */
#include "client/content/assets/legacy/ResourceName.h"

#include <algorithm>

#include "client/content/assets/legacy/AssetInfo.h"
#include "engine/fields/Assets.h"

namespace Larkhill {

ResourceName ResourceName::ParseResourceName(const std::string& name) {
    const size_t first = name.find('.');
    // Without a dot the name serves as both package and asset: "town" gets the full name
    // ".town.town".
    if (first == name.npos) return {"", name, name, "." + name + "." + name};
    const std::string type = name.substr(0, first), rest = name.substr(first + 1);
    const size_t second = rest.find('.');
    if (second == rest.npos) return {type, rest, rest, name};
    // For "a.b.c.d" the rest is "b.c.d", which gives package "b" and asset "c"; the fourth part is
    // dropped. If there is no further dot, the count is huge and substr stops at the end.
    const std::string package = rest.substr(0, second),
                      asset = rest.substr(second + 1, rest.find('.', second + 1) - second - 1);
    return {type, asset, package, type + "." + package + "." + asset};
}

bool ResourceName::FollowsNamingConvention(bool isEngineBundle, std::string_view name) {
    const auto dots = std::ranges::count(name, '.');
    return !name.empty() && dots <= 2 && (dots > 0 || !isEngineBundle);
}

bool ResourceName::operator==(const ResourceName& other) const {
    auto keyOf = [](const ResourceName& name) {
        return Engine::FoldAddress(name.TypeName + '.' + name.PackageName + '.' + name.AssetName);
    };
    return keyOf(*this) == keyOf(other);
}

std::string AssetPathUtility::StripBundleHashFromFilePath(std::string path) {
    // Without a slash, rfind returns npos, and adding 1 wraps it to 0, the start of the path.
    const size_t start = path.rfind('/') + 1, dot = path.rfind('.');
    const size_t end = dot == path.npos || dot < start ? path.size() : dot;
    const size_t dash = path.rfind('-', end);
    // A dash before the file's name belongs to a folder, as in "a-b/town.bundle", and must stay.
    if (dash != path.npos && dash >= start)
        path.erase(dash, std::min(1 + AssetInfo::BUNDLE_HASH_LENGTH, end - dash));
    return path;
}

}  // namespace Larkhill

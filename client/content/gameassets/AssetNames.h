#pragma once

#include <algorithm>
#include <set>

#include "engine/fields/Assets.h"

namespace Tallow {

// Components use this type for fields that map tags to the addresses of assets, such as the projectiles of a
// unit. The first entry is the default for tags without an entry.
struct TaggedAssetMappings {
    struct TaggedAssetMapping {
        std::string Tag;
        Engine::AssetAddress Asset;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("Tag", &T::Tag)("Asset", &T::Asset);
        }
    };

    std::vector<TaggedAssetMapping> _tagMapping;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tagMapping", &T::_tagMapping);
    }

    std::string GetDefaultAssetId() const {
        return _tagMapping.empty() ? "" : _tagMapping.front().Asset.value;
    }
    std::string GetAssetId(std::string_view tag) const {
        const auto found = std::ranges::find(_tagMapping, tag, &TaggedAssetMapping::Tag);
        return found == _tagMapping.end() ? GetDefaultAssetId() : found->Asset.value;
    }
    // Returns the asset for the first tag, and ignores all other tags.
    std::string GetAssetId(const std::vector<std::string>& tags) const {
        return tags.empty() ? GetDefaultAssetId() : GetAssetId(tags.front());
    }

    void AddResourceIdsTo(std::set<std::string>& resourceIds) const {
        for (const TaggedAssetMapping& mapping : _tagMapping)
            if (!mapping.Asset.value.empty()) resourceIds.insert(mapping.Asset.value);
    }
};

// The asset types that IsAssetTypeValid accepts. For example, "prefab.ui_Shop" has the type "prefab".
namespace SupportedResourceCacheTypes {

inline constexpr std::string_view kTypes[] = {"prefab", "tex",        "atlas", "aural", "shared", "data",
                                              "unit",   "projectile", "vfx",   "text",  "loc"};

inline bool IsAssetTypeValid(std::string_view typeName) { return std::ranges::count(kTypes, typeName) > 0; }

}  // namespace SupportedResourceCacheTypes

namespace SpriteAtlasPaths {

inline std::string GetIconForBoost(const std::string& boostAlias) {
    return "atlas.ui_boosts.BoostPortrait_" + boostAlias;
}

}  // namespace SpriteAtlasPaths
}  // namespace Tallow

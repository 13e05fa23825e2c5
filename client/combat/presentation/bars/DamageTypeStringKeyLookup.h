#pragma once

#include <string>
#include <string_view>

namespace Tallow {

// The keys of a damage type's images and texts.
struct DamageTypeStringKeys {
    std::string IconPath, FlatIconPath, NameLocKey, DescriptionLocKey, IconImageName, FlatIconImageName,
        NavActionName;
};

namespace DamageTypeStringKeyLookup {

inline constexpr std::string_view NoneDamageTypeAlias = "none";

const DamageTypeStringKeys& GetStringKeys(const std::string& alias);

}  // namespace DamageTypeStringKeyLookup
}  // namespace Tallow

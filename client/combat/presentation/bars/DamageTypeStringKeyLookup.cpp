#include "client/combat/presentation/bars/DamageTypeStringKeyLookup.h"

#include <map>

#include "client/foundation/text/Unicode.h"

namespace Tallow {

const DamageTypeStringKeys& DamageTypeStringKeyLookup::GetStringKeys(const std::string& alias) {
    static std::map<std::string, DamageTypeStringKeys> stringKeyMap;
    auto [entry, isNew] = stringKeyMap.try_emplace(alias);
    if (isNew) {
        const std::string icon = "icon_damageType_" + alias;
        entry->second = {.IconPath = "atlas.ui_damageTypes." + icon,
                         .FlatIconPath = "atlas.ui_damageTypes." + icon + "_flat",
                         .NameLocKey = Vantor::Text::Unicode::ToUpper("damageType_" + alias + "_name"),
                         .DescriptionLocKey = Vantor::Text::Unicode::ToUpper("damageType_" + alias + "_desc"),
                         .IconImageName = icon,
                         .FlatIconImageName = icon + "_flat",
                         .NavActionName = "select_damage_type_" + alias};
    }
    return entry->second;
}

}  // namespace Tallow

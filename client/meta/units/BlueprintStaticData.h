#pragma once

#include "client/meta/units/info/IUnitInfo.h"

namespace Tallow {

// The sprite and the texts of a building's blueprint.
struct BlueprintStaticData {
    explicit BlueprintStaticData(const std::string& buildingAlias)
        : NameLocId(UnitInfoUtils::LocIdOf("BLUEPRINT_NAME_", buildingAlias)),
          DescriptionLocId(UnitInfoUtils::LocIdOf("BLUEPRINT_DESCRIPTION_", buildingAlias)),
          Icon("atlas.ui_blueprinticons.icon_BP_" + buildingAlias) {}

    std::string NameLocId, DescriptionLocId, Icon;
};

}  // namespace Tallow

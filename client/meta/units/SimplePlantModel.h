#pragma once

#include "client/ui/core/ModelBase.h"

class UnitDefinition;

namespace Tallow {

// A plant's card from its definition alone, for teams that the player does not pick: "PlantId", "SunCost",
// "Alias", "PlantPortrait" and "Tooltip".
class SimplePlantModel final : public TallowModelBase {
  public:
    SimplePlantModel(std::string_view modelName, const UnitDefinition& definition);

    int32_t CurrentLevel() const { return 1; }
    const std::string& Alias() const;
    const std::string& PlantName() const;
    std::string DamageTypeAlias() const { return {}; }
    int32_t PlantId() const;
    int32_t SunCost() const;

  private:
    const UnitDefinition& _definition;  // in the game data of this boot
};

}  // namespace Tallow

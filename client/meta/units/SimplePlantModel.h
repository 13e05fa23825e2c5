#pragma once

#include "client/ui/core/ModelBase.h"

class UnitDefinition;

namespace Tallow {

// The model of a plant's card, created from the plant's definition alone. Use it for teams that the player
// does not pick. It has "PlantId", "SunCost", "Alias", "PlantPortrait" and "Tooltip".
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
    const UnitDefinition& _definition;  // part of the game data, so valid until the next boot
};

}  // namespace Tallow

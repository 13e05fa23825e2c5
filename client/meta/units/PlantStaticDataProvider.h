#pragma once

#include <string>
#include <string_view>

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/text/FastStringComparer.h"

class UnitDefinition;

namespace Tallow {

class GameDataModelProvider;

// What the game data says of plants, whoever the player is.
class PlantStaticDataProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr int32_t InvalidValue = -1;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    static bool IsUnitASelectablePlant(const UnitDefinition& unit);
    int32_t GetPlantIdForPlantAlias(std::string_view alias) const;  // of selectable plants only

    // Of any unit; none and empty for an unknown id.
    const UnitDefinition* GetDefinition(int32_t plantId) const;
    std::string GetPlantAlias(int32_t plantId) const;

  private:
    const GameDataModelProvider* _gameData = nullptr;
    StringMap<int32_t> _plantAliasToIdMap;
};

}  // namespace Tallow

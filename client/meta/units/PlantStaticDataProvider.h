#pragma once

#include <string>
#include <string_view>

#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/text/FastStringComparer.h"

class PlantAcquisitionProperties;
class PlantAvailabilityProperties;
class PlantDetailDefinition;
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

    const PlantDetailDefinition* FindPlantDetail(int32_t plantId) const;
    int32_t GetPlantUnlockLevelForPlantId(int32_t plantId) const;  // the level of the track that brings it
    bool IsPlantUnlockableByLevel(int32_t plantId) const {
        return GetPlantUnlockLevelForPlantId(plantId) != InvalidValue;
    }
    // Empty for a plant without any, which is logged.
    const PlantAcquisitionProperties& GetPlantAcquisitionPropertiesForPlantId(int32_t plantId) const;
    const PlantAvailabilityProperties& GetPlantAvailabilityPropertiesForPlantId(int32_t plantId) const;

  private:
    const GameDataModelProvider* _gameData = nullptr;
    StringMap<int32_t> _plantAliasToIdMap;
};

}  // namespace Tallow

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

// Provides what the game data contains about plants. It doesn't depend on the player.
class PlantStaticDataProvider final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    static constexpr int32_t InvalidValue = -1;

    void Initialize(Larkhill::Callback<> onInitialized) override;

    static bool IsUnitASelectablePlant(const UnitDefinition& unit);
    int32_t GetPlantIdForPlantAlias(std::string_view alias) const;  // finds only selectable plants

    // These functions find any unit, not only plants. For an unknown id, GetDefinition returns null, and
    // GetPlantAlias an empty text.
    const UnitDefinition* GetDefinition(int32_t plantId) const;
    std::string GetPlantAlias(int32_t plantId) const;

    const PlantDetailDefinition* FindPlantDetail(int32_t plantId) const;
    // The level that unlocks the plant, or InvalidValue.
    int32_t GetPlantUnlockLevelForPlantId(int32_t plantId) const;
    bool IsPlantUnlockableByLevel(int32_t plantId) const {
        return GetPlantUnlockLevelForPlantId(plantId) != InvalidValue;
    }
    // These functions return properties of a plant from the game data. If the plant has none, they log an
    // error and return empty properties.
    const PlantAcquisitionProperties& GetPlantAcquisitionPropertiesForPlantId(int32_t plantId) const;
    const PlantAvailabilityProperties& GetPlantAvailabilityPropertiesForPlantId(int32_t plantId) const;

  private:
    const GameDataModelProvider* _gameData = nullptr;
    StringMap<int32_t> _plantAliasToIdMap;
};

}  // namespace Tallow

#include "client/meta/units/PlantStaticDataProvider.h"

#include <fmt/format.h>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "content/meta/MetaContent.h"
#include "shared/dto/SharedGameData.proto.h"
#include "shared/meta/PlantAcquisitionProperties.proto.h"
#include "shared/meta/PlantAvailabilityProperties.proto.h"
#include "shared/meta/PlantDetailDefinition.proto.h"

namespace Tallow {

INJECT_FIELDS(PlantStaticDataProvider, Larkhill::Object, _gameData)

void PlantStaticDataProvider::Initialize(Larkhill::Callback<> onInitialized) {
    for (const UnitDefinition& unit : _gameData->GameplayDatabase().UnitDefinitions().Units())
        if (IsUnitASelectablePlant(unit)) _plantAliasToIdMap.emplace(unit.Alias(), unit.Id());
    onInitialized();
}

bool PlantStaticDataProvider::IsUnitASelectablePlant(const UnitDefinition& unit) {
    return unit.UnitProperties().Plant().IsSelectableInLoadout();
}

int32_t PlantStaticDataProvider::GetPlantIdForPlantAlias(std::string_view alias) const {
    const auto plant = _plantAliasToIdMap.find(alias);
    return plant == _plantAliasToIdMap.end() ? InvalidValue : plant->second;
}

const UnitDefinition* PlantStaticDataProvider::GetDefinition(int32_t plantId) const {
    return _gameData->FindUnit(plantId);
}

std::string PlantStaticDataProvider::GetPlantAlias(int32_t plantId) const {
    const UnitDefinition* unit = GetDefinition(plantId);
    return unit ? unit->Alias() : "";
}

const PlantDetailDefinition* PlantStaticDataProvider::FindPlantDetail(int32_t plantId) const {
    for (const PlantDetailDefinition& detail : MetaContent::Get().PlantDetailDatabase().PlantDetails())
        if (detail.Id() == plantId) return &detail;
    return nullptr;
}

int32_t PlantStaticDataProvider::GetPlantUnlockLevelForPlantId(int32_t plantId) const {
    const PlantDetailDefinition* detail = FindPlantDetail(plantId);
    return detail && detail->HasUnlockDefinition() ? detail->UnlockDefinition().LevelId() : InvalidValue;
}

const PlantAcquisitionProperties& PlantStaticDataProvider::GetPlantAcquisitionPropertiesForPlantId(
    int32_t plantId) const {
    for (const auto& properties :
         MetaContent::Get().PlantAcquisitionPropertiesList().PlantAcquisitionProperties())
        if (properties.Id() == plantId) return properties;
    TallowLog::Error(
        LogCategory::Gameplay,
        fmt::format("Could not find acquisition property for plant with Id {}. Please check game data.",
                    plantId));
    return PlantAcquisitionProperties::default_instance();
}

const PlantAvailabilityProperties& PlantStaticDataProvider::GetPlantAvailabilityPropertiesForPlantId(
    int32_t plantId) const {
    for (const auto& properties :
         MetaContent::Get().PlantAvailabilityPropertiesList().PlantAvailabilityProperties())
        if (properties.Id() == plantId) return properties;
    TallowLog::Error(
        LogCategory::Gameplay,
        fmt::format("PlantDataManager: Could not find PlantAvailabilityProperty for plant with Id {}",
                    plantId));
    return PlantAvailabilityProperties::default_instance();
}

}  // namespace Tallow

#include "client/meta/units/PlantStaticDataProvider.h"

#include "client/config/gamedata/GameDataModelProvider.h"
#include "combat/schemas/shared/CompositeGameplayDatabase.pb.h"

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

}  // namespace Tallow

#include "client/meta/units/teams/TeamManagerDataProvider.h"

#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/requirements/PlantRequirementSuggestionsManager.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TeamManagerDataProvider, UIDataProviderBase);
INJECT_FIELDS(TeamManagerDataProvider, BaseTeamEditorDataProvider, _localization)

bool TeamManagerDataProvider::ShouldShowPlantInList(const PlantRequirementStatus& status) const {
    const int32_t plantId = status.Plant->UnitId();
    return _plants->IsPlantUnlockableByLevel(plantId) || _plants->IsPlantUnlocked(plantId);
}

PlantRequirementSuggestionStatuses TeamManagerDataProvider::EvaluateRequirementsAndSuggestions(
    const PlantInfos&, const PlantInfos& allPlants) const {
    return PlantRequirementSuggestionsManager::CreateNullPlantRequirementSuggestionStatuses(allPlants);
}

void TeamManagerDataProvider::SortPlantCollection(ListModelCollection& list) {
    if (!_comparer) _comparer.emplace(*_localization);
    list.Sort(*_comparer);
}

// Like its base class, but opens the screen of every plant as a plant of the player's own, never as a loaner
// (a plant that is only lent to the player).
class CannotDeeplinkTeamManagerDataProvider final : public TeamManagerDataProvider {
    ShowUnitDetailsConfig GetShowUnitDetailsConfig(const PlantModel& card) const override {
        return {.UnitId = card.PlantId(), .IsUpgradable = true};
    }
};
AUTHORED(CannotDeeplinkTeamManagerDataProvider, UIDataProviderBase);

}  // namespace Tallow

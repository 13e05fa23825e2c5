#pragma once

#include <optional>

#include "client/meta/units/models/PlantComparer.h"
#include "client/meta/units/teams/BaseTeamEditorDataProvider.h"

namespace Tallow {

// Provides the collection: all plants that the player has or can get. It shows no requirements, no
// suggestions, and no loaners (plants that are only lent to the player).
class TeamManagerDataProvider : public BaseTeamEditorDataProvider {
    INJECTABLE();

  protected:
    bool ShouldShowPlantInList(const PlantRequirementStatus& status) const override;
    bool HasPreBattleRequirements() const override { return false; }
    bool HasPlantSuggestions() const override { return false; }
    LocalizedRequirementMessages GetLocalizedPreBattleRequirementsMessage() const override { return {}; }
    PlantRequirementSuggestionStatuses EvaluateRequirementsAndSuggestions(
        const PlantInfos&, const PlantInfos& allPlants) const override;
    void SortPlantCollection(ListModelCollection& list) override;
    ShowUnitDetailsConfig GetShowUnitDetailsConfig(const PlantModel& card) const override {
        return {.UnitId = card.PlantId(), .IsUpgradable = true, .IsLoaner = card.IsLoaner()};
    }
    bool IsPlantLoanerPlant(int32_t, const PlantInfo&) const override { return false; }

  private:
    const ILocalizationManager* _localization = nullptr;
    std::optional<PlantComparer> _comparer;
};

}  // namespace Tallow

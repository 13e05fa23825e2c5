#pragma once

#include "client/meta/units/details/UnitDetailsConfigs.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/requirements/RequirementModels.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/ProxyModel.h"

namespace Tallow {

class ITeamDataManager;
class PlantDataManager;
class PlantTeamInfoFactory;

// Lets the player edit the team: shows its slots and the other plants. Picking a plant puts it into a free
// slot. If the team is full, the player must also pick the team member that the plant replaces. The team
// itself is stored by the ITeamDataManager.
class BaseTeamEditorDataProvider : public UIDataProvider {
    INJECTABLE();

  public:
    void Initialize() override;
    void RefreshAll();  // call this when another team has become the current one
    bool IsShowingOnlySuggestedPlants() const { return _isFilteringSuggested->AsBool(); }

  protected:
    virtual bool ShouldShowPlantInList(const PlantRequirementStatus& status) const = 0;
    virtual bool HasPreBattleRequirements() const = 0;
    virtual bool HasPlantSuggestions() const = 0;
    virtual LocalizedRequirementMessages GetLocalizedPreBattleRequirementsMessage() const = 0;
    virtual PlantRequirementSuggestionStatuses EvaluateRequirementsAndSuggestions(
        const PlantInfos& team, const PlantInfos& allPlants) const = 0;
    virtual void SortPlantCollection(ListModelCollection& list) = 0;
    virtual ShowUnitDetailsConfig GetShowUnitDetailsConfig(const PlantModel& card) const = 0;
    virtual bool IsPlantLoanerPlant(int32_t slotIndex, const PlantInfo& plant) const = 0;
    virtual void PlantAddedToPlantList(PlantModel&) {}
    virtual void PlantAddedToTeam(PlantModel&) {}

    virtual PlantInfos GetCurrentTeam() const;
    virtual bool SetPlantInTeam(int32_t plantId, int32_t slotId);
    virtual void AddPlantToTeam(int32_t plantId);
    virtual void RemovePlantFromTeam(int32_t plantId);

    void OnDispose() override;

    PlantDataManager* _plants = nullptr;

  private:
    static constexpr int32_t InvalidPlantIndex = -1;

    void InitializeModels();
    void OnPlantsUpdated(const PlantInfos&) { RefreshPlantList(); }
    void RefreshPlantList();
    void RefreshTeam(const PlantInfos& team, const PlantRequirementSuggestionStatuses& statuses);
    std::vector<PlantModel*> AllCards() const;  // first the cards of the list, then those of the team
    int32_t SlotOf(int32_t plantId) const;
    bool CanSetPlantInTeam(int32_t plantId, int32_t slotId) const;

    // Calls Handler with the plant card on which a data action was performed. Ignores data actions on other
    // models.
    template <void (BaseTeamEditorDataProvider::*Handler)(PlantModel&)>
    void OnCard(ModelBase& model) {
        if (const ModelRef<PlantModel> card{model.Cast<PlantModel>()}) (this->*Handler)(*card);
    }
    void OnPlantModelSelected(PlantModel& card);
    void OnPlantCardHighlighted(PlantModel& card);
    void OnShowPlantDetails(PlantModel& card);
    void OnRemovePlantFromTeam(PlantModel& card);
    void OnDeselect();
    void OnFilterAllPlants() { Filter(false); }
    void OnFilterSuggestedPlants();
    void Filter(bool onlySuggested);
    void ClearHighlights();

    ITeamDataManager* _team = nullptr;
    const PlantTeamInfoFactory* _teamInfoFactory = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigationService = nullptr;

    ModelRef<ListModelCollection> _slots, _plantList;
    ModelRef<ProxyModel> _selectedPlant;
    ModelRef<IntModel> _teamSize, _teamPower, _focusedPlantIndex, _collectionCurrent, _collectionMax;
    ModelRef<BoolModel> _isFilteringAll, _isFilteringSuggested;
    ModelRef<RequirementsSetModel> _requirements;
};

}  // namespace Tallow

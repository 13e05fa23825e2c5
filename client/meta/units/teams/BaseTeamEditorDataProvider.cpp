#include "client/meta/units/teams/BaseTeamEditorDataProvider.h"

#include <fmt/format.h>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/meta/units/teams/ITeamDataManager.h"
#include "client/meta/units/teams/PlantTeamInfoFactory.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

using TeamEditor = BaseTeamEditorDataProvider;

INJECT_FIELDS(BaseTeamEditorDataProvider, UIDataProvider, _plants, _team, _teamInfoFactory, _dataTransfer,
              _navigationService)

void TeamEditor::Initialize() {
    Subscribe<&TeamEditor::OnPlantsUpdated>(_plants->DataUpdated(), this);
    InitializeModels();
    AddDataActionListener<&TeamEditor::OnCard<&TeamEditor::OnPlantModelSelected>>("SelectPlant", this);
    AddDataActionListener<&TeamEditor::OnCard<&TeamEditor::OnPlantCardHighlighted>>("Highlight", this);
    AddDataActionListener<&TeamEditor::OnCard<&TeamEditor::OnShowPlantDetails>>("PlantInfoClick", this);
    AddDataActionListener<&TeamEditor::OnCard<&TeamEditor::OnRemovePlantFromTeam>>("PlantRemoveClick", this);
    AddActionListener<&TeamEditor::OnDeselect>("Deselect", this);
    AddActionListener<&TeamEditor::OnFilterSuggestedPlants>("FilterSuggestedPlants", this);
    AddActionListener<&TeamEditor::OnFilterAllPlants>("FilterAllPlants", this);
    RefreshAll();
}

void TeamEditor::InitializeModels() {
    _slots = AddModel(
        ListModelCollection::CreateProxyList("EditorCurrentTeam", std::max(_team->MaxTeamSize(), 0)));
    _teamSize = AddModel(IntModel::Create("CurrentTeamSize"));
    _teamPower = AddModel(IntModel::Create("EditorTeamPower"));
    AddModel(IntModel::Create("TeamPowerDelta"));
    _plantList = AddModel(ListModelCollection::Create("PlantList"));
    _selectedPlant = AddModel(ProxyModel::Create("SelectedPlant"));
    _focusedPlantIndex = AddModel(IntModel::Create("FocusedPlantIndex", InvalidPlantIndex));
    _collectionCurrent = AddModel(IntModel::Create("CollectionCurrent"));
    _collectionMax = AddModel(IntModel::Create("CollectionMax"));
    AddModel(BoolModel::Create("HasPreBattleRequirements", HasPreBattleRequirements()));
    AddModel(BoolModel::Create("HasPlantSuggestions", HasPlantSuggestions()));
    _requirements = AddModel(
        NewModel<RequirementsSetModel>("PreBattleRequirements", GetLocalizedPreBattleRequirementsMessage()));
    _isFilteringAll = AddModel(BoolModel::Create("IsFilteringAll", true));
    _isFilteringSuggested = AddModel(BoolModel::Create("IsFilteringSuggested"));
    AddModel(BoolModel::Create("ShowTeamSelector", true));
}

void TeamEditor::OnDispose() {
    PlantTeamInfoFactory::SetPlantTeam({}, *_slots);
    UIDataProvider::OnDispose();
}

// ---- The cards

void TeamEditor::RefreshAll() {
    RefreshPlantList();
    const PlantInfos& plants = _plants->GetAllPlants();
    _collectionCurrent->SetValue(static_cast<int32_t>(std::ranges::count_if(plants, &PlantInfo::IsUsable)));
    _collectionMax->SetValue(static_cast<int32_t>(plants.size()));
}

void TeamEditor::RefreshPlantList() {
    const auto* selected = _selectedPlant->Cast<PlantModel>();
    const PlantInfo* selectedPlant = selected ? selected->Info() : nullptr;

    const PlantInfos team = GetCurrentTeam();
    const PlantRequirementSuggestionStatuses statuses =
        EvaluateRequirementsAndSuggestions(team, _plants->GetAllPlants());
    _plantList->Clear();
    for (const PlantRequirementStatus& status : statuses.PlantStatuses) {
        if (std::ranges::count(team, status.Plant) || !ShouldShowPlantInList(status)) continue;
        const auto card = _plantList->Add(NewModel<PlantModel>("", status.Plant, false));
        card->SetRequirementStatuses(status);
        PlantAddedToPlantList(*card);
    }
    SortPlantCollection(*_plantList);
    RefreshTeam(team, statuses);

    // Disposing the old cards has cleared the selection. Select the new card of the same plant.
    for (PlantModel* card : AllCards())
        if (card->Info() == selectedPlant) _selectedPlant->SetReferencedModel(card);
}

void TeamEditor::RefreshTeam(const PlantInfos& team, const PlantRequirementSuggestionStatuses& statuses) {
    PlantTeamInfoFactory::SetPlantTeam(team, *_slots);
    for (int slot = 0; slot < _slots->Count(); ++slot) {
        auto* card = _slots->ItemAs<PlantModel>(slot);
        if (!card) continue;
        card->SetRequirementStatuses(statuses.StatusOf(card->Info()));
        if (IsPlantLoanerPlant(slot, *card->Info())) card->SetAsLoanerPlant(true);
        PlantAddedToTeam(*card);
    }
    _teamSize->SetValue(static_cast<int32_t>(team.size()));
    _teamPower->SetValue(PlantPowerUtils::CalculateTeamPower(team));
    _requirements->SetRequirementsFulfilled(statuses.Requirements);
}

std::vector<PlantModel*> TeamEditor::AllCards() const {
    std::vector<PlantModel*> cards;
    for (const auto& list : {_plantList, _slots})
        for (int i = 0; i < list->Count(); ++i)
            if (auto* card = list->ItemAs<PlantModel>(i)) cards.push_back(card);
    return cards;
}

void TeamEditor::ClearHighlights() {
    for (PlantModel* card : AllCards())
        card->SetHighlighted(false);
    _focusedPlantIndex->SetValue(InvalidPlantIndex);
}

// ---- The team

PlantInfos TeamEditor::GetCurrentTeam() const { return _teamInfoFactory->CreateCurrentTeamInfoList(); }
void TeamEditor::AddPlantToTeam(int32_t plantId) { _team->AddTeamMemberToCurrentTeam(plantId); }
void TeamEditor::RemovePlantFromTeam(int32_t plantId) {
    _team->RemoveTeamMemberFromCurrentTeam(SlotOf(plantId));
}

int32_t TeamEditor::SlotOf(int32_t plantId) const {
    const PlantInfos team = GetCurrentTeam();
    const auto member = std::ranges::find(team, plantId, &PlantInfo::UnitId);
    return member == team.end() ? InvalidPlantIndex : static_cast<int32_t>(member - team.begin());
}

bool TeamEditor::SetPlantInTeam(int32_t plantId, int32_t slotId) {
    if (!CanSetPlantInTeam(plantId, slotId)) return false;
    _team->SetTeamMemberOnCurrentTeam(slotId, plantId);
    RefreshAll();
    return true;
}

bool TeamEditor::CanSetPlantInTeam(int32_t plantId, int32_t slotId) const {
    if (SlotOf(plantId) >= 0) return false;
    if (slotId < 0 || slotId >= _team->MaxTeamSize()) {
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("Trying to set a plant to an invalid team slot ({})", slotId));
        return false;
    }
    const PlantInfo* plant = _plants->TryGetPlantInfoById(plantId);
    if (!plant)
        TallowLog::Error(LogCategory::Gameplay,
                         fmt::format("Trying to set an invalid plant to an team slot (plantId={})", plantId));
    return plant && plant->IsUsable();
}

// ---- Actions

void TeamEditor::OnPlantModelSelected(PlantModel& card) {
    if (_teamSize->AsInt() < _team->MaxTeamSize()) {
        ClearHighlights();
        AddPlantToTeam(card.PlantId());
        RefreshAll();
    } else if (card.Info() && card.Info()->IsUsable()) {
        card.SetHighlighted(false);
        _selectedPlant->SetReferencedModel(&card);
    } else {
        ClearHighlights();
    }
}

void TeamEditor::OnPlantCardHighlighted(PlantModel& card) {
    if (const auto* selected = _selectedPlant->Cast<PlantModel>(); selected && card.InTeam()) {
        if (SetPlantInTeam(selected->PlantId(), SlotOf(card.PlantId()))) OnDeselect();
        return;
    }
    ClearHighlights();
    const std::vector<PlantModel*> cards = AllCards();
    const auto index = static_cast<int32_t>(std::ranges::find(cards, &card) - cards.begin());
    if (index < _plantList->Count()) _focusedPlantIndex->SetValue(index);
    if (index < std::ssize(cards)) card.SetHighlighted(true);
}

void TeamEditor::OnShowPlantDetails(PlantModel& card) {
    GetShowUnitDetailsConfig(card).Open(*_dataTransfer, *_navigationService);
    _plants->SetPlantViewedInfo(card.PlantId());
}

void TeamEditor::OnRemovePlantFromTeam(PlantModel& card) {
    RemovePlantFromTeam(card.PlantId());
    RefreshAll();
}

void TeamEditor::OnDeselect() {
    ClearHighlights();
    _selectedPlant->SetReferencedModel(nullptr);
}

void TeamEditor::OnFilterSuggestedPlants() {
    if (HasPlantSuggestions()) Filter(true);
}

void TeamEditor::Filter(bool onlySuggested) {
    _isFilteringAll->SetValue(!onlySuggested);
    _isFilteringSuggested->SetValue(onlySuggested);
    RefreshAll();
}

}  // namespace Tallow

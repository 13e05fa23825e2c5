#include "client/meta/tutorial/telemetry/TutorialStatController.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/persistence/records/PlayerDataManager.h"

namespace Tallow {

INJECT_FIELDS(TutorialStatController, Larkhill::Object, _gameEventManager, _combatGuiModel,
              _playerDataManager)

void TutorialStatController::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = TutorialStatController;
    Subscribe<&Self::OnStageCombatStarted>(_combatGuiModel->OnStageCombatStarted, this);
    Subscribe<&Self::OnStartedMovingPlant>(_combatGuiModel->OnStartedMovingPlant, this);
    Subscribe<&Self::OnPlantPromoted>(_combatGuiModel->OnPlantPromoted, this);
    Subscribe<&Self::OnPlantFoodUsed>(_combatGuiModel->OnPlantFoodUsed, this);
    Subscribe<&Self::OnStageEnded>(_combatGuiModel->OnStageEnded, this);
    Subscribe<&Self::OnStartTapped>(_gameEventManager, GameEvents::Combat::StartTapped, this);
    Subscribe<&Self::OnPlantDetailsTapped>(_gameEventManager, GameEvents::Combat::PlantDetailsTapped, this);
    Subscribe<&Self::OnStoreEntry>(_gameEventManager, GameEvents::Store::StoreEntry, this);
    Subscribe<&Self::OnNickNameUpdated>(_gameEventManager, GameEvents::Identity::NickNameUpdated, this);
    onInitialized();
}

void TutorialStatController::OnStageCombatStarted() {
    for (const char* key : {"MovedPlant", "PlantPromoted", "PlantFoodUsed", "Times_Entered_Plant_Details"})
        _playerDataManager->SetTutorialStat(key, 0);
}

void TutorialStatController::OnStartedMovingPlant() {
    _playerDataManager->SetTutorialStat("TacoTime_NoPlantMoved", 0);
    _playerDataManager->SetTutorialStat("MovedPlant", 1);
}

void TutorialStatController::OnPlantPromoted(int32_t) {
    _playerDataManager->SetTutorialStat("PlantPromoted", 1);
    _playerDataManager->SetTutorialStat("TacoTime_NoPlantPromoted", 0);
}

void TutorialStatController::OnPlantFoodUsed(const PlantFoodUsedArgs&) {
    _playerDataManager->SetTutorialStat("PlantFoodUsed", 1);
    _playerDataManager->SetTutorialStat("Stages_NoPlantFoodUsed", 0);
}

void TutorialStatController::OnStageEnded() { IncrementUnless("PlantFoodUsed", "Stages_NoPlantFoodUsed"); }

// Called when the player starts a stage. At the second stage, counts each of these things that the player has
// not done yet: moving a plant, promoting a plant, opening a plant's details.
void TutorialStatController::OnStartTapped() {
    const CombatDefinitionData* battle = _combatGuiModel->CombatDef;
    if (!battle || battle->BattleProperties->StageIndex() != 1) return;
    IncrementUnless("MovedPlant", "TacoTime_NoPlantMoved");
    IncrementUnless("PlantPromoted", "TacoTime_NoPlantPromoted");
    IncrementUnless("Times_Entered_Plant_Details", "TacoTime_NoEnterPlantDetails");
}

void TutorialStatController::Increment(const char* key) {
    _playerDataManager->SetTutorialStat(key, _playerDataManager->GetTutorialStatValue(key) + 1);
}

void TutorialStatController::IncrementUnless(const char* doneKey, const char* key) {
    if (_playerDataManager->GetTutorialStatValue(doneKey) == 0) Increment(key);
}

}  // namespace Tallow

/*
 * Forwards signals of the combat model to the tutorial's scripts, either as a trigger, as an event
 * or, through Tell, as both. RegisterCombatEvents connects the model to the handlers, which look
 * up the rest of what they need in the model, the game data or the battle's result at the moment
 * of the call. Only the number of plant food uses is remembered between calls.
 */
#include "client/meta/tutorial/combat/TutorialCombatEventListener.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/text/Unicode.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"

namespace Tallow {

// The handlers use these five fields without a null check, so they must be filled before
// RegisterCombatEvents runs.
INJECT_FIELDS(TutorialCombatEventListener, Larkhill::Object, _scripts, _combatGuiModel, _gameData,
              _allowDenyList, _battleDataController)

void TutorialCombatEventListener::RegisterCombatEvents() {
    using Listener = TutorialCombatEventListener;
    Subscribe<&Listener::OnPlantUsed>(_combatGuiModel->OnPlantUsed, this);
    Subscribe<&Listener::OnPlantDied>(_combatGuiModel->OnPlantDied, this);
    Subscribe<&Listener::OnPlantPromoted>(_combatGuiModel->OnPlantPromoted, this);
    Subscribe<&Listener::OnPlantFoodValueChanged>(_combatGuiModel->OnPlantFoodValueChanged, this);
    Subscribe<&Listener::OnPlantFoodUsed>(_combatGuiModel->OnPlantFoodUsed, this);
    Subscribe<&Listener::OnStageCombatStarted>(_combatGuiModel->OnStageCombatStarted, this);
    Subscribe<&Listener::OnStartedMovingPlant>(_combatGuiModel->OnStartedMovingPlant, this);
    Subscribe<&Listener::OnSunCountChanged>(_combatGuiModel->OnSunCountChanged, this);
    Subscribe<&Listener::OnSunCollected>(_combatGuiModel->OnSunCollectedDataChanged, this);
    Subscribe<&Listener::OnReclaimedPlant>(_combatGuiModel->OnReclaimedPlant, this);
    Subscribe<&Listener::OnStageEnded>(_combatGuiModel->OnStageEnded, this);
}

// The trigger goes first, so a moved plant is heard as PlantMoved and then PLANT_MOVED.
void TutorialCombatEventListener::Tell(std::string_view triggerId, std::string_view eventId) {
    _scripts->Trigger(triggerId, true);
    _scripts->HandleTutorialEvent(eventId);
}

// An id without a unit, or with a unit of another faction, gives "UNKNOWN", so the caller still
// sends an event. Unit 101 of the test gives "BURRBOW", and with it "PLANT_USED_BURRBOW".
std::string TutorialCombatEventListener::AliasInCapitals(int32_t unitId) const {
    const UnitDefinition* plant = _gameData->FindUnit(unitId);
    return plant && plant->Faction() == PLANTS ? Vantor::Text::Unicode::ToUpper(plant->Alias()) : "UNKNOWN";
}

// Stage indexes start at 0, so the first stage sends only CombatStart, and later ones also report
// that the break before them is over.
void TutorialCombatEventListener::OnStageCombatStarted() {
    _scripts->Trigger("CombatStart", true);
    if (_combatGuiModel->CombatDef->BattleProperties->StageIndex() > 0)
        Tell("TacoTimeFinished", "TACO_TIME_FINISHED");
}

void TutorialCombatEventListener::OnStageEnded() {
    const auto& end = _battleDataController->EndCombatConfig;
    // Without a result the cause is Unknown, which fires none of the three triggers below.
    const EndCombatCause cause = end ? end->Cause : EndCombatCause::Unknown;
    if (cause == EndCombatCause::Quit) _scripts->Trigger("StageQuit", true);
    if (cause == EndCombatCause::Lost) _scripts->Trigger("StageLost", true);
    if (cause == EndCombatCause::Won) _scripts->Trigger("StageWon", true);
    // Done for every cause, so that a script's lock on these two buttons does not outlast the
    // stage.
    _allowDenyList->RemoveTutorialIdFromDenyList("COMBAT_PAUSE_QUIT");
    _allowDenyList->RemoveTutorialIdFromDenyList("COMBAT_TOWN");
}

// The event with the plant's name comes before the general one; OnPlantPromoted sends them the
// other way round.
void TutorialCombatEventListener::OnPlantUsed(int32_t unitId) {
    _scripts->HandleTutorialEvent("PLANT_USED_" + AliasInCapitals(unitId));
    _scripts->HandleTutorialEvent("PLANT_USED");
}

// Also called when a plant explodes.
void TutorialCombatEventListener::OnPlantDied(int32_t unitId) {
    _scripts->HandleTutorialEvent("PLANT_DIED_" + AliasInCapitals(unitId));
}

void TutorialCombatEventListener::OnPlantPromoted(int32_t unitId) {
    Tell("PlantPromoted", "PLANT_PROMOTED");
    _scripts->HandleTutorialEvent("PLANT_PROMOTED_" + AliasInCapitals(unitId));
}

// Returns before the count is stored while the display is hidden, so a gain made meanwhile is
// reported once it is shown. Falls are stored too: after 2, 0, 1 the last step counts as a gain. A
// jump from 1 to 3 fires one trigger.
void TutorialCombatEventListener::OnPlantFoodValueChanged() {
    const PlantFoodGuiData& plantFood = _combatGuiModel->CombatGuiData->PlantFoodGuiData;
    if (plantFood.IsPlantFoodUiHidden) return;
    const int32_t uses = plantFood.CalculatePlantFoodUsesAvailable();
    if (std::exchange(_plantFoodUses, uses) < uses) _scripts->Trigger("PlantFoodEarned", true);
}

// If the number of suns grows during the break between two stages, assumes that a plant that produces sun was
// promoted, and reports a promotion.
void TutorialCombatEventListener::OnSunCountChanged(int32_t newCount) {
    // The model must still hold the previous count here: with 4 stored and 6 announced, the rise
    // is seen.
    const CombatSceneGuiData& data = *_combatGuiModel->CombatGuiData;
    if (data.CombatStateGuiData.IsWaveBreakActive && newCount > data.SunGuiData.SunCount)
        Tell("PlantPromoted", "PLANT_PROMOTED");
}

void TutorialCombatEventListener::OnSunCollected() { _scripts->HandleTutorialEvent("SUN_COLLECTED"); }

void TutorialCombatEventListener::OnReclaimedPlant(int32_t) { _scripts->HandleTutorialEvent("SHOVEL_USED"); }

}  // namespace Tallow

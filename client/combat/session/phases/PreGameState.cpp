#include "client/combat/session/phases/PreGameState.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/cameras/EstablishingShotsController.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/CombatAudio.h"
#include "client/combat/session/IBattleTools.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/text/StringUtils.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/Track.proto.h"

namespace Tallow {

void EstablishingShotsState::OnEnter() {
    EstablishingShotsController& shots = *_context.EstablishingShotsController;
    Subscribe<&EstablishingShotsState::NotifySelfComplete>(shots.OnEstablishingShotsComplete, this);
    _combatModel.SetIsEstablishingShots(true);
    shots.Play();
}

void EstablishingShotsState::OnExit() {
    _context.EstablishingShotsController->Stop();
    _combatModel.SetIsEstablishingShots(false);
    _combatModel.SpawnedUnits.ResetSpawnedZombiesAfterZombiePreview();
}

void PreGameNarrativeState::OnEnter() {
    const TrackLevelIntroNarrative* narrative = _context.DefinitionData.BattleProperties->IntroNarrative;
    std::string text = narrative ? narrative->NonLocalizedText() : "";
    if (StringExtensions::IsNullOrWhiteSpace(text)) return NotifySelfComplete();

    const int32_t rating = Larkhill::Service<DynamicDifficultyController>().CurrentPlayerAbilityRating();
    for (size_t at = 0; (at = text.find(PlayerRatingReplaceToken, at)) != std::string::npos;)
        text.replace(at, PlayerRatingReplaceToken.size(), std::to_string(rating));
    _overlay.emplace(std::move(text)).ShowPopup({this, [this] { NotifySelfComplete(); }});
}

void PreGameNarrativeState::OnExit() {
    if (_overlay) _overlay->Hide();
}

void PreGameTutorialState::OnEnter() {
    Larkhill::Service<ITutorialController>().TriggerFtue("PreCombat", true, this);
}

void PreGameTutorialState::TutorialsComplete() {
    if (IsActive()) NotifySelfComplete();
}

void CountdownState::OnEnter() {
    Subscribe<&CountdownState::Complete>(&_context.EventBus, GameEvents::Combat::EntryInterstitialComplete,
                                         this);
    _combatModel.SetIsFirstEntry(true);
    if (_context.DefinitionData.EntryInterstitialDelayMs() > 0) Complete();
}

void CountdownState::OnExit() { _combatModel.SetIsFirstEntry(false); }

void CountdownState::Complete() {
    if (IsActive()) NotifySelfComplete();
}

void WaveBreakState::OnEnter() {
    _scene.CoreSim().ChangeShovelCooldownState(true);
    _context.Navigation.HandleNavigationRequest("enter_wave_break");
    _combatModel.SetIsWaveBreakActive(true);
    _context.EstablishingShotsController->AdjustCamera();
}

void WaveBreakState::OnExit() {
    _scene.CoreSim().ChangeShovelCooldownState(false);
    _context.Navigation.HandleNavigationRequest("exit_wave_break");
    _combatModel.SetIsWaveBreakActive(false);
}

PreGameState::PreGameState(CombatSceneState& scene) : CombatPhase(scene, "PreGame") {
    RegisterTransitionFromSelfToChild(CombatSceneTransition::EstablishingShots, AddChild(_establishingShots));
    RegisterTransitionFromChildOnCompleteToChild(_establishingShots, AddChild(_narrative));
    RegisterTransitionFromChildOnCompleteToChild(_narrative, AddChild(_tutorial));
    RegisterTransitionFromChildOnCompleteToChild(_tutorial, AddChild(_countdown));
    RegisterTransitionFromSelfToChild(CombatSceneTransition::WaveBreak, AddChild(_waveBreak));
    Subscribe<&PreGameState::NotifySelfComplete>(_countdown.OnCompletedEvent, this);
}

void PreGameState::OnEnter() {
    const CombatDefinitionData& definition = _context.DefinitionData;
    _context.CombatUnitAudioTracker->Reset();
    _context.PlaySound(&CombatSoundIds::UnmutePlantSounds);
    _scene.CoreSim().StartSim(definition.InitState(), definition.GameDefinition);
    AttachAutomation();

    const int32_t stageIndex = definition.BattleProperties->StageIndex();
    _combatModel.SetStageData(stageIndex, definition.BattleProperties->BattleName);
    if (stageIndex == 0) IBattleTools::Current().SpawnPreBattleUnits(_scene);
    TriggerTransition(stageIndex == 0 ? CombatSceneTransition::EstablishingShots
                                      : CombatSceneTransition::WaveBreak);
}

void PreGameState::OnExit() { _combatModel.SetIsFirstEntry(false); }

// Lets a test harness play the sandbox, but no battle that counts. Call this in each stage, because each
// stage has its own simulation.
void PreGameState::AttachAutomation() {
    if (_context.DefinitionData.BattleProperties->BattleType() != BATTLE_TYPE_SANDBOX) return;
    if (IAutomationCombat* combat = Larkhill::Service<IAutomationSystem>().AutomationCombat())
        combat->AttachSimInterface();
}

}  // namespace Tallow

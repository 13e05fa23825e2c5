/*
 * Registers commands that change the strike chances, resources, score, outcome and flow of a
 * battle, through calls to the simulation, the scene or the combat model. The commands that end a
 * stage do not act directly: they store a function in _chosenEnd, which Update runs as soon as the
 * scene is playing. The strike and scoring controllers also listen for events from registration
 * until Cleanup, so a subscription added in RegisterCheatsToDebugMenu needs its counterpart there.
 */
#include "client/debug/cheats/combat/RuleCheatControllers.h"

#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/presentation/puppets/PuppetLifecycleController.h"
#include "client/combat/presentation/puppets/ZombieSpawnDamageTypePreviewController.h"
#include "client/combat/session/end/BattleDomainController.h"
#include "combat/schemas/shared/ResourceBank.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"

namespace Tallow {

void CombatStrikeCheatController::RegisterCheatsToDebugMenu() {
    using namespace GameplayPaths;
    using Self = CombatStrikeCheatController;
    // The manager creates this class twice per stage, once for each Strike, so each instance must
    // register under its own menu paths.
    const bool isFirst = _strike == Strike::First;
    Register(this, isFirst ? SetAllPlantsFirstStrikeChance : SetAllPlantsTacoStrikeChance,
             &Self::SetAllPlantsStrikeChance, {.Min = 0, .Max = 100, .DefaultValue = 100});
    Register(this, isFirst ? ToggleFirstStrikeRollDebugView : ToggleTacoStrikeRollDebugView,
             &Self::ToggleRollDebugView);
    _scene.CoreSim().GetCoreSimMessageListener().Subscribe<&Self::HandleStrikeRolled>(*this);
}

void CombatStrikeCheatController::Cleanup() {
    // Must match the subscription made at registration, or the listener could still call this
    // controller after the stage has ended.
    _scene.CoreSim()
        .GetCoreSimMessageListener()
        .Unsubscribe<&CombatStrikeCheatController::HandleStrikeRolled>(*this);
    _banner.Hide();
}

void CombatStrikeCheatController::SetAllPlantsStrikeChance(int32_t percentChance) {
    // The setter is picked once as a member pointer, and the loop calls it for each plant of the
    // loadout. Other plants are not touched.
    const auto set = _strike == Strike::First ? &ICheatCoreSimWrapper::SetFirstStrikeChance
                                              : &ICheatCoreSimWrapper::SetTacoStrikeChance;
    // The simulation gets thousandths of a percent: 25 becomes 25000, while 130 is first clamped
    // to 100 and becomes 100000.
    for (const auto& plant : _context.DefinitionData.BattleProperties->Loadout())
        (CheatCoreSim().*set)(plant.UnitId(), std::clamp(percentChance, 0, 100) * 1000);
}

void CombatStrikeCheatController::ToggleRollDebugView() {
    _banner.IsShowing() ? _banner.Hide() : _banner.Show();
}

void CombatStrikeCheatController::HandleStrikeRolled(const Sim::RaisedEvent& event) {
    const int rolled =
        _strike == Strike::First ? Sim::Events::kFirstStrikeRolled : Sim::Events::kTacoStrikeRolled;
    if (event.Info.Number == rolled + 1) _banner.SetText(event.ToString());
}

void CombatGameResourcesCheatController::RegisterCheatsToDebugMenu() {
    using Self = CombatGameResourcesCheatController;
    // The returned command holds its own copies of the pointer and the type, so it stays valid
    // after registration has finished. The value from the menu is a change, not a new total.
    const auto modify = [this](ResourceType type) {
        return [this, type](int32_t delta) { CheatCoreSim().ModifyResources(type, delta); };
    };
    Register(this, GameplayPaths::EnterUnlimitedResourcesMode, &Self::EnterUnlimitedResourcesMode);
    Register(this, GameplayPaths::ToggleWaveBreakUi, &Self::ToggleWaveBreakUi);
    Register(this, GameplayPaths::ModifyPromotions, modify(PROMOTIONS), {.DefaultValue = 1});
    Register(this, GameplayPaths::ModifyPlantFood, modify(PLANT_FOOD), {.DefaultValue = 100});
}

bool CombatGameResourcesCheatController::IsWaveBreakActive() const {
    return _context.GuiData->CombatStateGuiData.IsWaveBreakActive;
}

void CombatGameResourcesCheatController::EnterUnlimitedResourcesMode() {
    _scene.EnterUnlimitedResourcesMode();
    // During a wave break the input state is left as it is, although the mode of the scene changes
    // either way.
    if (!IsWaveBreakActive()) _input.TriggerTransition(CombatInputStateTransitions::UnlimitedResourcesMode);
}

void CombatGameResourcesCheatController::ToggleWaveBreakUi() {
    _context.CombatModel.ToggleIsWaveBreakActive();
    if (IsWaveBreakActive() && _scene.IsUnlimitedResourcesModeActive())
        _input.TriggerTransition(CombatInputStateTransitions::UnlimitedResourcesMode);
}

void CombatScoringCheatController::RegisterCheatsToDebugMenu() {
    Register(this, GameplayPaths::ShowScoringLog, [this] { return _context.CombatScoreData->GenerateLog(); });
    Register(this, GameplayPaths::ModifyScore, [this](int32_t delta) { CheatCoreSim().ModifyScore(delta); },
             {.DefaultValue = 100});
    // From here on, bonuses reach the score log through AddToLog. ShowScoringLog builds its text
    // from that log at the moment the command runs.
    Subscribe<&CombatScoringCheatController::AddToLog>(_context.CombatModel.OnScoreBonusGenerated, this);
}

void CombatScoringCheatController::Cleanup() {
    Unsubscribe<&CombatScoringCheatController::AddToLog>(_context.CombatModel.OnScoreBonusGenerated, this);
}

void CombatScoringCheatController::AddToLog(ScoreBonusType type, int32_t score) {
    _context.CombatScoreData->AddToLog(type, score);
}

void CombatGameOverFlowCheatController::RegisterCheatsToDebugMenu() {
    // Leaves room for the subtraction in WinLastStage: even with a total of -1000 the difference
    // is 1073742823, which still fits into int32_t.
    constexpr int32_t kScoreForMaxStars = 0x3FFFFFFF;
    // Wraps an ending in a command that stores it and then calls Update. In the playing phase the
    // ending thus runs at once; before that, the later updates from the manager try again. A
    // second choice made while waiting replaces the first.
    const auto add = [this](const DebugPath& path, std::function<void()> end) {
        Register(this, path, [this, end] {
            _chosenEnd = end;
            Update();
        });
    };
    add(GameplayPaths::WinGame, [this] { WinGame(); });
    add(GameplayPaths::LoseGame, [this] { CheatCoreSim().LoseGame(); });
    add(GameplayPaths::WinAllStagesWithMaxStars, [this] { WinAllStagesWithScore(kScoreForMaxStars); });
    add(GameplayPaths::WinAllStagesWithOneScore, [this] { WinAllStagesWithScore(1); });
}

// Ends the stage as the developer has chosen, but only once the scene is in its playing phase. An earlier
// phase would not notice the end, so the battle would never end.
void CombatGameOverFlowCheatController::Update() {
    // The member is emptied before the call, so an ending runs once even if it leads back to
    // Update.
    if (_chosenEnd && _scene.IsPlaying()) std::exchange(_chosenEnd, nullptr)();
}

void CombatGameOverFlowCheatController::WinGame() {
    CheatCoreSim().RemoveAllZombies();
    CheatCoreSim().WinGame();
}

void CombatGameOverFlowCheatController::WinAllStagesWithScore(int32_t score) {
    const StartCombatConfig& config = *_context.DefinitionData.BattleProperties;
    // Without a next stage, the running one is the last and is simply won. Otherwise the current
    // stage is first reported as won, and the callback then ends the last stage.
    if (!config.HasNextStage()) return WinLastStage(score);
    // The report receives the address of this score. As a member, it stays valid after this method
    // returns, for as long as the controller exists.
    _reportedScore.StageScore = score;
    Larkhill::Service<BattleDomainController>().ReportEndOfCombat(
        EndCombatCause::Won, {config.BattleID(), &_reportedScore},
        {this, [this, score] { WinLastStage(score); }});
}

void CombatGameOverFlowCheatController::WinLastStage(int32_t desiredScore) {
    // Set before the win, so that the configuration already names the last stage when the win is
    // handled.
    _context.DefinitionData.BattleProperties->SetStageIndex(1);
    // ModifyScore takes a difference: for a desired score of 1 and a total of 250 it gets -249.
    CheatCoreSim().ModifyScore(desiredScore - _context.GuiData->ScoreGuiData.TotalScore);
    WinGame();
}

void CombatGameStateCheatController::RegisterCheatsToDebugMenu() {
    Register(this, GameplayPaths::SpeedUp, [this] { _scene.CheatSpeedUp(); });
    Register(this, GameplayPaths::SpeedDown, [this] { _scene.CheatSpeedDown(); });
    Register(this, GameplayPaths::DisableCombatPuppets,
             &CombatGameStateCheatController::DisableCombatPuppets);
    Register(this, GameplayPaths::ToggleFtueHidePlantFood,
             [this] { _context.CombatModel.ToggleFtueHidePlantFood(); });
    Register(this, GameplayPaths::ToggleFtueHideQuitButtons,
             [this] { _context.CombatModel.ToggleFtueHideQuitButtons(); });
    Register(this, GameplayPaths::FtuePause, [this] { _scene.FtuePause(); });
    Register(this, GameplayPaths::ResumeGame, [this] { _scene.Resume(); });
}

// Removes all puppets, and all listeners to the simulation. The simulation itself continues.
void CombatGameStateCheatController::DisableCombatPuppets() {
    _context.PuppetLifecycleController->RemoveAllPuppets();
    _context.ZombieSpawnDamageTypePreviewController->Reset();
    // The handlers of the strike controllers are removed as well, so their banners get no new
    // rolls after this.
    _scene.CoreSim().GetCoreSimMessageListener().RemoveAllListeners();
}

}  // namespace Tallow

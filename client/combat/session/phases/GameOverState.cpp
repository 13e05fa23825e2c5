#include "client/combat/session/phases/GameOverState.h"

#include "client/combat/definition/CombatDefinitionData.h"
#include "client/combat/hud/end/PostCombatRewardFlowController.h"
#include "client/combat/hud/model/CombatGuiModel.h"
#include "client/combat/hud/start/BattleDataController.h"
#include "client/combat/presentation/cameras/EstablishingShotsController.h"
#include "client/combat/presentation/effects/CombatSceneVisualEffects.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/combat/presentation/text/CombatSceneTextEffects.h"
#include "client/combat/rating/DynamicDifficultyController.h"
#include "client/combat/session/end/CombatGameEndReporter.h"
#include "client/combat/session/end/EndCombatConfigBuilder.h"
#include "client/combat/session/end/FakeBattleApi.h"
#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/gameflow/landing/GameLandingModel.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/meta/economy/PlayerInventoryDataManager.h"
#include "client/meta/economy/PlayerLivesDataManager.h"
#include "client/meta/progression/TrackController.h"
#include "client/persistence/records/WinStreakDataManager.h"
#include "client/ui/stately/INavigationService.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace Tallow {

using Larkhill::Service;

namespace {

DynamicDifficultyController::BoostsUsed BoostsUsedInBattle() {
    const auto& summary = Service<GameSimulationSummary>();
    return {summary.InCombatBoostsUsed, summary.PreBattleBoostsUsed};
}

}  // namespace

void GameOverState::OnEnter() {
    _combatModel.SetGameEnded(_endCombatCause);
    EndCombatConfig end =
        EndCombatConfigBuilder::CreateEndCombatConfigData(_endCombatCause, _context, _combatModel);
    end.ZombieInHouse = Service<GameSimulationSummary>().ZombieInHouse;
    Service<BattleDataController>().EndCombatConfig = std::move(end);
    Service<IPlayerInventoryDataManager>().EndBattle();
    if (_endCombatCause == EndCombatCause::Won)
        Service<FakeBattleApi>().WinBattle({this, &GameOverState::OnWinRecorded});
    else
        RecordLoss();
}

// Closes the window of an event's rewards, which may still be open over the win screen. The player does not
// see it close, because the loading screen is in front.
void GameOverState::OnExit() { _context.Navigation.HandleNavigationRequest("hide_event_rewards"); }

int32_t GameOverState::BattleId() const {
    const BattleElementaryDefinition* battle =
        _context.DefinitionData.BattleProperties->BattleElementaryDefinition;
    return battle ? battle->Id() : -1;
}

void GameOverState::OnWinRecorded() {
    if (!IsActive()) return;
    const auto rating = Service<DynamicDifficultyController>().UpdatePlayerAbilityForWin(
        BattleId(), _scene.CoreSim().CreateSaveState(), BoostsUsedInBattle());
    Service<IWinStreakDataManager>().RecordWin();
    Service<PostCombatRewardFlowController>().InitializeFlow(BattleId());
    ShowResult(rating, "show_win_screen");
}

void GameOverState::RecordLoss() {
    Service<TrackController>().RegisterLevelComplete(_endCombatCause);
    const auto rating = Service<DynamicDifficultyController>().UpdatePlayerAbilityForLoss(
        BattleId(), _scene.CoreSim().CreateSaveState(), BoostsUsedInBattle());
    Service<IWinStreakDataManager>().RecordLoss();
    Service<IPlayerLivesDataManager>().ConsumeOneLife();
    ShowResult(rating, "show_loss_screen");
}

void GameOverState::ShowResult(const GroveNova::DynamicDifficulty::AbilityRatingUpdateSummary& rating,
                               std::string_view screen) {
    _combatModel.SetAfterBattleEnded({rating});
    Subscribe<&GameOverState::ReturnToHub>(&_context.EventBus,
                                           GameEvents::Combat::ReturnToGameHubFromEndCombatTapped, this);
    _context.Navigation.HandleNavigationRequest(screen);
}

void GameOverState::ReturnToHub() {
    const bool isReplay = Service<GameLandingModel>().ReplayedBattle.has_value();
    Service<GameStateController>().TransitionTo(isReplay ? TallowGameStateId::LevelSelectHub
                                                         : TallowGameStateId::GameHub);
}

FtueSilentlyAbandonCombatState::FtueSilentlyAbandonCombatState(CombatSceneState& scene)
    : CombatPhase(scene, "FtueSilentlyAbandonCombatState"),
      _gameEndReporter(Larkhill::New<CombatGameEndReporter>(_context, scene.CoreSim())) {}

void FtueSilentlyAbandonCombatState::OnEnter() {
    Subscribe<&FtueSilentlyAbandonCombatState::OnReportComplete>(_gameEndReporter->OnReportGameEndComplete,
                                                                 this);
    _gameEndReporter->ReportGameEnd(EndCombatCause::Quit);
}

void FtueSilentlyAbandonCombatState::OnExit() { _gameEndReporter->Stop(); }

void FtueSilentlyAbandonCombatState::OnReportComplete() { _combatModel.SetSilentAbandonComplete(); }

void CelebrationMomentState::OnEnter() {
    _isWaiting =
        _endCombatCause == EndCombatCause::Won && !_context.DefinitionData.BattleProperties->HasNextStage();
    if (_isWaiting)
        StartUnlessScoresPop();
    else
        NotifySelfComplete();
}

void CelebrationMomentState::OnUpdate(float deltaTime) {
    _context.UpdateVisualSystems(deltaTime);
    if (_isWaiting) StartUnlessScoresPop();
}

void CelebrationMomentState::StartUnlessScoresPop() {
    if (_context.TextEffectSystem->HasActiveScorePops()) return;
    _isWaiting = false;
    _combatModel.SetIsCelebrationMoment(true);
    for (UnitPuppet* unit : _context.Puppets->GetAllUnits()) {
        IUnitPuppetAvatarView& avatar = unit->UnitAvatar();
        if (!avatar.IsDying()) {
            if (IPuppetUiView* bars = unit->UiView()) bars->HideAllUi();
            if (unit->Faction == PLANTS) avatar.CelebrateForever();
        }
        avatar.CleanupVisualNoiseForCelebration();
    }
    _context.VFXSystem->DestroyAllVfx();
    EstablishingShotsController& shots = *_context.EstablishingShotsController;
    Subscribe<&CelebrationMomentState::NotifySelfComplete>(shots.OnCelebrationMomentComplete, this);
    shots.PlayCelebrationMoment();
}

void CelebrationMomentState::OnExit() {
    _context.EstablishingShotsController->Stop();
    _combatModel.SetIsCelebrationMoment(false);
    _context.PlaySound(&CombatSoundIds::MutePlantSounds);
}

}  // namespace Tallow

#include "client/debug/cheats/meta/flow/FlowManagers.h"

#include "client/combat/presentation/cutscenes/CutSceneService.h"
#include "client/debug/game/namedvalues/DebugNamedValueLayers.h"
#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/preferences/ILocalPrefs.h"
#include "client/gameflow/machine/GameStateController.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/gameflow/machine/VoidGameState.h"
#include "client/meta/tutorial/actions/ActionFactory.h"
#include "client/meta/tutorial/combat/TutorialMessageDispatcher.h"
#include "client/meta/tutorial/heads/TutorialTalkingHeadsManager.h"
#include "client/meta/tutorial/pointers/BouncingArrow.h"
#include "client/meta/tutorial/pointers/GridCellHighlights.h"
#include "client/meta/tutorial/pointers/OverlayText.h"
#include "client/meta/tutorial/pointers/ScrimCutout.h"
#include "client/meta/tutorial/progress/ITutorialController.h"
#include "client/meta/tutorial/TutorialServices.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"
#include "client/ui/interaction/UiHighlightSystem.h"
#include "client/ui/overlays/FullScreenOverlayController.h"

namespace Tallow {

namespace {

constexpr char kTutorialsToggleKey[] = "_tutorialsToggle";

}  // namespace

INJECT_FIELDS(GameNavigationDebugManager, Larkhill::Object, _gameController, _gameStateMachine, _voidState,
              _ftueDebugManager)

void GameNavigationDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::GameNavigation;
    _gameStateMachine->AddTallowGameState(*_voidState);
    Register(this, Paths::MenuPath + "Enter Town With Clean State",
             &GameNavigationDebugManager::EnterTownWithCleanState);
    // Does nothing, because the state machine has no state PuppetEditor.
    Register(this, Paths::EnterPuppetEditorMode,
             [this] { _gameController->TransitionTo(TallowGameStateId::PuppetEditor); });
    Register(this, Paths::EnterVoid, [this] { _gameController->TransitionTo(TallowGameStateId::Void); });
}

void GameNavigationDebugManager::EnterTownWithCleanState() {
    _ftueDebugManager->ResetAllTutorialState();
    _gameController->TransitionTo(TallowGameStateId::GameHub);
}

INJECT_FIELDS(GameLandingDebugManager, Larkhill::Object, _gameController)

void GameLandingDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::GameLanding;
    Register(this, Paths::LevelSelect,
             [this] { _gameController->TransitionTo(TallowGameStateId::LevelSelectHub); });
    Register(this, Paths::Default, [this] { _gameController->TransitionTo(TallowGameStateId::GameHub); });
}

INJECT_FIELDS(FtueDebugManager, Larkhill::Object, _tutorialScriptManager, _tutorial, _localPrefs,
              _nvsOverrideController, _gameNavigationDebugManager)

void FtueDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::Ftue;
    if (_localPrefs->HasKey(kTutorialsToggleKey))
        _tutorialScriptManager->Enable(_localPrefs->GetBool(kTutorialsToggleKey));
    Register(this, Paths::EnableTutorials, [this] { SetTutorialsEnabled(true); });
    Register(this, Paths::DisableTutorials, [this] { SetTutorialsEnabled(false); });
    Register(this, Paths::KillActiveTutorial, &FtueDebugManager::ResetAllTutorialState);
    Register(this, Paths::HotReloadTutorials, &FtueDebugManager::HotReloadTutorials);
}

void FtueDebugManager::SetTutorialsEnabled(bool enabled) {
    _localPrefs->SetBool(kTutorialsToggleKey, enabled);
    _tutorialScriptManager->Enable(enabled);
    if (!enabled) ResetAllTutorialState();
}

void FtueDebugManager::ResetAllTutorialState() {
    _tutorialScriptManager->KillActiveTutorial();
    _tutorial->Controller->ClearAllTriggerListeners();
    _tutorial->Lists->ClearDenyList();
    _tutorial->Lists->ClearAllowList();
    _tutorial->Highlights->ClearHighlightedObjects();
    _tutorial->Cells->ClearGridCells();
    _tutorial->Heads->RemoveAllTalkingHeads();
    _tutorial->OverlayText->HideOverlayText();
    _tutorial->Scrim->HideCutout();
    _tutorial->Arrow->HideBouncingArrow();
    _tutorial->InputBlocker->ForceHideIfReferenced(kTutorialBlockInputId, false);
    _tutorial->Combat->Unpause();
}

void FtueDebugManager::HotReloadTutorials() {
    _nvsOverrideController->OverrideBool(NamedBools::UseLocalTutorials, true);
    _tutorialScriptManager->Enable(false);
    _tutorialScriptManager->Enable(true);
    _gameNavigationDebugManager->EnterTownWithCleanState();
}

INJECT_FIELDS(CutSceneDebugManager, Larkhill::Object, _cutSceneService, _nvsOverrideController)

void CutSceneDebugManager::SetUp() {
    namespace Paths = TallowDebugMenuPaths::CutScene;
    Register(this, Paths::SkipCutScene, [this] { _cutSceneService->KillCurrentCutScene(); });
    Register(this, Paths::DisableCutScenes, [this] { SetCutScenesEnabled(false); });
    Register(this, Paths::EnableCutScenes, [this] { SetCutScenesEnabled(true); });
}

void CutSceneDebugManager::SetCutScenesEnabled(bool enabled) {
    _nvsOverrideController->OverrideThrottle(NamedThrottles::CutScenesEnabled, enabled);
    if (!enabled) _cutSceneService->KillCurrentCutScene();
}

}  // namespace Tallow

#pragma once

#include "client/debug/menu/DebugManager.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

class CutSceneService;
class FtueDebugManager;
class GameStateController;
class ILocalPrefs;
class INamedValueLayerOverrideController;
class ITutorialScriptManager;
class TallowGameStateMachine;
class TutorialServices;
class VoidGameState;

// Debug commands that end the running tutorial and enter the hub, or that enter an empty game state.
class GameNavigationDebugManager final : public DebugManager {
    INJECTABLE();

  public:
    void EnterTownWithCleanState();

  private:
    void SetUp() override;

    GameStateController* _gameController = nullptr;
    TallowGameStateMachine* _gameStateMachine = nullptr;
    VoidGameState* _voidState = nullptr;
    Larkhill::Provider<FtueDebugManager> _ftueDebugManager;
};

// Enters the hub, or the list of all levels.
class GameLandingDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    GameStateController* _gameController = nullptr;
};

// Debug commands that enable or disable tutorials, end the running tutorial, and reload all tutorials. The
// game stores whether tutorials are enabled.
class FtueDebugManager final : public DebugManager {
    INJECTABLE();

  public:
    void ResetAllTutorialState();

  private:
    void SetUp() override;
    void SetTutorialsEnabled(bool enabled);
    void HotReloadTutorials();

    ITutorialScriptManager* _tutorialScriptManager = nullptr;
    TutorialServices* _tutorial = nullptr;
    ILocalPrefs* _localPrefs = nullptr;
    INamedValueLayerOverrideController* _nvsOverrideController = nullptr;
    GameNavigationDebugManager* _gameNavigationDebugManager = nullptr;
};

// Debug commands that skip the current cut scene, or enable and disable all cut scenes.
class CutSceneDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void SetCutScenesEnabled(bool enabled);

    CutSceneService* _cutSceneService = nullptr;
    INamedValueLayerOverrideController* _nvsOverrideController = nullptr;
};

}  // namespace Tallow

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

// Leads to game states to which no button leads.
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

// Leads to either hub.
class GameLandingDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;

    GameStateController* _gameController = nullptr;
};

// Switches the lessons, also for later starts; ends and reloads them.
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

// Skips and switches the cut scenes.
class CutSceneDebugManager final : public DebugManager {
    INJECTABLE();
    void SetUp() override;
    void SetCutScenesEnabled(bool enabled);

    CutSceneService* _cutSceneService = nullptr;
    INamedValueLayerOverrideController* _nvsOverrideController = nullptr;
};

}  // namespace Tallow

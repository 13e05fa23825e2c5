#pragma once

#include <memory>

#include "client/foundation/events/Event.h"
#include "client/gameflow/machine/TallowGameState.h"

namespace Vantor::LocatablesAssets {
class AssetMemoryMonitor;
}

namespace Tallow {

class AirLock;
class CombatAssetLoader;
class CombatGuiModel;
class CombatInputRootState;
class CombatSceneState;
class GameEventManager;
class GameStateController;
class IAssetManager;
class BattleDataController;
class IErrorRouter;
class INavigationService;
class RoutineCreator;
class TallowError;

// Loads the battle that the active start configuration describes, runs the battle, and cleans up after it.
class CombatStateController final : public Larkhill::Object {
    INJECTABLE();

  public:
    Larkhill::Event<> OnEnterComplete;

    CombatStateController();
    ~CombatStateController() override;

    void OnEnter();
    void OnExit();  // can be called at any time, even while the battle loads
    void OnUpdate(float deltaTime);

    // Enters the next stage of the loaded battle, or begins a new battle, with the active configuration.
    void TransitionToCombat();

    // These return null until the battle is loaded.
    CombatSceneState* Scene() const;
    CombatInputRootState* Input() const;
    CombatAssetLoader* AssetLoader() const;

  private:
    struct Battle;

    void PostConstruct() override;
    void OnCombatDeferredAssetFetchComplete();
    void OnRuntimeLoaded();
    void OnRuntimeLoadError(const TallowError& error);
    void InitializeCombat();
    void OnNavTransitionComplete();
    void InitializeAfterCombatTransitionComplete();
    void CompleteEntry();
    void StartGame();
    void EnterNextStageFromWithinCombat();
    void HandleInCombatTransitionComplete();
    void OnNextStageLoaded();
    void OnBackButtonUnhandled();

    INavigationService* _navigationService = nullptr;
    BattleDataController* _battleDataController = nullptr;
    CombatGuiModel* _combatGuiModel = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    Vantor::LocatablesAssets::AssetMemoryMonitor* _assetMemoryMonitor = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    GameStateController* _gameStateController = nullptr;
    IAssetManager* _assetManager = nullptr;
    RoutineCreator* _routineCreator = nullptr;

    std::unique_ptr<Battle> _battle;
    // Battles that were left in this frame. They are freed only at the end of the frame, because their own
    // code may still be running when they are left.
    std::vector<std::unique_ptr<Battle>> _leftBattles;
};

// The game state in which a battle is loaded and played.
class CombatState : public TallowGameState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "CombatState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::Combat; }

  protected:
    void OnEnterMainState() override;
    void OnExitMainState() override;
    void OnUpdate(float deltaTime) override { _combatStateController->OnUpdate(deltaTime); }

  private:
    void InitializeCombat();

    AirLock* _airLock = nullptr;
    CombatStateController* _combatStateController = nullptr;
};

class OnboardingCombatV2State final : public CombatState {
  public:
    std::string_view Name() const override { return "OnboardingCombatState"; }
    TallowGameStateId StateId() const override { return TallowGameStateId::OnboardingCombat; }
};

}  // namespace Tallow

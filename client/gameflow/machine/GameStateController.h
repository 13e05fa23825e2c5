#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/timers/IBattleState.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/ui/screens/IGameStateTransitions.h"

namespace Tallow {

class GameEventManager;
class IFrameEventNotifierSystem;
class LoadingScreenController;
class TallowAssetSystemContextProvider;
class TallowGameStateMachine;
enum class LoadingScreenType : int32_t;

// Runs the game's state machine, and moves it from one game state to the next.
class GameStateController final : public Larkhill::Object,
                                  public IInitializable,
                                  public Larkhill::ILifecycleAware,
                                  public IGameStateTransitions,
                                  public IBattleState,
                                  public ICombatPresence {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;  // enters the state machine
    void OnAppReset() override;

    // Shows the loading screen, moves the game to another state, and calls back when that state has completed
    // its entry. Does nothing, and never calls back, if no state has the id `transition`, or while another
    // transition with a loading screen is under way.
    void TransitionTo(TallowGameStateId transition) override { TransitionTo(transition, {}); }
    void TransitionTo(TallowGameStateId transition, Larkhill::Callback<> callback);
    void TransitionTo(TallowGameStateId transition, LoadingScreenType loadingScreenType,
                      Larkhill::Callback<> callback);
    void TransitionToWithoutLoadingScreen(TallowGameStateId transition) override;

    bool IsInCombat() const;  // stays true until the next state has completed its entry
    bool IsStateActive(TallowGameStateId gameStateId) const;
    TallowGameStateId ActiveLeafStateId() const;
    bool IsInTransition() const { return _inTransition; }

    bool IsInBattle() const override { return IsStateActive(TallowGameStateId::Combat); }
    bool IsEnteringBattle() const override { return _inTransition && _target == TallowGameStateId::Combat; }
    bool IsInAnyCombat() const override { return IsInCombat(); }

  private:
    void OnUpdate();
    void OnStateEntered(TallowGameStateId stateId);
    void OnStateExited(TallowGameStateId stateId);
    void StateTransitionComplete(TallowGameStateId stateId);

    IFrameEventNotifierSystem* _frames = nullptr;
    TallowGameStateMachine* _gameStateMachine = nullptr;
    GameEventManager* _gameEventManager = nullptr;
    LoadingScreenController* _loadingScreenController = nullptr;
    TallowAssetSystemContextProvider* _assetContext = nullptr;

    Larkhill::Callback<> _callback;
    TallowGameStateId _target{};  // the state to which the transition leads
    bool _inTransition = false;
};

}  // namespace Tallow

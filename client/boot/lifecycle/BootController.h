#pragma once

#include "client/foundation/steps/IInitializable.h"
#include "client/gameflow/states/AbstractState.h"

namespace Tallow {

class DevelopmentInitializations;
class GameStateController;
class TallowGameStateMachine;

// The names under which the three phases are bound as IInitializable.
namespace BootPhases {
inline constexpr const char* Client = "ClientPhase";
inline constexpr const char* Identity = "IdentityPhase";
inline constexpr const char* Player = "PlayerPhase";
}  // namespace BootPhases

// The game's first state, which runs the three phases of the boot one after the other. A phase that can't
// continue reports an error and never calls back, so that the next phase does not begin.
class BootState final : public AbstractState {
    INJECTABLE();

  public:
    std::string_view Name() const override { return "BootState"; }

  private:
    void OnEnter() override;

    IInitializable* _clientInitialization = nullptr;
    IInitializable* _identityInitialization = nullptr;
    IInitializable* _playerInitialization = nullptr;
    DevelopmentInitializations* _development = nullptr;
};

// Starts the game's state machine with BootState. After the boot, opens the hub, or the scene that
// SceneTrampoline names.
class BootController final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Boot(Larkhill::Callback<> onComplete);

  private:
    void HandleAllBootInitializationComplete();
    void TransitionToPostBootState();

    TallowGameStateMachine* _gameStateMachine = nullptr;
    BootState* _bootState = nullptr;
    GameStateController* _gameStateController = nullptr;
    Larkhill::Callback<> _onComplete;
};

}  // namespace Tallow

#pragma once

#include <memory>
#include <vector>

#include "client/combat/input/CombatInputState.h"

namespace Tallow {

// Lets the player tap to skip a part of the camera's flight over the garden.
class EstablishingShotsInputState final : public CombatInputState {
  public:
    explicit EstablishingShotsInputState(CombatSceneState& scene);
};

// The input modes of one phase of the battle. Every phase has the seed packets and the shovel.
class InputModeState final : public CombatInputState {
  public:
    struct Groups {
        bool gameplay = false;   // adds the modes for plant food and boosts
        bool waveBreak = false;  // adds the mode for moving plants
    };

    InputModeState(CombatSceneState& scene, std::string_view name, Groups groups);

    // Adds a mode. `transition` starts it from any other mode. When the mode completes, the player holds
    // nothing.
    void AddMember(Transition transition, std::unique_ptr<AbstractState> member);

  private:
    template <class State>
    State& AddMember(Transition transition);
    // Adds a mode that ends when the player presses the mode's button again.
    template <class State>
    State& AddToggledMember(Transition transition);

    EmptyGameState _noSelection{"NoSelection"};
    std::vector<std::unique_ptr<AbstractState>> _members;
};

}  // namespace Tallow

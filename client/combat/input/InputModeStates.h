#pragma once

#include <memory>
#include <vector>

#include "client/combat/input/CombatInputState.h"

namespace Tallow {

// A tap skips a shot of the camera.
class EstablishingShotsInputState final : public CombatInputState {
  public:
    explicit EstablishingShotsInputState(CombatSceneState& scene);
};

// What the player can take into the hand in one phase of the battle. Packets and the shovel are in all.
class InputModeState final : public CombatInputState {
  public:
    struct Groups {
        bool gameplay = false;   // plant food and boosts
        bool waveBreak = false;  // moving plants
    };

    InputModeState(CombatSceneState& scene, std::string_view name, Groups groups);

    // It is entered from any other member, and followed by an empty hand.
    void AddMember(Transition transition, std::unique_ptr<AbstractState> member);

  private:
    template <class State>
    State& AddMember(Transition transition);
    template <class State>
    State& AddToggledMember(Transition transition);  // its button also ends it

    EmptyGameState _noSelection{"NoSelection"};
    std::vector<std::unique_ptr<AbstractState>> _members;
};

}  // namespace Tallow

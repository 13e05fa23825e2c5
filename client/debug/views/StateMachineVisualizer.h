#pragma once

#include <map>
#include <string>

#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class AbstractState;

// Shows a tree of states as scene objects. An object is active while its state is active. Call Visualize in
// each frame.
class StateMachineVisualizer {
  public:
    void Visualize(const AbstractState& state, Engine::SceneObject& parent);
    void Clear();  // destroys the scene objects

  private:
    std::map<std::string, Engine::Ref<Engine::SceneObject>> _stateObjects;  // by their names
};

}  // namespace Tallow

#pragma once

#include <map>
#include <string>

#include "engine/core/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class AbstractState;

// Mirrors a tree of states as scene objects, each active while its state is. To be called in each frame.
class StateMachineVisualizer {
  public:
    void Visualize(const AbstractState& state, Engine::SceneObject& parent);
    void Clear();  // destroys them

  private:
    std::map<std::string, Engine::Ref<Engine::SceneObject>> _stateObjects;  // by their names
};

}  // namespace Tallow

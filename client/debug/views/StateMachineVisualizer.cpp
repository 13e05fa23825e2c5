/*
 * Mirrors a state tree by recursion, finding each object again by its name, so that repeated calls
 * update the same objects.
 */
#include "client/debug/views/StateMachineVisualizer.h"

#include "client/gameflow/states/AbstractState.h"
#include "engine/core/SceneObject.h"

namespace Tallow {

void StateMachineVisualizer::Visualize(const AbstractState& state, Engine::SceneObject& parent) {
    // The name holds the whole chain: "Host" and "Root" give "Host-Root", whose child becomes
    // "Host-Root-Idle". Siblings of equal name would share one object.
    const std::string name = parent.Name() + '-' + std::string(state.Name());
    Engine::Ref<Engine::SceneObject>& mirror = _stateObjects[name];
    if (!mirror) mirror = Engine::SceneObject::Create(name, &parent);
    mirror->SetActive(state.IsActive());
    for (const AbstractState* child : state.Children())
        Visualize(*child, *mirror);
}

void StateMachineVisualizer::Clear() {
    for (const auto& [name, mirror] : std::exchange(_stateObjects, {}))
        if (mirror) Engine::Destroy(*mirror);
}

}  // namespace Tallow

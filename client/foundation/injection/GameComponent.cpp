#include "client/foundation/injection/GameComponent.h"

#include "client/foundation/injection/Module.h"
#include "client/foundation/lifecycle/DestroyOnResetContainer.h"
#include "engine/core/Scene.h"
#include "engine/fields/FieldList.h"

namespace Larkhill {

namespace {

constexpr const char* kContainerName = "PersistentObjectContainer";

// Named after the interface where the class is: both IRoutineRunner and RoutineRunnerAndroid give
// _RoutineRunner.
std::string ObjectName(const Binding& binding) {
    std::string name = NameOf(binding.implementation.type);
    std::string interface = NameOf(binding.interface);
    if (interface.starts_with('I') && name.starts_with(interface.substr(1))) return "_" + interface.substr(1);
    return "_" + name;
}

// Singletons outlive the scenes.
Engine::SceneObject& Container() {
    if (Engine::SceneObject* container = Engine::Scene::Find(kContainerName)) return *container;
    Engine::SceneObject& container = Engine::SceneObject::Create(kContainerName);
    container.Add<Tallow::DestroyOnResetContainer>();
    return container;
}

}  // namespace

Object* MakeComponent(const Binding& binding, const Engine::ComponentType& type) {
    std::string name = ObjectName(binding);
    Engine::SceneObject* object = Engine::Scene::Find(name);
    if (!object)
        object =
            &Engine::SceneObject::Create(name, binding.scope == Scope::PROTOTYPE ? nullptr : &Container());
    for (Engine::Component* component : object->Components())
        if (&component->Type() == &type) return dynamic_cast<Object*>(component);
    return &dynamic_cast<Object&>(object->Add(type));
}

}  // namespace Larkhill

#include "client/foundation/injection/GameComponent.h"

#include "client/foundation/injection/Module.h"
#include "client/foundation/lifecycle/DestroyOnResetContainer.h"
#include "engine/core/Scene.h"
#include "engine/fields/FieldList.h"

namespace Larkhill {

namespace {

constexpr const char* kContainerName = "PersistentObjectContainer";

// Returns the name for a component's scene object. If the class is named after its interface, so is the
// object: RoutineRunnerAndroid, which is bound as IRoutineRunner, gets the object "_RoutineRunner".
std::string ObjectName(const Binding& binding) {
    std::string name = NameOf(binding.implementation.type);
    std::string interface = NameOf(binding.interface);
    if (interface.starts_with('I') && name.starts_with(interface.substr(1))) return "_" + interface.substr(1);
    return "_" + name;
}

// Returns the parent for new objects of singletons, which stays when the scene changes.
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

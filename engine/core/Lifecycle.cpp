#include "engine/core/Lifecycle.h"

#include <algorithm>
#include <tuple>

#include "engine/core/Log.h"
#include "engine/core/Routines.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace Engine {

namespace {

// Calls a hook and logs what it throws, so that the other hooks still run.
template <class... Arguments>
void Call(Component& component, const char* name, void (Component::*hook)(Arguments...),
          Arguments... arguments) {
    try {
        (component.*hook)(arguments...);
    } catch (...) {
        Log::CurrentException(component.Type().name + "." + name + " on " + component.Object().Path());
    }
}

void CollectTree(SceneObject& object, std::vector<SceneObject*>& objects) {
    objects.push_back(&object);
    for (SceneObject* child : object.Children())
        CollectTree(*child, objects);
}

}  // namespace

// ---- Activation and deactivation

void Lifecycle::Refresh(SceneObject& object) {
    bool isParentActive = object._parent ? object._parent->_isActive : object._isRoot;
    bool active = isParentActive && object._isSwitchedOn && !object._isDestroyed;
    if (active == object._isActive) return;

    Scope scope;
    Components changed;
    SetTreeActive(object, active, changed);
    if (active) Create(changed);
    for (Component* component : changed)
        Refresh(*component);
}

void Lifecycle::SetTreeActive(SceneObject& object, bool active, Components& changed) {
    object._isActive = active;
    changed.insert(changed.end(), object._components.begin(), object._components.end());
    for (SceneObject* child : object._children)
        if (child->_isActive != active && (!active || (child->_isSwitchedOn && !child->_isDestroyed)))
            SetTreeActive(*child, active, changed);
}

void Lifecycle::Create(const Components& components) {
    for (Component* component : components) {
        if (component->_hadCreating || component->_isDestroyed || !component->_object->_isActive) continue;
        component->_hadCreating = true;
        Call(*component, "OnCreating", &Component::OnCreating);
    }
    for (Component* component : components) {
        if (component->_hadCreated || component->_isDestroyed || !component->_object->_isActive) continue;
        component->_hadCreated = true;
        Call(*component, "OnCreated", &Component::OnCreated);
    }
}

void Lifecycle::Refresh(Component& component) {
    bool active = component.IsActive();
    if (!active && component._hasRoutines) component.StopRoutines();
    bool on = active && component._hadCreated;
    if (on == component._isOn) return;

    Scope scope;
    component._isOn = on;
    const ComponentType& type = *component._type;
    if (on) {
        if (component._hadStart) {
            if (type._hasFrame) type._frameList.Add(component);
            if (type._hasLateFrame) type._lateFrameList.Add(component);
            component._missesLateFrame = type._hasLateFrame && _isLate;
            if (component._missesLateFrame) _toStart.push_back(component);
        } else if (type._hasStart || type._hasFrame || type._hasLateFrame) {
            _toStart.push_back(component);
        }
        Call(component, "OnEnabled", &Component::OnEnabled);
    } else {
        type._frameList.Remove(component);
        type._lateFrameList.Remove(component);
        Call(component, "OnDisabled", &Component::OnDisabled);
    }
}

void Lifecycle::OnAdded(Component& component) {
    if (!component._object->_isActive) return;
    Scope scope;
    Create({&component});
    Refresh(component);
}

// ---- Frames

void Lifecycle::RunStarts(bool isAfterLateFrame) {
    for (size_t i = 0; i < _toStart.size(); ++i) {
        Component* component = _toStart[i];
        if (!component || !component->_isOn) continue;
        if (component->_hadStart) {
            if (component->_missesLateFrame) CatchUp(*component);
            continue;
        }
        component->_hadStart = true;
        const ComponentType& type = *component->_type;
        if (type._hasFrame) type._frameList.Add(*component);
        if (type._hasLateFrame) type._lateFrameList.Add(*component);
        Call(*component, "OnStart", &Component::OnStart);
        if (isAfterLateFrame && type._hasLateFrame && component->_isOn) CatchUp(*component);
    }
    _toStart.clear();
    _isLate = false;
}

// Calls OnLateFrame, but only once in a frame: otherwise two components that enable each other would be
// called for ever.
void Lifecycle::CatchUp(Component& component) {
    auto frame = static_cast<int32_t>(Time::Frame());
    if (std::exchange(component._caughtUpInFrame, frame) != frame)
        Call(component, "OnLateFrame", &Component::OnLateFrame);
}

void Lifecycle::SortTypes() {
    if (_types.size() == ComponentType::_all.size()) return;
    _types = ComponentType::_all;
    std::sort(_types.begin(), _types.end(), [](const ComponentType* a, const ComponentType* b) {
        return std::tie(a->_frameOrder, a->name, a->_index) < std::tie(b->_frameOrder, b->name, b->_index);
    });
}

void Lifecycle::RunFrame(float dt) {
    SortTypes();
    for (const ComponentType* type : _types)
        type->_frameList.Run(
            [&](Component& component) { Call(component, "OnFrame", &Component::OnFrame, dt); });
}

void Lifecycle::RunLateFrame() {
    _isLate = true;
    SortTypes();
    for (const ComponentType* type : _types)
        type->_lateFrameList.Run([](Component& component) {
            component._missesLateFrame = false;
            Call(component, "OnLateFrame", &Component::OnLateFrame);
        });
}

// ---- Destruction

void Lifecycle::DestroyNow(SceneObject& object) {
    if (object._isDestroyed) return;
    Scope scope;
    object._isDestroyed = true;
    Refresh(object);

    std::vector<SceneObject*> objects;
    CollectTree(object, objects);
    for (SceneObject* each : objects) {
        each->_isDestroyed = true;
        each->_isActive = false;
    }
    // Calls OnDisabled on the components that have not had it yet. Usually Refresh(object) has already done
    // so, but it does nothing if an OnDisabled called DestroyNow while the object was being deactivated.
    for (SceneObject* each : objects)
        for (Component* component : Components(each->_components))
            Refresh(*component);
    for (SceneObject* each : objects) {
        for (Component* component : Components(each->_components)) {
            if (!component->_hadCreated || component->_isDestroyed) continue;
            component->_isDestroyed = true;
            Call(*component, "OnDestroyed", &Component::OnDestroyed);
        }
    }
    for (SceneObject* each : objects) {
        for (Component* component : each->_components)
            component->EndLife();
        each->EndLife();
    }
    SceneObject* parent = object._parent;
    object.Unlink();
    _destroyed.push_back(&object);
    if (parent) Notify(*parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void Lifecycle::DestroyLater(SceneObject& object) { _toDestroy.push_back(object); }

void Lifecycle::DestroyNow(Component& component) {
    if (component._isDestroyed || component._object->_isDestroyed) return;
    Scope scope;
    component._isDestroyed = true;
    Refresh(component);
    if (component._hadCreated) Call(component, "OnDestroyed", &Component::OnDestroyed);
    component.EndLife();
    std::erase(component._object->_components, &component);
    _destroyedComponents.push_back(&component);
}

void Lifecycle::DestroyLater(Component& component) { _componentsToDestroy.push_back(component); }

void Lifecycle::RunDestroys() {
    for (size_t i = 0; i < _componentsToDestroy.size(); ++i)
        if (Component* component = _componentsToDestroy[i]) DestroyNow(*component);
    _componentsToDestroy.clear();
    for (size_t i = 0; i < _toDestroy.size(); ++i)
        if (SceneObject* object = _toDestroy[i]) DestroyNow(*object);
    _toDestroy.clear();
}

void Lifecycle::FreeDestroyed() {
    while (!_destroyedComponents.empty()) {
        Component* component = _destroyedComponents.back();
        _destroyedComponents.pop_back();
        delete component;
    }
    while (!_destroyed.empty()) {
        SceneObject* object = _destroyed.back();
        _destroyed.pop_back();
        delete object;
    }
}

void Destroy(SceneObject& object) { Lifecycle::DestroyLater(object); }
void DestroyNow(SceneObject& object) { Lifecycle::DestroyNow(object); }
void Destroy(Component& component) { Lifecycle::DestroyLater(component); }
void DestroyNow(Component& component) { Lifecycle::DestroyNow(component); }

// ---- Changes in the tree

void Lifecycle::Notify(SceneObject& object, const char* name, void (Component::*hook)()) {
    Scope scope;
    for (size_t i = 0; i < object._components.size(); ++i) {
        Component& component = *object._components[i];
        if (component._hadCreated && !component._isDestroyed) Call(component, name, hook);
        // If the hook has removed a component, the next component may have moved to this index.
        if (i >= object._components.size() || object._components[i] != &component) --i;
    }
}

void Lifecycle::NotifyTree(SceneObject& top, const char* name, void (Component::*hook)()) {
    Scope scope;
    std::vector<SceneObject*> objects;
    CollectTree(top, objects);
    for (SceneObject* object : objects)
        Notify(*object, name, hook);
}

}  // namespace Engine

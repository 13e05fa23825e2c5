#pragma once

#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

// What the engine's own look-ups don't do.
namespace Bluefinch::Utils::SceneObjectUtils {

template <class T>
T& GetOrAddComponent(Engine::SceneObject& object) {
    T* component = object.Get<T>();
    return component ? *component : object.Add<T>();
}

// One of each child that has any; not of the object itself, nor of those further down.
template <class T>
std::vector<T*> GetComponentsInChildrenWithoutParent(const Engine::SceneObject& object) {
    std::vector<T*> found;
    for (const Engine::SceneObject* child : object.Children())
        if (T* component = child->Get<T>()) found.push_back(component);
    return found;
}

void SetLayerRecursively(Engine::SceneObject& object, int layer);

// All below the root that have the tag; on demand also what is active below those, in place of a search
// there.
std::vector<Engine::SceneObject*> GetChildrenByTag(const Engine::SceneObject& root, std::string_view tag,
                                                   bool includeAllChildrenUnderTaggedParent = false);

}  // namespace Bluefinch::Utils::SceneObjectUtils

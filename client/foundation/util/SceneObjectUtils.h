#pragma once

#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

// Functions that the engine lacks for its scene objects.
namespace Bluefinch::Utils::SceneObjectUtils {

template <class T>
T& GetOrAddComponent(Engine::SceneObject& object) {
    T* component = object.Get<T>();
    return component ? *component : object.Add<T>();
}

// Returns one component of type T from each direct child that has any. Ignores the object itself and deeper
// levels.
template <class T>
std::vector<T*> GetComponentsInChildrenWithoutParent(const Engine::SceneObject& object) {
    std::vector<T*> found;
    for (const Engine::SceneObject* child : object.Children())
        if (T* component = child->Get<T>()) found.push_back(component);
    return found;
}

void SetLayerRecursively(Engine::SceneObject& object, int layer);

// Returns all objects below `root` that have the tag. If `includeAllChildrenUnderTaggedParent` is true, also
// returns all active objects below them.
std::vector<Engine::SceneObject*> GetChildrenByTag(const Engine::SceneObject& root, std::string_view tag,
                                                   bool includeAllChildrenUnderTaggedParent = false);

}  // namespace Bluefinch::Utils::SceneObjectUtils

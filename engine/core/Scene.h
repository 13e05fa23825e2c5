/*
 * Asks each root in turn through GetBelow or GetAllBelow, so results come tree by tree, parents
 * before their children. T may also be an interface. Without a match, Get returns null and GetAll
 * an empty vector.
 */
#pragma once

#include "engine/core/SceneObject.h"

// Finds objects and components in the whole scene.
namespace Engine::Scene {

SceneObject* Find(std::string_view name, Include include = Include::Active);
SceneObject* FindTagged(std::string_view tag, Include include = Include::Active);

template <class T>
T* Get(Include include = Include::Active) {
    for (const SceneObject* root : SceneObject::Roots())
        if (T* found = root->GetBelow<T>(include)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> GetAll(Include include = Include::Active) {
    std::vector<T*> found;
    for (const SceneObject* root : SceneObject::Roots())
        for (T* component : root->GetAllBelow<T>(include))
            found.push_back(component);
    return found;
}

}  // namespace Engine::Scene

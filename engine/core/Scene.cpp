/*
 * Searches the scene, or the tree below one object, by name or tag. FindAmong goes depth first and
 * tests an object before its children, so the first match in that order wins, even if a later one
 * lies nearer to the top.
 */
#include "engine/core/Scene.h"

namespace Engine {

namespace {

template <class Matches>
SceneObject* FindAmong(std::span<SceneObject* const> objects, Include include, const Matches& matches) {
    for (SceneObject* object : objects) {
        // Skips the whole subtree, since nothing below an inactive object is active.
        if (!object->IsActive() && include == Include::Active) continue;
        if (matches(*object)) return object;
        if (SceneObject* found = FindAmong(object->Children(), include, matches)) return found;
    }
    return nullptr;
}

}  // namespace

SceneObject* SceneObject::Find(std::string_view name, Include include) const {
    return FindAmong(_children, include, [&](const SceneObject& object) { return object._name == name; });
}

SceneObject* Scene::Find(std::string_view name, Include include) {
    return FindAmong(SceneObject::Roots(), include,
                     [&](const SceneObject& object) { return object.Name() == name; });
}

SceneObject* Scene::FindTagged(std::string_view tag, Include include) {
    return FindAmong(SceneObject::Roots(), include,
                     [&](const SceneObject& object) { return object.Tag() == tag; });
}

}  // namespace Engine

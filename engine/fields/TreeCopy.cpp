#include "engine/fields/TreeCopy.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/fields/CloneMap.h"

namespace Engine {

TreeCopy::TreeCopy(const SceneObject& source) { Copy(source); }

SceneObject& TreeCopy::Copy(const SceneObject& source) {
    SceneObject& copy = *source.CopyAlone();
    _objects.emplace_back(&source, &copy);
    copy._children.reserve(source._children.size());
    for (const SceneObject* child : source._children) {
        SceneObject& childCopy = Copy(*child);
        childCopy._parent = &copy;
        copy._children.push_back(&childCopy);
    }
    return copy;
}

// Copies the fields of each component to its copy, which has the same index in the new object. The new
// object may have more components by now, but those come last.
void TreeCopy::CopyFields() const {
    CloneMap clones;
    for (auto [source, copy] : _objects) {
        clones.Add(*source, *copy);
        for (size_t i = 0; i < source->_components.size(); ++i)
            clones.Add(*source->_components[i], *copy->_components[i]);
    }
    for (auto [source, copy] : _objects) {
        for (size_t i = 0; i < source->_components.size(); ++i) {
            Component* component = copy->_components[i];
            component->Type().fields().Clone(component, source->_components[i], clones);
        }
    }
}

void TreeCopy::LetFillParents() const {
    for (auto [source, copy] : _objects) {
        copy->_fillsParent = !copy->_rect;
        if (copy->_fillsParent) copy->FitRect();
    }
}

SceneObject& TreeCopy::operator[](const SceneObject& original) const {
    auto found =
        std::find_if(_objects.begin(), _objects.end(), [&](auto& pair) { return pair.first == &original; });
    return *found->second;
}

Ref<SceneObject> Instantiate(const SceneObject& source, SceneObject* parent, bool active) {
    if (parent) parent->CheckAlive();
    TreeCopy copy(source);
    copy.CopyFields();
    copy.LetFillParents();
    Ref<SceneObject> root = copy.Root();
    Assets::KeepFor(*root, source);
    root->Enter(parent, active);
    return root;
}

Ref<Component> InstantiateComponent(const Component& source, SceneObject* parent, bool active) {
    if (parent) parent->CheckAlive();
    auto originals = source.Object().Components();
    size_t index = std::find(originals.begin(), originals.end(), &source) - originals.begin();
    TreeCopy copy(source.Object());
    copy.CopyFields();
    copy.LetFillParents();
    Ref<Component> component = copy.Root().Components()[index];
    Assets::KeepFor(copy.Root(), source.Object());
    copy.Root().Enter(parent, active);
    return component;
}

}  // namespace Engine

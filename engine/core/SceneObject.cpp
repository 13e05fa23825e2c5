/*
 * Builds, copies and rearranges the scene tree. Link and Unlink keep _parent, _isRoot and the
 * sibling list in step, and Enter and SetParent build on them. Once the tree has its new shape,
 * Lifecycle is told, so that components hear of the change and activation is brought up to date.
 * An object owns its components and children and deletes them with itself.
 */
#include "engine/core/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Lifecycle.h"

namespace Engine {

SceneObject& SceneObject::Create(std::string name, SceneObject* parent, bool active) {
    // Checked before the allocation, so that nothing leaks if it throws.
    if (parent) parent->CheckAlive();
    auto* object = new SceneObject;
    object->_name = std::move(name);
    object->Enter(parent, active);
    return *object;
}

// The copy is in no sibling list yet: it has no parent and isn't a root. It keeps the source's
// switch but isn't active.
SceneObject* SceneObject::CopyAlone() const {
    auto* copy = new SceneObject;
    copy->_name = _name;
    copy->_tag = _tag;
    copy->_layer = _layer;
    copy->_isSwitchedOn = _isSwitchedOn;
    copy->_localPosition = _localPosition;
    copy->_localRotation = _localRotation;
    copy->_localScale = _localScale;
    if (_rect) copy->_rect = std::make_unique<RectPlacement>(*_rect);
    copy->_components.reserve(_components.size());
    for (const Component* component : _components)
        copy->Add(component->Type()).SetEnabled(component->Enabled());
    return copy;
}

SceneObject::~SceneObject() {
    for (Component* component : _components)
        delete component;
    for (SceneObject* child : _children)
        delete child;
}

std::string SceneObject::Path() const { return _parent ? _parent->Path() + "/" + _name : _name; }

void SceneObject::SetActive(bool active) {
    _isSwitchedOn = active;
    Lifecycle::Refresh(*this);
}

Component& SceneObject::Add(const ComponentType& type) {
    CheckAlive();
    Component* component = type.make();
    // Both are set before OnAdded, so that the component already knows its object and type there.
    component->_object = this;
    component->_type = &type;
    _components.push_back(component);
    Lifecycle::OnAdded(*component);
    return *component;
}

// ---- Tree

void SceneObject::CheckAlive() const {
    if (_isDestroyed)
        throw std::logic_error("Something was to be added to " + Path() + ", which is destroyed");
}

// Puts a new object below the parent, or at the top of the scene if `parent` is null.
void SceneObject::Enter(SceneObject* parent, bool active) {
    Lifecycle::Scope scope;
    Link(parent);
    FitRect();
    // Only ever switches off. A copy of a switched-off object stays off even if `active` is true.
    if (!active) _isSwitchedOn = false;
    Lifecycle::Refresh(*this);
    if (parent) Lifecycle::Notify(*parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

void SceneObject::Link(SceneObject* parent) {
    // Comes first because Siblings() chooses the list by _parent. Unlink erases before it clears
    // _parent for the same reason.
    _parent = parent;
    _isRoot = !parent;
    Siblings().push_back(this);
}

void SceneObject::Unlink() {
    // A tree outside the scene has no parent either, but isn't in _roots, hence the check of
    // _isRoot.
    if (_parent || _isRoot) std::erase(Siblings(), this);
    _parent = nullptr;
    _isRoot = false;
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
    // For a null parent, _isRoot decides: an object without a parent may still be outside the
    // scene and then has to be linked.
    if (_isDestroyed || (parent ? parent == _parent : _isRoot)) return;
    if (parent) parent->CheckAlive();
    if (parent == this || (parent && parent->IsBelow(*this)))
        throw std::logic_error(Path() + " was to go below itself, below " + parent->Path());

    Lifecycle::Scope scope;
    Vector3 position, scale;
    Quaternion rotation;
    if (keep == Keep::WorldPlacement) {
        // Read while the old parent still applies, because the world placement depends on it.
        position = Position();
        scale = Scale();
        rotation = Rotation();
    }
    SceneObject* oldParent = _parent;
    Unlink();
    Link(parent);
    PlacementChanged();
    FitRect();
    if (keep == Keep::WorldPlacement) {
        // With a world scale of 2 below a parent of scale 4, the local scale becomes 0.5.
        SetLocalScale(parent ? scale / parent->Scale() : scale);
        SetRotation(rotation);
        SetPosition(position);
    }

    Lifecycle::NotifyTree(*this, "OnParentChanged", &Component::OnParentChanged);
    if (oldParent) Lifecycle::Notify(*oldParent, "OnChildrenChanged", &Component::OnChildrenChanged);
    if (parent) Lifecycle::Notify(*parent, "OnChildrenChanged", &Component::OnChildrenChanged);
    Lifecycle::Refresh(*this);
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
    for (const SceneObject* above = _parent; above; above = above->_parent)
        if (above == &ancestor) return true;
    return false;
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    int from = SiblingIndex();
    int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to) return;
    siblings.erase(siblings.begin() + from);
    // `to` counts positions after the removal. To move A to the end of A, B, C, INT_MAX is clamped
    // to 2; erasing leaves B, C, and inserting at 2 gives B, C, A.
    siblings.insert(siblings.begin() + to, this);
    if (_parent) Lifecycle::Notify(*_parent, "OnChildrenChanged", &Component::OnChildrenChanged);
}

}  // namespace Engine

#pragma once

#include <climits>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/ComponentType.h"
#include "engine/core/Ref.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Rect.h"

namespace Engine {

enum class Keep { LocalPlacement, WorldPlacement };
enum class Include { Active, Inactive };

// A node of the scene: it has a place, components that make it do or show something, and children that move
// along and are only active while it is. Trees that don't stand in the scene, such as loaded templates, are
// never active.
class SceneObject final : public LiveObject {
  public:
    // In the scene, as the last child of `parent` or at the top.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr, bool active = true);
    // All that stand at the top of the scene.
    static std::span<SceneObject* const> Roots() { return _roots; }

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Path() const;  // with the names of those above it, for messages
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }  // 0 to 31; cameras choose what they show by it
    void SetLayer(int layer) { _layer = layer; }

    // What events may call.
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("SetActive", &T::SetActive);
    }

    // ---- Activation

    bool IsActive() const { return _isActive; }          // it and all above it are switched on
    bool IsSwitchedOn() const { return _isSwitchedOn; }  // what SetActive said
    // Everything that becomes active by it has had its OnCreated and OnEnabled when this returns.
    void SetActive(bool active);

    // ---- Tree

    SceneObject* Parent() const { return _parent; }
    // Makes it the last child of `parent`, or puts it at the top of the scene; nothing if it is there
    // already.
    void SetParent(SceneObject* parent, Keep keep = Keep::LocalPlacement);
    bool IsBelow(const SceneObject& ancestor) const;  // at any depth; none is below itself

    std::span<SceneObject* const> Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // beyond the end means last
    void MoveToFirst() { SetSiblingIndex(0); }
    void MoveToLast() { SetSiblingIndex(INT_MAX); }

    // The first below it of exactly this name.
    SceneObject* Find(std::string_view name, Include include = Include::Active) const;

    // ---- Components, by their type or by an interface that they have; the first, or all in order

    template <class T>
    T& Add() {
        return static_cast<T&>(Add(ComponentType::Of<T>()));
    }
    Component& Add(const ComponentType& type);
    std::span<Component* const> Components() const { return _components; }

    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetAll() const;
    // On this object or the nearest above it.
    template <class T>
    T* GetAbove(Include include = Include::Active) const;
    template <class T>
    std::vector<T*> GetAllAbove(Include include = Include::Active) const;
    // On this object or below it, parents before their children.
    template <class T>
    T* GetBelow(Include include = Include::Active) const;
    template <class T>
    std::vector<T*> GetAllBelow(Include include = Include::Active) const;

    // ---- Placement, relative to the parent and in the world

    Vector3 LocalPosition() const { return _localPosition; }
    Quaternion LocalRotation() const { return _localRotation; }
    Vector3 LocalScale() const { return _localScale; }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);

    Vector3 Position() const { return WorldMatrix().Position(); }
    Quaternion Rotation() const;
    Vector3 Scale() const;  // exact where nothing above it is both rotated and scaled unevenly
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);

    const Matrix4& WorldMatrix() const;
    Vector3 ToWorld(Vector3 local) const { return WorldMatrix().TransformPoint(local); }
    Vector3 FromWorld(Vector3 world) const { return WorldMatrix().Inverse().TransformPoint(world); }
    // Whether its place in the world was set since the last call, by itself or by one above it.
    bool TakeMoved();

    // ---- Rectangle, for what stands on a canvas
    //
    // The anchors are two points of the parent's rectangle, from 0, 0 at its lower left to 1, 1. The lower
    // left corner keeps its distance to the first, the upper right corner to the second: so anchors in one
    // point keep the size, and anchors apart stretch it with the parent. The pivot is the point of its own
    // rectangle, from 0 to 1, about which it turns and grows, and where LocalPosition lies.

    bool HasRect() const { return _rect != nullptr; }
    Rect LocalRect() const { return RectPart().local; }  // around the pivot; empty without a rectangle
    Vector2 Size() const { return LocalRect().Size(); }
    void SetSize(Vector2 size);

    Vector2 AnchorMin() const { return RectPart().anchorMin; }
    Vector2 AnchorMax() const { return RectPart().anchorMax; }
    Vector2 Pivot() const { return RectPart().pivot; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 pivot);

    // From the anchors (their point at the pivot, if they lie apart) to the pivot.
    Vector2 AnchoredPosition() const { return RectPart().anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);
    // How much it is larger than the distance of its anchors.
    Vector2 SizeDelta() const { return RectPart().sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // From the anchors to the lower left and to the upper right corner.
    Vector2 OffsetMin() const;
    Vector2 OffsetMax() const;
    void SetOffsets(Vector2 min, Vector2 max);

  private:
    friend class Lifecycle;
    friend class TemplateLoader;
    friend class TreeCopy;
    friend Ref<SceneObject> Instantiate(const SceneObject& source, SceneObject* parent, bool active);
    friend Ref<Component> InstantiateComponent(const Component& source, SceneObject* parent, bool active);

    struct RectPlacement {
        Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
        Vector2 anchoredPosition, sizeDelta;
        Rect local;  // what comes of all that
    };

    SceneObject() = default;
    ~SceneObject() override;

    // Calls `visit` with each T, until it returns true.
    template <class T, class Visit>
    bool VisitOwn(Visit visit) const;
    template <class T, class Visit>
    bool VisitAbove(Include include, Visit visit) const;
    template <class T, class Visit>
    bool VisitBelow(Include include, Visit visit) const;

    std::vector<SceneObject*>& Siblings() const { return _parent ? _parent->_children : _roots; }
    SceneObject* CopyAlone() const;  // with its components, but not what their fields hold
    void Enter(SceneObject* parent, bool active);
    void CheckAlive() const;
    void Link(SceneObject* parent);
    void Unlink();

    void PlacementChanged();
    const RectPlacement& RectPart() const;
    RectPlacement& MutableRectPart();
    bool TakesPartInRects() const { return _rect || (_fillsParent && _parent && _parent->_rect); }
    void FitRect();
    void FitRect(std::vector<SceneObject*>& resized);

    static inline std::vector<SceneObject*> _roots;  // at the top of the scene

    std::string _name, _tag;
    SceneObject* _parent = nullptr;
    std::vector<SceneObject*> _children;
    std::vector<Component*> _components;

    Vector3 _localPosition, _localScale{1, 1, 1};
    Quaternion _localRotation;
    std::unique_ptr<RectPlacement> _rect;
    mutable Matrix4 _worldMatrix;
    mutable bool _isWorldMatrixValid = false;
    bool _moved = true;
    bool _fillsParent = false;  // gets the rectangle of a parent that has one, if it has none of its own

    bool _isSwitchedOn = true;
    bool _isActive = false;
    bool _isInScene = false;  // at the top of the scene
    bool _isDestroyed = false;
    int _layer = 0;
};

// A copy of the tree below `source`, which may be a loaded template or stand in the scene: last below
// `parent`, at the same place relative to it. Where `active` is false, it is switched off from the beginning.
Ref<SceneObject> Instantiate(const SceneObject& source, SceneObject* parent = nullptr, bool active = true);

// The same of the component's object; gives the component of the copy.
Ref<Component> InstantiateComponent(const Component& source, SceneObject* parent, bool active);
template <std::derived_from<Component> T>
Ref<T> Instantiate(const T& source, SceneObject* parent = nullptr, bool active = true) {
    return static_cast<T*>(InstantiateComponent(source, parent, active).Get());
}

// Ends the object and all below it: at the end of the frame, or at once. Nothing if that is going on already.
void Destroy(SceneObject& object);
void DestroyNow(SceneObject& object);
// The same for one component; its object stays.
void Destroy(Component& component);
void DestroyNow(Component& component);

// ---- Look-ups

template <class T, class Visit>
bool SceneObject::VisitOwn(Visit visit) const {
    for (Component* component : _components)
        if (T* found = ComponentType::Cast<T>(component); found && visit(found)) return true;
    return false;
}

template <class T, class Visit>
bool SceneObject::VisitAbove(Include include, Visit visit) const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if ((object->_isActive || include == Include::Inactive) && object->VisitOwn<T>(visit)) return true;
    return false;
}

template <class T, class Visit>
bool SceneObject::VisitBelow(Include include, Visit visit) const {
    if (!_isActive && include == Include::Active) return false;
    if (VisitOwn<T>(visit)) return true;
    for (const SceneObject* child : _children)
        if (child->VisitBelow<T>(include, visit)) return true;
    return false;
}

template <class T>
T* SceneObject::Get() const {
    T* found = nullptr;
    VisitOwn<T>([&](T* component) { return found = component; });
    return found;
}

template <class T>
T* SceneObject::GetAbove(Include include) const {
    T* found = nullptr;
    VisitAbove<T>(include, [&](T* component) { return found = component; });
    return found;
}

template <class T>
T* SceneObject::GetBelow(Include include) const {
    T* found = nullptr;
    VisitBelow<T>(include, [&](T* component) { return found = component; });
    return found;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> found;
    VisitOwn<T>([&](T* component) { return found.push_back(component), false; });
    return found;
}

template <class T>
std::vector<T*> SceneObject::GetAllAbove(Include include) const {
    std::vector<T*> found;
    VisitAbove<T>(include, [&](T* component) { return found.push_back(component), false; });
    return found;
}

template <class T>
std::vector<T*> SceneObject::GetAllBelow(Include include) const {
    std::vector<T*> found;
    VisitBelow<T>(include, [&](T* component) { return found.push_back(component), false; });
    return found;
}

}  // namespace Engine

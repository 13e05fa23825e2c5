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

// A node of the scene. It has a position, components that make it do or show something, and children that
// move with it and are only active while it is. Trees that don't stand in the scene, such as loaded
// templates, are never active.
class SceneObject final : public LiveObject {
  public:
    // Creates an object in the scene, as the last child of `parent` or at the top.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr, bool active = true);
    // All objects at the top of the scene.
    static std::span<SceneObject* const> Roots() { return _roots; }

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Path() const;  // such as "parent/child", for messages
    const std::string& Tag() const { return _tag; }
    void SetTag(std::string tag) { _tag = std::move(tag); }
    int Layer() const { return _layer; }  // 0 to 31; each camera shows only some layers
    void SetLayer(int layer) { _layer = layer; }

    // Methods that events in content files may call.
    template <class T>
    static void Fields(FieldList<T>& f) {
        f("SetActive", &T::SetActive);
    }

    // ---- Activation

    bool IsActive() const { return _isActive; }          // this object and all above it are switched on
    bool IsSwitchedOn() const { return _isSwitchedOn; }  // the last argument of SetActive
    // When this returns, everything that has become active has had its OnCreated and OnEnabled.
    void SetActive(bool active);

    // ---- Tree

    SceneObject* Parent() const { return _parent; }
    // Makes this object the last child of `parent`, or puts it at the top of the scene if `parent` is null.
    // Does nothing if the object is there already.
    void SetParent(SceneObject* parent, Keep keep = Keep::LocalPlacement);
    bool IsBelow(const SceneObject& ancestor) const;  // at any depth; an object is not below itself

    std::span<SceneObject* const> Children() const { return _children; }
    int SiblingIndex() const;
    void SetSiblingIndex(int index);  // an index beyond the end makes it the last child
    void MoveToFirst() { SetSiblingIndex(0); }
    void MoveToLast() { SetSiblingIndex(INT_MAX); }

    // Returns the first object of exactly this name below this one, at any depth.
    SceneObject* Find(std::string_view name, Include include = Include::Active) const;

    // ---- Components, found by their type or by an interface that they implement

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
    // GetAbove and GetAllAbove search this object first, then its parent, and so on upwards.
    template <class T>
    T* GetAbove(Include include = Include::Active) const;
    template <class T>
    std::vector<T*> GetAllAbove(Include include = Include::Active) const;
    // GetBelow and GetAllBelow search this object and everything below it, parents before their children.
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
    // Only approximate if this object is rotated and an object above it is scaled unevenly.
    Vector3 Scale() const;
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);

    const Matrix4& WorldMatrix() const;
    Vector3 ToWorld(Vector3 local) const { return WorldMatrix().TransformPoint(local); }
    Vector3 FromWorld(Vector3 world) const { return WorldMatrix().Inverse().TransformPoint(world); }
    // True if this object or an object above it was moved, rotated or scaled since the last call.
    bool TakeMoved();

    // ---- Rectangle, for objects on a canvas
    //
    // The anchors are two points of the parent's rectangle, from (0, 0) at its lower left corner to (1, 1) at
    // its upper right one. The object's lower left corner keeps its distance to the first anchor, its upper
    // right corner to the second. So the object keeps its size if both anchors are the same point, and is
    // stretched with the parent if they differ. The pivot is a point of the object's own rectangle, also from
    // 0 to 1. The object rotates and scales around it, and LocalPosition is the position of the pivot.

    bool HasRect() const { return _rect != nullptr; }
    Rect LocalRect() const { return RectPart().local; }  // relative to the pivot; empty if HasRect is false
    Vector2 Size() const { return LocalRect().Size(); }
    void SetSize(Vector2 size);

    Vector2 AnchorMin() const { return RectPart().anchorMin; }
    Vector2 AnchorMax() const { return RectPart().anchorMax; }
    Vector2 Pivot() const { return RectPart().pivot; }
    void SetAnchors(Vector2 min, Vector2 max);
    void SetPivot(Vector2 pivot);

    // The vector from the anchor to the pivot. If AnchorMin and AnchorMax differ, the anchor is the point
    // AnchorMin + (AnchorMax - AnchorMin) * Pivot.
    Vector2 AnchoredPosition() const { return RectPart().anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);
    // The object's size minus the distance between its anchors.
    Vector2 SizeDelta() const { return RectPart().sizeDelta; }
    void SetSizeDelta(Vector2 delta);
    // The vectors from AnchorMin to the lower left corner, and from AnchorMax to the upper right corner.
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
        Rect local;  // the resulting rectangle, relative to the pivot
    };

    SceneObject() = default;
    ~SceneObject() override;

    // Calls `visit` with each component of this object that is a T, until `visit` returns true.
    template <class T, class Visit>
    bool VisitOwn(Visit visit) const;
    template <class T, class Visit>
    bool VisitAbove(Include include, Visit visit) const;
    template <class T, class Visit>
    bool VisitBelow(Include include, Visit visit) const;

    std::vector<SceneObject*>& Siblings() const { return _parent ? _parent->_children : _roots; }
    // Copies this object with its components, but without the values of their fields and without
    // its children.
    SceneObject* CopyAlone() const;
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

    static inline std::vector<SceneObject*> _roots;  // the objects at the top of the scene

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
    bool _fillsParent = false;  // the object has no rectangle of its own, and gets that of its parent

    bool _isSwitchedOn = true;
    bool _isActive = false;
    bool _isRoot = false;
    bool _isDestroyed = false;
    int _layer = 0;
};

// Copies `source` and everything below it. The copy becomes the last child of `parent` and keeps its local
// position. The source may be a loaded template or an object in the scene. If `active` is false, the copy is
// inactive from the beginning.
Ref<SceneObject> Instantiate(const SceneObject& source, SceneObject* parent = nullptr, bool active = true);

// Copies the component's object as Instantiate does, and returns the copy of the component.
Ref<Component> InstantiateComponent(const Component& source, SceneObject* parent, bool active);
template <std::derived_from<Component> T>
Ref<T> Instantiate(const T& source, SceneObject* parent = nullptr, bool active = true) {
    return static_cast<T*>(InstantiateComponent(source, parent, active).Get());
}

// Destroys the object and everything below it: Destroy at the end of the frame, DestroyNow at once. Does
// nothing if the object is being destroyed already.
void Destroy(SceneObject& object);
void DestroyNow(SceneObject& object);
// Destroys only this component. Its object stays.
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

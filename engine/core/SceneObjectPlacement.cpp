// Where scene objects stand: relative to their parent, in the world, and on a canvas.

#include <stdexcept>

#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"

namespace Engine {

// ---- In space

// Invalidates the world matrices of this object and of those below it. Stops at objects without a valid
// matrix: nothing below them has a valid one either, because WorldMatrix computes the matrices of the
// parents first.
void SceneObject::PlacementChanged() {
    if (!_isWorldMatrixValid) return;
    _isWorldMatrixValid = false;
    _moved = true;
    for (SceneObject* child : _children)
        child->PlacementChanged();
}

const Matrix4& SceneObject::WorldMatrix() const {
    if (!_isWorldMatrixValid) {
        _worldMatrix = Matrix4::Placement(_localPosition, _localRotation, _localScale);
        if (_parent) _worldMatrix = _parent->WorldMatrix() * _worldMatrix;
        _isWorldMatrixValid = true;
    }
    return _worldMatrix;
}

bool SceneObject::TakeMoved() {
    WorldMatrix();  // makes the matrix valid, or else PlacementChanged would not note the next move
    return std::exchange(_moved, false);
}

void SceneObject::SetLocalPosition(Vector3 position) {
    if (_rect) _rect->anchoredPosition += position.XY() - _localPosition.XY();
    _localPosition = position;
    PlacementChanged();
}

void SceneObject::SetLocalRotation(Quaternion rotation) {
    _localRotation = rotation;
    PlacementChanged();
}

void SceneObject::SetLocalScale(Vector3 scale) {
    _localScale = scale;
    PlacementChanged();
}

Quaternion SceneObject::Rotation() const {
    return _parent ? _parent->Rotation() * _localRotation : _localRotation;
}

Vector3 SceneObject::Scale() const { return _parent ? _parent->Scale() * _localScale : _localScale; }

void SceneObject::SetPosition(Vector3 position) {
    SetLocalPosition(_parent ? _parent->FromWorld(position) : position);
}

void SceneObject::SetRotation(Quaternion rotation) {
    SetLocalRotation(_parent ? _parent->Rotation().Inverse() * rotation : rotation);
}

// ---- On a canvas

const SceneObject::RectPlacement& SceneObject::RectPart() const {
    static const RectPlacement none;
    return _rect ? *_rect : none;
}

SceneObject::RectPlacement& SceneObject::MutableRectPart() {
    if (!_rect) {
        _rect = std::make_unique<RectPlacement>();
        _rect->anchoredPosition = _localPosition.XY();
    }
    return *_rect;
}

// Computes the size and the position from the anchors, for this object and those below it. Calls
// OnRectChanged on the objects whose size has changed.
void SceneObject::FitRect() {
    if (!TakesPartInRects()) return;
    Lifecycle::Scope scope;  // keeps objects in memory that an OnRectChanged destroys
    std::vector<SceneObject*> resized;
    FitRect(resized);
    for (SceneObject* object : resized)
        Lifecycle::Notify(*object, "OnRectChanged", &Component::OnRectChanged);
}

void SceneObject::FitRect(std::vector<SceneObject*>& resized) {
    if (!_rect) {
        RectPlacement& rect = MutableRectPart();
        rect.anchorMin = {0, 0};
        rect.anchorMax = {1, 1};
    }
    Rect parent = _parent ? _parent->LocalRect() : Rect{};
    Vector2 size = (_rect->anchorMax - _rect->anchorMin) * parent.Size() + _rect->sizeDelta;
    Vector2 anchor = _rect->anchorMin + (_rect->anchorMax - _rect->anchorMin) * _rect->pivot;
    Vector2 position = parent.Min() + anchor * parent.Size() + _rect->anchoredPosition;
    _localPosition = Vector3(position, _localPosition.z);
    PlacementChanged();

    Vector2 min = -_rect->pivot * size;
    Rect old = std::exchange(_rect->local, {min.x, min.y, size.x, size.y});
    if (_rect->local == old) return;
    if (size != old.Size()) resized.push_back(this);
    for (SceneObject* child : _children)
        if (child->TakesPartInRects()) child->FitRect(resized);
}

void SceneObject::SetAnchors(Vector2 min, Vector2 max) {
    RectPlacement& rect = MutableRectPart();
    rect.anchorMin = min;
    rect.anchorMax = max;
    FitRect();
}

void SceneObject::SetPivot(Vector2 pivot) {
    MutableRectPart().pivot = pivot;
    FitRect();
}

void SceneObject::SetAnchoredPosition(Vector2 position) {
    MutableRectPart().anchoredPosition = position;
    FitRect();
}

void SceneObject::SetSizeDelta(Vector2 delta) {
    MutableRectPart().sizeDelta = delta;
    FitRect();
}

void SceneObject::SetSize(Vector2 size) { SetSizeDelta(SizeDelta() + size - Size()); }

// The offsets follow from the anchored position and the size:
//     offsetMin = anchoredPosition - pivot * sizeDelta,  offsetMax = offsetMin + sizeDelta
Vector2 SceneObject::OffsetMin() const { return AnchoredPosition() - Pivot() * SizeDelta(); }
Vector2 SceneObject::OffsetMax() const { return OffsetMin() + SizeDelta(); }

void SceneObject::SetOffsets(Vector2 min, Vector2 max) {
    RectPlacement& rect = MutableRectPart();
    rect.sizeDelta = max - min;
    rect.anchoredPosition = min + rect.pivot * rect.sizeDelta;
    FitRect();
}

}  // namespace Engine

#include "client/ui/anchors/CrossLayerAnchor.h"

#include <algorithm>

#include "client/ui/layers/UILayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/particles/ParticleEmitter.h"

namespace Tallow {

using Engine::Vector2;
using Engine::Vector3;

AUTHORED(CrossLayerAnchorPoint);
AUTHORED(CrossLayerAnchor);

namespace {

Engine::SceneObject* LayerOf(const Engine::SceneObject& object) {
    const auto* content = object.GetAbove<LayerContent>(Engine::Include::Inactive);
    return content && content->ContainingLayer() ? &content->ContainingLayer()->Object() : nullptr;
}

float Quotient(float a, float b) { return b == 0 ? 0 : a / b; }
Vector3 Quotient(Vector3 a, Vector3 b) {
    return {Quotient(a.x, b.x), Quotient(a.y, b.y), Quotient(a.z, b.z)};
}
Vector3 Product(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }

template <class Value>
bool IsNews(std::optional<Value>& told, Value value) {
    return std::exchange(told, value) != value;
}

}  // namespace

void CrossLayerAnchorPoint::RequestRefresh(bool immediate) {
    _currentRelativePosition = _currentRelativeEulerAngles = _currentRelativeScale = std::nullopt;
    _currentRectSize.reset();
    _refreshRequested = !immediate;
    if (immediate) SendChanges();
}

void CrossLayerAnchorPoint::OnLateFrame() {
    SendChanges();
    if (std::exchange(_refreshRequested, false)) AnchorPointEnabled();
}

void CrossLayerAnchorPoint::SendChanges() {
    if (IsNews(_currentRectSize, Object().Size())) AnchorPointRectUpdated(Object().Size());
    const Engine::SceneObject* layer = LayerOf(Object());
    if (!layer) return;

    const Vector3 local = layer->FromWorld(Object().Position());
    const Vector3 position{Quotient(local.x, layer->Size().x) + layer->Pivot().x,
                           Quotient(local.y, layer->Size().y) + layer->Pivot().y, local.z};
    const Vector3 angles = Object().Rotation().EulerAngles() - layer->Rotation().EulerAngles();
    const Vector3 scale = Quotient(Object().Scale(), layer->Scale());
    if (IsNews(_currentRelativePosition, position)) AnchorPointPositionUpdated(position, Object().Pivot());
    if (IsNews(_currentRelativeEulerAngles, angles)) AnchorPointRotationUpdated(angles);
    if (IsNews(_currentRelativeScale, scale)) AnchorPointScaleUpdated(scale);
}

void CrossLayerAnchor::SetAnchorPoint(CrossLayerAnchorPoint* point) {
    if (!_originalRectSize) RememberOriginalSizes();
    if (CrossLayerAnchorPoint* old = std::exchange(_anchorPoint, point)) {
        Unsubscribe<&CrossLayerAnchor::OnPosition>(old->AnchorPointPositionUpdated, this);
        Unsubscribe<&CrossLayerAnchor::OnRotation>(old->AnchorPointRotationUpdated, this);
        Unsubscribe<&CrossLayerAnchor::OnScale>(old->AnchorPointScaleUpdated, this);
        Unsubscribe<&CrossLayerAnchor::OnRect>(old->AnchorPointRectUpdated, this);
        Unsubscribe<&CrossLayerAnchor::OnPointSwitched<true>>(old->AnchorPointEnabled, this);
        Unsubscribe<&CrossLayerAnchor::OnPointSwitched<false>>(old->AnchorPointDisabled, this);
        Unsubscribe<&CrossLayerAnchor::OnPointDestroyed>(old->AnchorPointDestroyed, this);
    }
    if (!point) return;
    Subscribe<&CrossLayerAnchor::OnPosition>(point->AnchorPointPositionUpdated, this);
    Subscribe<&CrossLayerAnchor::OnRotation>(point->AnchorPointRotationUpdated, this);
    Subscribe<&CrossLayerAnchor::OnScale>(point->AnchorPointScaleUpdated, this);
    Subscribe<&CrossLayerAnchor::OnRect>(point->AnchorPointRectUpdated, this);
    Subscribe<&CrossLayerAnchor::OnPointSwitched<true>>(point->AnchorPointEnabled, this);
    Subscribe<&CrossLayerAnchor::OnPointSwitched<false>>(point->AnchorPointDisabled, this);
    Subscribe<&CrossLayerAnchor::OnPointDestroyed>(point->AnchorPointDestroyed, this);
    point->RequestRefresh(false);
    // If the point is already inactive, it won't raise AnchorPointDisabled, so the handler of this event is
    // called here.
    if (!point->IsActive()) OnPointSwitched<false>();
}

void CrossLayerAnchor::RememberOriginalSizes() {
    _originalRectSize = Object().Size();
    for (const auto* emitter : Object().GetAllBelow<Engine::ParticleEmitter>())
        if (&emitter->Object() != &Object())
            _particleSystemTransforms.push_back({emitter->Object(), emitter->Object().LocalScale()});
}

Engine::SceneObject* CrossLayerAnchor::LayerToMatchOn() const {
    return MatchTransform ? LayerOf(Object()) : nullptr;
}

void CrossLayerAnchor::OnPosition(Vector3 normalized, Vector2 pivot) {
    const Engine::SceneObject* layer = LayerToMatchOn();
    if (!layer) return;
    Object().SetPivot(pivot);
    Object().SetPosition(layer->ToWorld({(normalized.x - layer->Pivot().x) * layer->Size().x,
                                         (normalized.y - layer->Pivot().y) * layer->Size().y, normalized.z}));
    AnchorPositionUpdated(*this);
}

void CrossLayerAnchor::OnRotation(Vector3 relativeAngles) {
    const Engine::SceneObject* layer = LayerToMatchOn();
    if (!layer) return;
    Object().SetRotation(Engine::Quaternion::Euler(layer->Rotation().EulerAngles() + relativeAngles));
    AnchorRotationUpdated(*this);
}

void CrossLayerAnchor::OnScale(Vector3 relativeScale) {
    const Engine::SceneObject* layer = LayerToMatchOn();
    if (!layer) return;
    _baseScale = Product(layer->Scale(), relativeScale);
    ApplyScale();
    AnchorScaleUpdated(*this);
}

void CrossLayerAnchor::OnRect(Vector2 size) {
    if (!LayerToMatchOn()) return;
    if (AdjustScaleInsteadOfRect) {
        _scaleAdjustmentDueToRect =
            std::min(Quotient(size.x, _originalRectSize->x), Quotient(size.y, _originalRectSize->y));
        ApplyScale();
    } else {
        _scaleAdjustmentDueToRect = 1;
        Object().SetSize(size);
    }
    AnchorRectUpdated(*this);
}

void CrossLayerAnchor::ApplyScale() {
    const Vector3 scale = Quotient(_baseScale * _scaleAdjustmentDueToRect, Object().Parent()->Scale());
    Object().SetLocalScale(scale);
    for (const Emitter& emitter : _particleSystemTransforms)
        if (emitter.object) emitter.object->SetLocalScale(Product(emitter.localScale, scale));
}

template <bool isActive>
void CrossLayerAnchor::OnPointSwitched() {
    if (MatchActive && ChildContent) ChildContent->SetActive(isActive);
}

void CrossLayerAnchor::OnPointDestroyed() {
    SetAnchorPoint(nullptr);
    if (DestroyWhenAnchorPointIsDestroyed) Engine::Destroy(Object());
}

}  // namespace Tallow

#include "client/ui/placement/Placement.h"

#include <algorithm>

#include "client/ui/layers/BoundedCanvasScaler.h"
#include "client/ui/layers/UILayer.h"
#include "engine/fields/NamedClass.h"
#include "engine/layout/LayoutElement.h"
#include "engine/math/Scalar.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"

namespace Tallow {

using Engine::Axis;
using Engine::LayoutSizes;
using Engine::Vector2;
using Engine::Vector3;

AUTHORED(SafeAreaAnchoredImage);
AUTHORED(LinearRelativePositionBinder);
AUTHORED(CollapsibleWidgetController);
AUTHORED(LayoutElementPropertyBinder);

void SafeAreaAnchoredImage::OnEnabled() {
    const UILayer* layer = _hasFoundLayer ? nullptr : Object().GetAbove<UILayer>();
    if (!layer) return;
    _hasFoundLayer = true;
    const auto* scaler = Object().GetAbove<BoundedCanvasScaler>();
    const Vector2 layerSize = layer->Object().Size();
    if (!scaler || layerSize.x <= 0 || layerSize.y <= 0) return;

    const Engine::Canvas& canvas = *Engine::Canvas::RootOf(scaler->Object());
    const Vector3 ownPoint = canvas.WorldToScreen(Object().Position());
    const Vector2 fromLayer = (ownPoint - canvas.WorldToScreen(layer->Object().Position())).XY();
    const Vector2 contentScale = scaler->SafeAfeaContentScale();
    const Vector2 target =
        scaler->ReferenceResolution * (Vector2{0.5f, 0.5f} / contentScale + fromLayer / layerSize);
    Object().SetPosition(canvas.ScreenToWorld({target, ownPoint.z}));
    Object().SetLocalScale(Object().LocalScale() * contentScale.x);
}

bool OffsetByAspectRatio::ShouldApplyOffset() const {
    const float screen = static_cast<float>(Engine::Screen::Height()) / Engine::Screen::Width();
    const float wanted = AspectRatioHeight / AspectRatioWidth;
    switch (Condition) {
        case OffsetCondition::IsEqualTo:
            return Engine::Approximately(screen, wanted);
        case OffsetCondition::IsGreaterThan:
            return screen > wanted;
        case OffsetCondition::IsGreaterThanOrEqualTo:
            return screen >= wanted;
        case OffsetCondition::IsLessThan:
            return screen < wanted;
        case OffsetCondition::IsLessThanOrEqualTo:
            return screen <= wanted;
    }
    return false;
}

void GlobalScalePositionStorage::StoreGlobalScaleAndPosition(const Engine::SceneObject& object) {
    _configuredScale = object.LocalScale();
    _configuredPosition = object.LocalPosition();
}

void GlobalScalePositionStorage::ApplyStoredGlobalScaleAndPosition(Engine::SceneObject& object) const {
    const Vector3 parentScale = object.Parent() ? object.Parent()->Scale() : Vector3{1, 1, 1};
    if (parentScale.x * parentScale.y * parentScale.z == 0) return;
    if (object.LocalScale() == _configuredScale / parentScale) return;
    object.SetLocalScale(_configuredScale / parentScale);
    object.SetLocalPosition(_configuredPosition / parentScale);
}

void LinearRelativePositionBinder::Refresh() {
    const float along = std::clamp(DataContext()->AsFloat(), 0.0f, 1.0f);
    Object().SetPosition(Lerp(_startPosition->Position(), _endPosition->Position(), along));
}

void CollapsibleWidgetController::OnEnabled() {
    if (_widgetDefaultState != DefaultState::LastKnownState)
        _widgetObject->SetActive(_widgetDefaultState == DefaultState::Active);
}

void LayoutElementPropertyBinder::Refresh() {
    auto* element = Object().Get<Engine::LayoutElement>();
    if (!element) return;
    if (PropertyToSet == Property::IgnoreLayout)
        return element->SetIgnoresLayout(DataContext()->AsBool() != InvertBoolValue);

    const bool isWidth =
        PropertyToSet == Property::FlexibleWidth || PropertyToSet == Property::PreferredWidth;
    const bool isFlexible =
        PropertyToSet == Property::FlexibleWidth || PropertyToSet == Property::FlexibleHeight;
    const Axis axis = isWidth ? Axis::Horizontal : Axis::Vertical;
    const float value = DataContext()->AsFloat();
    element->Set(axis, &LayoutSizes::preferred, isFlexible ? 0 : value);
    if (isFlexible) element->Set(axis, &LayoutSizes::flexible, FLEXIBLE_MULTIPLIER * std::max(value, 0.0f));
}

}  // namespace Tallow

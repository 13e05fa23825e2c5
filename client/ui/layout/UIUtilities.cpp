#include "client/ui/layout/UIUtilities.h"

#include <fmt/format.h>

#include "engine/core/SceneObject.h"
#include "engine/render/Renderer.h"

namespace Tallow {

using Engine::SceneObject;

void UIUtilities::CopyRectTransform(const SceneObject& source, SceneObject& destination) {
    RectTransformProperties properties;
    properties.CopyFrom(source);
    properties.ApplyTo(destination);
}

void UIUtilities::SetLayerRecursively(SceneObject& object, int layer) {
    object.SetLayer(layer);
    for (SceneObject* child : object.Children())
        SetLayerRecursively(*child, layer);
}

void UIUtilities::SetSpriteSortingLayer(const SceneObject& object, int order) {
    if (auto* sprite = object.Get<Engine::SpriteRenderer>()) sprite->SortingOrder = order;
}

void UIUtilities::SetSpriteSortingLayerRecursively(const SceneObject& object, int order) {
    for (auto* sprite : object.GetAllBelow<Engine::SpriteRenderer>(Engine::Include::Inactive))
        sprite->SortingOrder = order;
}

void UIUtilities::SetRendererSortingLayer(const SceneObject& object, Engine::SortingLayer layer) {
    for (Engine::Drawable* drawable : object.GetAll<Engine::Drawable>())
        drawable->SortingLayer = layer;
}

void UIUtilities::SetRendererSortingLayerRecursively(const SceneObject& object, Engine::SortingLayer layer) {
    for (Engine::Drawable* drawable : object.GetAllBelow<Engine::Drawable>(Engine::Include::Inactive))
        drawable->SortingLayer = layer;
}

void RectTransformProperties::CopyFrom(const SceneObject& object) {
    *this = {object.AnchoredPosition(), object.AnchorMax(), object.AnchorMin(), object.Pivot(),
             object.SizeDelta(),        object.OffsetMax(), object.OffsetMin()};
}

void RectTransformProperties::ApplyTo(SceneObject& object) const {
    object.SetPivot(Pivot);
    object.SetAnchors(AnchorMin, AnchorMax);
    object.SetSizeDelta(SizeDelta);
    object.SetAnchoredPosition(AnchoredPosition);
}

std::string RectTransformProperties::ToString() const {
    auto text = [](Engine::Vector2 value) { return fmt::format("({}, {})", value.x, value.y); };
    return fmt::format(
        "[AnchoredPosition: {}, AnchorMax: {}, AnchorMin: {}, OffsetMax: {}, OffsetMin: {}, Pivot: {}, "
        "SizeDelta: {}]",
        text(AnchoredPosition), text(AnchorMax), text(AnchorMin), text(OffsetMax), text(OffsetMin),
        text(Pivot), text(SizeDelta));
}

}  // namespace Tallow

#pragma once

#include <string>

#include "engine/math/Vector2.h"
#include "engine/render/Drawable.h"

namespace Tallow {

namespace UIUtilities {

void CopyRectTransform(const Engine::SceneObject& source, Engine::SceneObject& destination);

// The recursive functions also change inactive objects.
void SetLayerRecursively(Engine::SceneObject& object, int layer);
void SetSpriteSortingLayer(const Engine::SceneObject& object, int order);  // sets the order within the layer
void SetSpriteSortingLayerRecursively(const Engine::SceneObject& object, int order);
void SetRendererSortingLayer(const Engine::SceneObject& object, Engine::SortingLayer layer);
void SetRendererSortingLayerRecursively(const Engine::SceneObject& object, Engine::SortingLayer layer);

}  // namespace UIUtilities

// The position and the size of a rectangle, which can be applied to the same object later, or to another
// object.
struct RectTransformProperties {
    Engine::Vector2 AnchoredPosition, AnchorMax, AnchorMin, Pivot, SizeDelta;
    Engine::Vector2 OffsetMax, OffsetMin;  // only for reading, since they follow from the other fields

    void CopyFrom(const Engine::SceneObject& object);
    void ApplyTo(Engine::SceneObject& object) const;
    std::string ToString() const;
};

}  // namespace Tallow

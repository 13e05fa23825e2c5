#pragma once

#include <span>

#include "engine/controls/ScrollRect.h"

// The geometry of focusing and snapping. Places are in the units of the scroll rect's own object.
namespace Tallow::ScrollRectExtensions {

constexpr int FramesForScrollStabilization = 3;

// The part of the vector on the axis that it scrolls; 0 if it scrolls both.
float GetDirectionalValue(const Engine::ScrollRect& scrollRect, Engine::Vector2 vector);

Engine::Vector2 GetCenter(const Engine::ScrollRect& scrollRect);  // of the viewport
Engine::Vector2 GetRelativeChildPosition(const Engine::ScrollRect& scrollRect,
                                         const Engine::SceneObject& child);
bool IsManagedContent(const Engine::ScrollRect& scrollRect, const Engine::SceneObject& child);

// The position that brings the child's middle nearest to the viewport's. The present one without a child, and
// for one that is not in the content, which is logged.
Engine::Vector2 GetNormalizedPositionForChild(Engine::ScrollRect& scrollRect,
                                              const Engine::SceneObject* child);
float GetNormalizedPositionForChildInUsedAxis(Engine::ScrollRect& scrollRect,
                                              const Engine::SceneObject* child);
bool IsSameAsCurrentScroll(Engine::ScrollRect& scrollRect, Engine::Vector2 normalizedPosition);
bool DidOverScroll(Engine::ScrollRect& scrollRect);

// The first of those nearest to the viewport's middle, moved by the offset.
Engine::SceneObject* GetFocusedChild(const Engine::ScrollRect& scrollRect,
                                     std::span<const Engine::Ref<Engine::SceneObject>> children,
                                     Engine::Vector2 offset);

// Until layouts and scroll rects have settled after a change of the content.
Engine::Routine WaitForStabilization();

}  // namespace Tallow::ScrollRectExtensions

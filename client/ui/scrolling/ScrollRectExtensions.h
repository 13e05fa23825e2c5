#pragma once

#include <span>

#include "engine/controls/ScrollRect.h"

// Functions that find out which child of a scroll rect is in focus, and how to scroll to a child. Positions
// are relative to the scroll rect's own object.
namespace Tallow::ScrollRectExtensions {

constexpr int FramesForScrollStabilization = 3;

// Returns the vector's component on the axis on which the scroll rect scrolls, or 0 if it scrolls on both
// axes.
float GetDirectionalValue(const Engine::ScrollRect& scrollRect, Engine::Vector2 vector);

Engine::Vector2 GetCenter(const Engine::ScrollRect& scrollRect);  // returns the middle of the viewport
Engine::Vector2 GetRelativeChildPosition(const Engine::ScrollRect& scrollRect,
                                         const Engine::SceneObject& child);
bool IsManagedContent(const Engine::ScrollRect& scrollRect, const Engine::SceneObject& child);

// Returns the normalized position that brings the child as near as possible to the middle of the viewport. If
// the child is null or isn't in the content, returns the present position. In the second case, also logs an
// error.
Engine::Vector2 GetNormalizedPositionForChild(Engine::ScrollRect& scrollRect,
                                              const Engine::SceneObject* child);
float GetNormalizedPositionForChildInUsedAxis(Engine::ScrollRect& scrollRect,
                                              const Engine::SceneObject* child);
bool IsSameAsCurrentScroll(Engine::ScrollRect& scrollRect, Engine::Vector2 normalizedPosition);
bool DidOverScroll(Engine::ScrollRect& scrollRect);

// Returns the child that is nearest to the viewport's middle plus `offset`. If several are equally near,
// returns the first.
Engine::SceneObject* GetFocusedChild(const Engine::ScrollRect& scrollRect,
                                     std::span<const Engine::Ref<Engine::SceneObject>> children,
                                     Engine::Vector2 offset);

// Waits until layouts and scroll rects have settled after a change of the content.
Engine::Routine WaitForStabilization();

}  // namespace Tallow::ScrollRectExtensions

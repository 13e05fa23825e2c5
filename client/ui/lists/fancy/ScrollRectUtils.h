#pragma once

#include "engine/controls/ScrollRect.h"

// Calculations for a vertical scroll rect. A point is the distance from the top of the content downwards. A
// position is 1 at the top and 0 at the bottom; if there is nothing to scroll, it is 1.
namespace Tallow::ScrollRectUtils {

enum class ScrollDir { None, Up, Down };  // the direction in which the content has to move

float GetScrollRangeVertical(const Engine::ScrollRect& scrollRect);
bool CanScroll(const Engine::ScrollRect& scrollRect);
float GetCurrentHighestVisiblePoint(Engine::ScrollRect& scrollRect);
float GetCurrentLowestVisiblePoint(Engine::ScrollRect& scrollRect);

// Both return the scroll position at which the point `y` lies at an edge of the viewport: at the top edge
// (minimum), or at the bottom edge (maximum).
float GetMinimumScrollerVerticalNormalizedPositionToSeePoint(const Engine::ScrollRect& scrollRect, float y);
float GetMaximumScrollerVerticalNormalizedPositionToSeePoint(const Engine::ScrollRect& scrollRect, float y);

struct ScrollTarget {
    ScrollDir direction = ScrollDir::None;
    float point = 0;  // the point that has to come into view
};
ScrollTarget GetScrollDirAndTargetToSeeChild(Engine::ScrollRect& scrollRect, const Engine::SceneObject& child,
                                             float topBuffer, float bottomBuffer);
// Jumps to the child, but only as far as needed to show it with `topBuffer` above it and `bottomBuffer` below
// it.
void FocusOnChildElement(Engine::ScrollRect& scrollRect, const Engine::SceneObject& child, float topBuffer,
                         float bottomBuffer);

}  // namespace Tallow::ScrollRectUtils

#pragma once

#include "engine/controls/ScrollRect.h"

// The sums of a vertical scroll rect. A point is a depth below the top of the content; a position is 1 at the
// top and 0 at the bottom, and 1 where there is nothing to scroll.
namespace Tallow::ScrollRectUtils {

enum class ScrollDir { None, Up, Down };  // where the content has to go

float GetScrollRangeVertical(const Engine::ScrollRect& scrollRect);
bool CanScroll(const Engine::ScrollRect& scrollRect);
float GetCurrentHighestVisiblePoint(Engine::ScrollRect& scrollRect);
float GetCurrentLowestVisiblePoint(Engine::ScrollRect& scrollRect);

// The positions that put a point at the top of the viewport, and at its bottom.
float GetMinimumScrollerVerticalNormalizedPositionToSeePoint(const Engine::ScrollRect& scrollRect, float y);
float GetMaximumScrollerVerticalNormalizedPositionToSeePoint(const Engine::ScrollRect& scrollRect, float y);

struct ScrollTarget {
    ScrollDir direction = ScrollDir::None;
    float point = 0;  // that has to come into view
};
ScrollTarget GetScrollDirAndTargetToSeeChild(Engine::ScrollRect& scrollRect, const Engine::SceneObject& child,
                                             float topBuffer, float bottomBuffer);
// Scrolls at once, and no further than it takes.
void FocusOnChildElement(Engine::ScrollRect& scrollRect, const Engine::SceneObject& child, float topBuffer,
                         float bottomBuffer);

}  // namespace Tallow::ScrollRectUtils

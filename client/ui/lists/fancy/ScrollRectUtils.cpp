#include "client/ui/lists/fancy/ScrollRectUtils.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/layout/Bounds.h"

namespace Tallow {

using Engine::Axis;
using Engine::ScrollRect;

float ScrollRectUtils::GetScrollRangeVertical(const ScrollRect& scrollRect) {
    return scrollRect.Content->Size().y - scrollRect.Viewport().Size().y;
}

bool ScrollRectUtils::CanScroll(const ScrollRect& scrollRect) {
    return GetScrollRangeVertical(scrollRect) > 0;
}

float ScrollRectUtils::GetCurrentHighestVisiblePoint(ScrollRect& scrollRect) {
    if (!CanScroll(scrollRect)) return 0;
    return GetScrollRangeVertical(scrollRect) * (1 - scrollRect.NormalizedPosition(Axis::Vertical));
}

float ScrollRectUtils::GetCurrentLowestVisiblePoint(ScrollRect& scrollRect) {
    return GetCurrentHighestVisiblePoint(scrollRect) + scrollRect.Viewport().Size().y;
}

float ScrollRectUtils::GetMinimumScrollerVerticalNormalizedPositionToSeePoint(const ScrollRect& scrollRect,
                                                                              float y) {
    return CanScroll(scrollRect) ? 1 - y / GetScrollRangeVertical(scrollRect) : 1;
}

float ScrollRectUtils::GetMaximumScrollerVerticalNormalizedPositionToSeePoint(const ScrollRect& scrollRect,
                                                                              float y) {
    return GetMinimumScrollerVerticalNormalizedPositionToSeePoint(scrollRect,
                                                                  y - scrollRect.Viewport().Size().y);
}

ScrollRectUtils::ScrollTarget ScrollRectUtils::GetScrollDirAndTargetToSeeChild(
    ScrollRect& scrollRect, const Engine::SceneObject& child, float topBuffer, float bottomBuffer) {
    if (!CanScroll(scrollRect)) return {};
    const Engine::Rect box = BoundsWithin(*scrollRect.Content, child);
    const float contentTop = scrollRect.Content->LocalRect().Max().y;
    const float top = contentTop - box.Max().y - topBuffer;
    const float bottom = contentTop - box.Min().y + bottomBuffer;
    if (top < GetCurrentHighestVisiblePoint(scrollRect)) return {ScrollDir::Down, top};
    if (bottom > GetCurrentLowestVisiblePoint(scrollRect)) return {ScrollDir::Up, bottom};
    return {};
}

void ScrollRectUtils::FocusOnChildElement(ScrollRect& scrollRect, const Engine::SceneObject& child,
                                          float topBuffer, float bottomBuffer) {
    const auto [direction, point] =
        GetScrollDirAndTargetToSeeChild(scrollRect, child, topBuffer, bottomBuffer);
    if (direction == ScrollDir::None) return;
    const float position = direction == ScrollDir::Down
                               ? GetMinimumScrollerVerticalNormalizedPositionToSeePoint(scrollRect, point)
                               : GetMaximumScrollerVerticalNormalizedPositionToSeePoint(scrollRect, point);
    scrollRect.SetNormalizedPosition(Axis::Vertical, std::clamp(position, 0.0f, 1.0f));
}

}  // namespace Tallow

#include "client/ui/scrolling/ScrollRectExtensions.h"

#include <algorithm>
#include <limits>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/SceneObject.h"
#include "engine/layout/Bounds.h"
#include "engine/math/Scalar.h"

namespace Tallow {

using Engine::Axis;
using Engine::SceneObject;
using Engine::ScrollRect;
using Engine::Vector2;

float ScrollRectExtensions::GetDirectionalValue(const ScrollRect& scrollRect, Vector2 vector) {
    if (!scrollRect.Horizontal) return vector.y;
    return scrollRect.Vertical ? 0 : vector.x;
}

Vector2 ScrollRectExtensions::GetCenter(const ScrollRect& scrollRect) {
    return GetRelativeChildPosition(scrollRect, scrollRect.Viewport());
}

Vector2 ScrollRectExtensions::GetRelativeChildPosition(const ScrollRect& scrollRect,
                                                       const SceneObject& child) {
    return BoundsWithin(scrollRect.Object(), child).Center();
}

bool ScrollRectExtensions::IsManagedContent(const ScrollRect& scrollRect, const SceneObject& child) {
    return &child == scrollRect.Content || child.IsBelow(*scrollRect.Content);
}

Vector2 ScrollRectExtensions::GetNormalizedPositionForChild(ScrollRect& scrollRect,
                                                            const SceneObject* child) {
    Vector2 position = scrollRect.NormalizedPosition();
    if (!child) return position;
    if (!IsManagedContent(scrollRect, *child)) {
        TallowLog::Error(LogCategory::Ui, "TallowScrollRect ScrollRectExtensions " + child->Name() +
                                              " is not a child of content " + scrollRect.Content->Name());
        return position;
    }
    const Vector2 way = GetCenter(scrollRect) - GetRelativeChildPosition(scrollRect, *child);
    for (Axis axis : Engine::kAxes) {
        const float range = Along(scrollRect.Content->Size() - scrollRect.Object().Size(), axis);
        float along = Along(position, axis);
        if (scrollRect.Scrolls(axis) && range > 0) along -= Along(way, axis) / range;
        if (scrollRect.Movement != Engine::MovementType::Unrestricted) along = std::clamp(along, 0.0f, 1.0f);
        position = With(position, axis, along);
    }
    return position;
}

float ScrollRectExtensions::GetNormalizedPositionForChildInUsedAxis(ScrollRect& scrollRect,
                                                                    const SceneObject* child) {
    return GetDirectionalValue(scrollRect, GetNormalizedPositionForChild(scrollRect, child));
}

bool ScrollRectExtensions::IsSameAsCurrentScroll(ScrollRect& scrollRect, Vector2 normalizedPosition) {
    return Engine::Approximately(GetDirectionalValue(scrollRect, normalizedPosition),
                                 GetDirectionalValue(scrollRect, scrollRect.NormalizedPosition()));
}

bool ScrollRectExtensions::DidOverScroll(ScrollRect& scrollRect) {
    constexpr float kRounding = 1e-5f;
    const float position = GetDirectionalValue(scrollRect, scrollRect.NormalizedPosition());
    return scrollRect.Movement != Engine::MovementType::Clamped &&
           (position < -kRounding || position > 1 + kRounding);
}

SceneObject* ScrollRectExtensions::GetFocusedChild(const ScrollRect& scrollRect,
                                                   std::span<const Engine::Ref<SceneObject>> children,
                                                   Vector2 offset) {
    const Vector2 centre = GetCenter(scrollRect) + offset;
    SceneObject* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (size_t index = 0; index < children.size(); ++index) {
        SceneObject& child = *children[index];
        if (!IsManagedContent(scrollRect, child)) {
            TallowLog::Error(LogCategory::Ui, "ScrollRectExtensions GetFocusedChild child " +
                                                  std::to_string(index) + " " + child.Name() +
                                                  " of focused list is not an element of the scroll list!");
            continue;
        }
        const float distance =
            std::abs(GetDirectionalValue(scrollRect, centre - GetRelativeChildPosition(scrollRect, child)));
        if (distance >= least) continue;
        nearest = &child;
        least = distance;
    }
    return nearest;
}

Engine::Routine ScrollRectExtensions::WaitForStabilization() {
    for (int frame = 0; frame < FramesForScrollStabilization; ++frame)
        co_await Engine::EndOfFrame();
}

}  // namespace Tallow

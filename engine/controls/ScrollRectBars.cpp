// The scroll bars of a scroll rect, and the room that they take from its viewport.

#include <cmath>

#include "engine/controls/ScrollRect.h"
#include "engine/core/SceneObject.h"

namespace Engine {

void ScrollRect::SetScrollbar(Axis axis, Scrollbar* scrollbar, ScrollbarVisibility visibility,
                              float spacing) {
    ListenToBars(false);
    BarOf(axis) = {scrollbar, visibility, spacing};
    ListenToBars(IsActive());
    SetLayoutDirty();
}

void ScrollRect::ListenToBars(bool listens) {
    for (Axis axis : kAxes) {
        Bar& bar = BarOf(axis);
        if (!bar.control) continue;
        bar.control->ValueChanged.StopListening(std::exchange(bar.listening, 0));
        if (listens)
            bar.listening = bar.control->ValueChanged.Listen(
                *this, [=, this](float value) { SetNormalizedPosition(axis, value); });
    }
}

bool ScrollRect::NeedsScrolling(Axis axis) const {
    constexpr float kTooLittleToScroll = 4;
    return Along(_contentBounds.Size(), axis) > Along(_viewBounds.Size(), axis) + kTooLittleToScroll;
}

void ScrollRect::UpdateBars(Vector2 offset) {
    for (Axis axis : kAxes) {
        if (!BarOf(axis).control) continue;
        const float content = Along(_contentBounds.Size(), axis);
        const float shown = Along(_viewBounds.Size(), axis) - std::abs(Along(offset, axis));
        BarOf(axis).control->Show(NormalizedPosition(axis), content > 0 ? shown / content : 1);
    }
}

void ScrollRect::UpdateBarVisibility() {
    for (Axis axis : {Axis::Vertical, Axis::Horizontal}) {
        const Bar& bar = BarOf(axis);
        if (!bar.control || bar.visibility == ScrollbarVisibility::Permanent) continue;
        if (bar.control->Object().IsSwitchedOn() == NeedsScrolling(axis)) continue;
        bar.control->Object().SetActive(NeedsScrolling(axis));
        if (bar.expandsViewport) SetLayoutDirty();
    }
}

void ScrollRect::OnBeforeLayout() {
    auto isChildOrMissing = [&](const Bar& bar) {
        return !bar.control || bar.control->Object().Parent() == &Object();
    };
    const bool areAllChildren = Viewport().Parent() == &Object() && isChildOrMissing(_horizontalBar) &&
                                isChildOrMissing(_verticalBar);
    for (Axis axis : kAxes) {
        Bar& bar = BarOf(axis);
        bar.expandsViewport =
            areAllChildren && bar.control && bar.visibility == ScrollbarVisibility::AutoHideAndExpandViewport;
        bar.room = (bar.control ? Along(bar.control->Object().Size(), Across(axis)) : 0) + bar.spacing;
    }
}

void ScrollRect::FitViewport() {
    if (!_horizontalBar.expandsViewport && !_verticalBar.expandsViewport) return;
    SceneObject& viewport = Viewport();
    viewport.SetAnchors({0, 0}, {1, 1});
    viewport.SetOffsets({}, {});
    Layout::Rebuild(*Content);
    MeasureBounds();
    // Checks the vertical bar twice, because a horizontal bar takes some of the viewport's height, so that a
    // vertical bar may become necessary.
    for (Axis axis : {Axis::Vertical, Axis::Horizontal, Axis::Vertical}) {
        if (!BarOf(axis).expandsViewport || !NeedsScrolling(axis)) continue;
        viewport.SetSizeDelta(With(viewport.SizeDelta(), Across(axis), -BarOf(axis).room));
        Layout::Rebuild(*Content);
        MeasureBounds();
    }
}

// Sets the length of the scroll bars. Each bar ends where the other begins, so that the corner between them
// stays free.
void ScrollRect::FitBars() {
    for (Axis axis : kAxes) {
        const Bar& other = BarOf(Across(axis));
        if (!other.expandsViewport || !BarOf(axis).control) continue;
        SceneObject& bar = BarOf(axis).control->Object();
        bar.SetAnchors(With(bar.AnchorMin(), axis, 0), With(bar.AnchorMax(), axis, 1));
        bar.SetAnchoredPosition(With(bar.AnchoredPosition(), axis, 0));
        bar.SetSizeDelta(With(bar.SizeDelta(), axis, NeedsScrolling(Across(axis)) ? -other.room : 0));
    }
}

}  // namespace Engine

#include "client/ui/lists/fancy/FancyScrollRectView.h"

#include <algorithm>
#include <limits>

#include "client/ui/lists/fancy/FancyPanelLayouts.h"
#include "client/ui/lists/fancy/ScrollRectUtils.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Axis;

AUTHORED(FancyScrollRectView);

namespace {

std::unordered_map<std::string, float> cachedScrollPositions;

std::string DottedPathOf(const Engine::SceneObject& object) {
    return object.Parent() ? DottedPathOf(*object.Parent()) + "." + object.Name() : object.Name();
}

}  // namespace

FancyScrollRectView::FancyScrollRectView() {
    _panel.SetLayoutProvider(std::make_unique<FancyPanelVerticalLayoutProvider>());
}

void FancyScrollRectView::OnCreating() {
    if (!ScrollRect) ScrollRect = Object().Get<Engine::ScrollRect>();
    _panel.SetContentPanel(*ScrollRect->Content);
    if (!_disableScrollPositionCache) _cacheKey = DottedPathOf(Object());
}

void FancyScrollRectView::OnEnabled() {
    _enabledFrame = Engine::Time::Frame();
    if (_resetScrollRectOnEnable)
        SetScrollPosition(_scrollRectResetPosition);
    else if (HasPreviousPosition())
        SetScrollPosition(cachedScrollPositions[_cacheKey]);
}

// Stores the scroll position, except when the view was enabled less than two frames ago: then it hasn't
// reached its stored position yet. If a vertical list cannot scroll, its stored position is deleted.
void FancyScrollRectView::OnDisabled() {
    if (_cacheKey.empty() || Engine::Time::Frame() < _enabledFrame + 2 || !ScrollRect || !ScrollRect->Content)
        return;
    if (CachedAxis() == Axis::Vertical && !ScrollRectUtils::CanScroll(*ScrollRect))
        cachedScrollPositions.erase(_cacheKey);
    else
        cachedScrollPositions[_cacheKey] = ScrollRect->NormalizedPosition(CachedAxis());
}

void FancyScrollRectView::OnLateFrame() {
    FinalizeLayout();
    OnContentsFinalizedForFrame.Raise();
}

void FancyScrollRectView::FinalizeLayout() {
    if (_forceFullChildVisibility)
        _panel.OnVisibleAreaChanged(0, std::numeric_limits<float>::max());
    else
        _panel.OnVisibleAreaChanged(ScrollRectUtils::GetCurrentHighestVisiblePoint(*ScrollRect),
                                    ScrollRectUtils::GetCurrentLowestVisiblePoint(*ScrollRect));
    _panel.FinalizeLayout();
}

// ---- Positions

Axis FancyScrollRectView::CachedAxis() const {
    return ScrollRect->Vertical ? Axis::Vertical : Axis::Horizontal;
}

bool FancyScrollRectView::HasPreviousPosition() const { return cachedScrollPositions.contains(_cacheKey); }

void FancyScrollRectView::ForgetScrollPositions() { cachedScrollPositions.clear(); }

void FancyScrollRectView::SetScrollPosition(float scrollPosition) {
    StartRoutine(DelaySetScrollPosition(scrollPosition));
}

Engine::Routine FancyScrollRectView::DelaySetScrollPosition(float scrollPosition) {
    for (int frame = 0; frame <= FramesToWaitForScrollStabilization; ++frame) {
        for (Axis axis : Engine::kAxes)
            if (ScrollRect->Scrolls(axis)) ScrollRect->SetNormalizedPosition(axis, scrollPosition);
        co_await Engine::NextFrame();
    }
}

void FancyScrollRectView::SnapFocusOnChild(FancyPanelItemHandle handle, float verticalOffset) {
    FinalizeLayout();
    ScrollRect->SetNormalizedPosition(Axis::Vertical,
                                      CalculateTargetNormalizedPosition(handle, verticalOffset));
}

float FancyScrollRectView::CalculateTargetNormalizedPosition(FancyPanelItemHandle handle,
                                                             float verticalOffset) const {
    const float point = _panel.GetLayoutOffsetOfChild(handle).y + verticalOffset;
    return std::clamp(
        ScrollRectUtils::GetMinimumScrollerVerticalNormalizedPositionToSeePoint(*ScrollRect, point), 0.0f,
        1.0f);
}

float FancyScrollRectView::CalculateScrollPositionToFitChild(int itemIndex, float topBuffer,
                                                             float bottomBuffer) {
    const std::vector<FancyPanelItemHandle> handles = _panel.GetAllItemsByRenderOrder();
    if (itemIndex < 0 || itemIndex >= std::ssize(handles))
        return ScrollRect->NormalizedPosition(Axis::Vertical);
    return CalculateScrollPositionToFitChild(handles[itemIndex], topBuffer, bottomBuffer);
}

float FancyScrollRectView::CalculateScrollPositionToFitChild(FancyPanelItemHandle handle, float topBuffer,
                                                             float bottomBuffer) {
    FinalizeLayout();
    const FancyPanelItem* item = _panel.FindItemInSelfOrSubPanels(handle);
    if (!item) return 0;
    const float showsTop = CalculateTargetNormalizedPosition(handle, -topBuffer);
    const float showsBottom = CalculateTargetNormalizedPosition(
        handle, item->GetLayoutHeight() + bottomBuffer - ScrollRect->Viewport().Size().y);
    const float current = ScrollRect->NormalizedPosition(Axis::Vertical);
    return current < showsTop ? showsTop : std::min(current, showsBottom);
}

}  // namespace Tallow

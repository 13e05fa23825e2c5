#include "client/ui/scrolling/ScrollGestures.h"

#include <algorithm>

#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Vector2;
using ScrollRectExtensions::GetDirectionalValue;

AUTHORED(ScrollSnapWidget);
AUTHORED(SwipableUI);

namespace {

void StopListeningTo(TallowScrollRect* scrollRect, const Engine::Component& listener) {
    if (!scrollRect) return;
    scrollRect->OnBeginDragEvent.StopListening(listener);
    scrollRect->OnEndDragEvent.StopListening(listener);
    scrollRect->OnFocusEnd.StopListening(listener);
}

}  // namespace

void ScrollSnapWidget::OnEnabled() {
    _focusNotifier = Object().Get<ScrollFocusNotifier>();
    _scrollRect = _focusNotifier->ScrollRect();
    _isDragging = false;
    _scrollRect->OnBeginDragEvent.Listen(*this, [this](Vector2) { OnBeginDrag(); });
    _scrollRect->OnEndDragEvent.Listen(*this, [this](Vector2) { OnEndDrag(); });
    _scrollRect->OnFocusEnd.Listen(*this, [this](Vector2) { SnapSoon(); });
    SnapSoon();
}

// Snaps to the focused child, because the list may have stopped between two children: the player may have
// left the screen in the middle of a glide, or children may have been added or removed during a glide.
void ScrollSnapWidget::SnapSoon() { _delayedSnap = StartRoutine(SnapWhenFocusIsKnown()); }

Engine::Routine ScrollSnapWidget::SnapWhenFocusIsKnown() {
    co_await ScrollRectExtensions::WaitForStabilization();
    if (const Engine::SceneObject* focus = _focusNotifier->CurrentlyFocusedChild())
        _scrollRect->SnapFocus(focus, _ease);
}

void ScrollSnapWidget::OnDisabled() { StopListeningTo(_scrollRect, *this); }

void ScrollSnapWidget::OnBeginDrag() {
    if (std::exchange(_isDragging, true)) return;
    _focusOnDragStart = _focusNotifier->CurrentlyFocusedChild();
    _delayedSnap.Stop();
}

void ScrollSnapWidget::OnEndDrag() {
    if (!std::exchange(_isDragging, false) || ScrollRectExtensions::DidOverScroll(*_scrollRect)) return;
    const Engine::SceneObject* focus = _focusNotifier->CurrentlyFocusedChild();
    const bool hasFocusChanged = focus != _focusOnDragStart;

    if (_useThresholdVelocity && _thresholdVelocityForFocusChange > 0 &&
        Speed() >= _thresholdVelocityForFocusChange) {
        if (hasFocusChanged) return TrySnapToTarget(focus, _snapTimeOnFocusUnchanged);
        const Engine::SceneObject* predicted = _focusNotifier->TryGetPredictedFocus(1);
        return TrySnapToTarget(predicted ? predicted : focus, 0);
    }
    const Rule& rule = hasFocusChanged ? _onFocusChanged : _onFocusUnchanged;
    const float snapTime = hasFocusChanged ? 0 : _snapTimeOnFocusUnchanged;
    if (rule.snaps) _delayedSnap = StartRoutine(SnapToFocusAfter(rule.isDelayed ? rule.delay : 0, snapTime));
}

Engine::Routine ScrollSnapWidget::SnapToFocusAfter(float delay, float snapTime) {
    if (delay > 0) co_await Engine::Seconds(delay);
    TrySnapToTarget(_focusNotifier->CurrentlyFocusedChild(), snapTime);
}

float ScrollSnapWidget::Speed() const {
    return std::abs(GetDirectionalValue(*_scrollRect, _focusNotifier->ApproximateVelocity()));
}

void ScrollSnapWidget::TrySnapToTarget(const Engine::SceneObject* target, float snapTime) {
    if (!target) return;
    if (snapTime == 0) {
        const Vector2 way = ScrollRectExtensions::GetNormalizedPositionForChild(*_scrollRect, target) -
                            _scrollRect->NormalizedPosition();
        const float distance =
            std::abs(GetDirectionalValue(*_scrollRect, way * _scrollRect->Content->Size()));
        snapTime = Speed() > 0 ? std::min(_maxSnapTimeForOnFocusChange, distance / Speed())
                               : _maxSnapTimeForOnFocusChange;
    }
    _scrollRect->SmoothFocus(target, snapTime, _ease);
}

void SwipableUI::OnEnabled() {
    _scrollRect = _focusNotifier->ScrollRect();
    _isDragging = false;
    _scrollRect->OnBeginDragEvent.Listen(*this, [this](Vector2) { OnBeginDrag(); });
    _scrollRect->OnEndDragEvent.Listen(*this, [this](Vector2) { OnEndDrag(); });
}

void SwipableUI::OnDisabled() { StopListeningTo(_scrollRect, *this); }

void SwipableUI::OnBeginDrag() {
    if (std::exchange(_isDragging, true)) return;
    _startDragTime = Engine::Time::Now();
    _startingPosition = _content->AnchoredPosition();
}

void SwipableUI::OnEndDrag() {
    if (!std::exchange(_isDragging, false)) return;
    const float distance = Distance(_startingPosition, _content->AnchoredPosition());
    const double elapsed = Engine::Time::Now() - _startDragTime;
    if (_useSwipeDistanceThreshold && _swipeDistanceThreshold > 0 && distance <= _swipeDistanceThreshold)
        return;
    if (_useSwipeVelocityThreshold && _swipeVelocityThreshold > 0 &&
        distance <= _swipeVelocityThreshold * elapsed)
        return;
    _focusNotifier->SendForFocus(_onSwipeAction, _fireDataAction);
}

}  // namespace Tallow

#include "client/ui/scrolling/TallowScrollRect.h"

#include "client/ui/interaction/InputGate.h"
#include "client/ui/scrolling/ScrollRectExtensions.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TallowScrollRect);
INJECT_FIELDS(TallowScrollRect, Base, _inputGate)

bool TallowScrollRect::CanInteract() const {
    return IsInteractionEnabled() && (!_inputGate || _inputGate->CanInteract(Object()));
}

bool TallowScrollRect::SmoothFocus(const Engine::SceneObject* target, float focusTime, Engine::Ease ease) {
    using namespace ScrollRectExtensions;
    if (IsFocusing()) return false;
    Engine::Layout::Update();
    const Engine::Vector2 position = GetNormalizedPositionForChild(*this, target);
    if (IsSameAsCurrentScroll(*this, position)) return true;

    const Engine::Tween move = Engine::Tweens::To(
        this, [this] { return GetDirectionalValue(*this, NormalizedPosition()); },
        [this](float value) { SetScrollValue(value); }, GetDirectionalValue(*this, position), focusTime);
    _focusSequence = Engine::Sequence(this)
                         .AppendCallback([this] { StopAndRaise(OnFocusStart); })
                         .Append(move.SetEase(ease))
                         .AppendCallback([this] { StopAndRaise(OnFocusEnd); });
    return true;
}

void TallowScrollRect::StopAndRaise(const ScrollEvent& event) {
    StopMovement();
    event.Raise(NormalizedPosition());
}

void TallowScrollRect::SetScrollValue(float scrollValue) {
    for (Engine::Axis axis : Engine::kAxes)
        if (Scrolls(axis)) SetNormalizedPosition(axis, scrollValue);
}

void TallowScrollRect::OnDisabled() {
    KillFocus();
    ScrollRect::OnDisabled();
}

void TallowScrollRect::OnScroll(const Engine::PointerEvent& event) {
    OnInteractAttempted(&event);
    if (_inputGate) _inputGate->ReportTargetInteract(Object());
    if (!MayMove()) return;
    OnInteractSucceeded(&event);
    ScrollRect::OnScroll(event);
}

void TallowScrollRect::OnBeginDrag(const Engine::PointerEvent& event) {
    _isDragAllowed = MayMove();
    if (!_isDragAllowed) return;
    OnBeginDragEvent.Raise(NormalizedPosition());
    ScrollRect::OnBeginDrag(event);
}

void TallowScrollRect::OnDrag(const Engine::PointerEvent& event) {
    if (!_isDragAllowed || !MayMove()) return;
    OnDragEvent.Raise(NormalizedPosition());
    ScrollRect::OnDrag(event);
}

// Ends a drag that was allowed when it began, even if drags have been forbidden since. Otherwise the content
// could stay beyond its edge.
void TallowScrollRect::OnEndDrag(const Engine::PointerEvent& event) {
    if (!std::exchange(_isDragAllowed, false)) return;
    OnEndDragEvent.Raise(NormalizedPosition());
    ScrollRect::OnEndDrag(event);
}

}  // namespace Tallow

#include "client/ui/placement/TallowSheet.h"

#include "client/ui/widgets/ActionSources.h"
#include "engine/anim/Tweens.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

using Engine::Vector2;

AUTHORED(TallowSheet);

void TallowSheet::OnEnabled() {
    ResetSheet();
    if (_shouldShowOnEnable) Show();
}

void TallowSheet::ResetSheet() {
    _slide.Kill();
    StopRoutines();
    _isShowing = false;
    if (!_canvasGroup) return;
    _canvasGroup->Alpha = 0;
    _canvasGroup->BlocksTouches = false;
}

void TallowSheet::Show(Larkhill::Callback<> onComplete) {
    Object().SetActive(true);
    if (_isShowing && !IsAnimating()) return onComplete();
    ResetSheet();
    _canvasGroup->Alpha = 1;
    _canvasGroup->BlocksTouches = true;
    _sheet->SetPivot((Outwards() + Vector2{1, 1}) / 2);
    _sheet->SetAnchoredPosition(PositionAt(1));

    _onSlideComplete = std::move(onComplete);
    SlideTo(0, _showTime).SetEase(_showEaseType, _overshoot, _period).OnComplete([this] {
        _isShowing = true;
        _onSlideComplete();
    });
    if (_shouldAutoHide) StartRoutine(AutoHide());
}

void TallowSheet::Hide(Larkhill::Callback<> onHideComplete) {
    StopRoutines();
    _onSlideComplete = std::move(onHideComplete);
    SlideTo(1, _hideTime).SetEase(_hideEaseType).OnComplete([this] { OnHidden(); });
}

// Called when the sheet has slid out. If _shouldDisableOnHideComplete is true, deactivates the object at the
// end, unless FireAction or onHideComplete has shown the sheet again.
void TallowSheet::OnHidden() {
    Larkhill::Callback<> onHideComplete = std::move(_onSlideComplete);
    ResetSheet();
    if (auto* action = Object().Get<ActionSource>(); action && _shouldFireActionOnHideComplete)
        action->FireAction();
    onHideComplete();
    if (_shouldDisableOnHideComplete && !IsAnimating()) Object().SetActive(false);
}

Engine::Routine TallowSheet::AutoHide() {
    co_await Engine::Seconds(_timeToAutoHide);
    if (_isShowing) Hide();
}

Vector2 TallowSheet::Outwards() const {
    constexpr Vector2 kByLocation[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
    return kByLocation[static_cast<int>(_location)];
}

// Returns the sheet's position when this fraction of the sheet is hidden. Only the coordinate in the
// direction of the slide changes.
Vector2 TallowSheet::PositionAt(float shareHidden) const {
    const Vector2 across = Vector2{1, 1} - Outwards() * Outwards();
    return _sheet->AnchoredPosition() * across + Outwards() * _sheet->Size() * shareHidden;
}

Engine::Tween TallowSheet::SlideTo(float shareHidden, float seconds) {
    _slide.Kill();
    _slide = Engine::Tweens::To(
        this, [this] { return _sheet->AnchoredPosition(); },
        [this](Vector2 position) { _sheet->SetAnchoredPosition(position); }, PositionAt(shareHidden),
        seconds);
    return _slide;
}

}  // namespace Tallow

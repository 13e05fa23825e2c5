#include "client/ui/layers/HidableUIElement.h"

#include "engine/core/Lifecycle.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(HidableUIElement);

bool HidableUIElement::IsInTransition() const {
    return _currentAnimationState == UIAnimationStateBasic::AnimatingIn ||
           _currentAnimationState == UIAnimationStateBasic::AnimatingOut;
}

bool HidableUIElement::IsShownOrAnimatingIn() const {
    return _currentAnimationState == UIAnimationStateBasic::AnimatingIn ||
           _currentAnimationState == UIAnimationStateBasic::Shown;
}

void HidableUIElement::Show(bool skipAnimation) {
    const Engine::Lifecycle::Scope scope;  // keeps this element's memory, since a listener may destroy it
    if (!IsShownOrAnimatingIn()) {
        SetCurrentAnimationState(UIAnimationStateBasic::AnimatingIn);
        PreAnimateIn();
        if (!skipAnimation && IsShownOrAnimatingIn()) return AnimateIn();
    }
    if (!skipAnimation || _currentAnimationState != UIAnimationStateBasic::AnimatingIn) return;
    CompleteAnimation();
    OnShowComplete();
}

void HidableUIElement::Hide(bool skipAnimation) {
    const Engine::Lifecycle::Scope scope;
    if (IsShownOrAnimatingIn()) {
        SetCurrentAnimationState(UIAnimationStateBasic::AnimatingOut);
        PreAnimateOut();
        if (!skipAnimation && !IsShownOrAnimatingIn()) return AnimateOut();
    }
    if (!skipAnimation || _currentAnimationState != UIAnimationStateBasic::AnimatingOut) return;
    CompleteAnimation();
    OnHideComplete();
}

void HidableUIElement::PreAnimateIn() { Object().SetActive(true); }

void HidableUIElement::OnShowComplete() { SetCurrentAnimationState(UIAnimationStateBasic::Shown); }

void HidableUIElement::OnHideComplete() {
    if (_currentAnimationState != UIAnimationStateBasic::AnimatingOut) return;
    if (ShouldDeactivateAfterHide()) Object().SetActive(false);
    SetCurrentAnimationState(UIAnimationStateBasic::Hidden);
}

void HidableUIElement::SetCurrentAnimationState(UIAnimationStateBasic state) {
    const UIAnimationStateBasic previous = std::exchange(_currentAnimationState, state);
    if (previous != state) AnimationStateChanged(*this, previous, state);
}

}  // namespace Tallow

#include "client/ui/layers/AnimatedHidableUIElement.h"

#include "engine/anim/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// A script for the last state of a transition. When that state's animation has been played, the script tells
// the element that the transition has ended.
class LoomAnimationEndstate final : public Engine::StateScriptOf<LoomAnimationEndstate> {
  public:
    enum class AnimationType { Show, Hide };

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Type", &T::_type);
    }

    void OnStateEnter(Engine::Animator&, const Engine::AnimatorStateInfo&) override { _hasSentEvent = false; }
    void OnStateUpdate(Engine::Animator& animator, const Engine::AnimatorStateInfo& state) override {
        if (_hasSentEvent || animator.IsInTransition() || state.normalizedTime < 1) return;
        _hasSentEvent = true;
        auto* element = animator.Object().Get<HidableUIElement>();
        if (element && _type == AnimationType::Show) element->OnShowComplete();
        if (element && _type == AnimationType::Hide) element->OnHideComplete();
    }

  private:
    AnimationType _type = AnimationType::Show;
    bool _hasSentEvent = false;
};

AUTHORED(LoomAnimationEndstate, Engine::StateScript);
AUTHORED(AnimatedHidableUIElement);

void AnimatedHidableUIElement::AnimateIn() {
    if (!TransitionAnimator) return OnShowComplete();
    TransitionAnimator->SetTrigger(PARAMETER_TRIGGER_SHOW);
}

void AnimatedHidableUIElement::AnimateOut() {
    if (!TransitionAnimator) return OnHideComplete();
    TransitionAnimator->SetTrigger(PARAMETER_TRIGGER_HIDE);
}

void AnimatedHidableUIElement::CompleteAnimation() {
    if (TransitionAnimator) TransitionAnimator->StopPlayback();
}

}  // namespace Tallow

#pragma once

#include "client/ui/layers/HidableUIElement.h"
#include "engine/core/Ref.h"

namespace Engine {
class Animator;
}

namespace Tallow {

// The animator's triggers for showing and hiding the element. The last animator state of each transition
// needs a LoomAnimationEndstate with the Type Show or Hide, which tells the element that the transition has
// ended.
constexpr const char* PARAMETER_TRIGGER_SHOW = "show";
constexpr const char* PARAMETER_TRIGGER_HIDE = "hide";

// An element whose transitions are played by an animator. Without an animator, the transitions take no time.
class AnimatedHidableUIElement : public HidableUIElement {
  public:
    Engine::Ref<Engine::Animator> TransitionAnimator;
    bool DeactivateAfterHide = true;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        HidableUIElement::Fields(f);
        f("TransitionAnimator", &T::TransitionAnimator)("DeactivateAfterHide", &T::DeactivateAfterHide);
    }

  protected:
    void AnimateIn() override;
    void AnimateOut() override;
    void CompleteAnimation() override;
    bool ShouldDeactivateAfterHide() const override { return DeactivateAfterHide; }
};

}  // namespace Tallow

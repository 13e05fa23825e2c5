#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"

namespace Tallow {

enum class UIAnimationStateBasic { Hidden, AnimatingIn, Shown, AnimatingOut };

// An element that can be shown and hidden, with a transition if a derived class has one. Show and Hide may be
// called during a transition, and reverse it at once.
class HidableUIElement : public Larkhill::GameComponent {
  public:
    // Raised when the element begins or ends a transition. Passes the old and the new state.
    Listeners<HidableUIElement&, UIAnimationStateBasic, UIAnimationStateBasic> AnimationStateChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Show", &T::ShowAnimated)("Hide", &T::HideAnimated);
    }

    UIAnimationStateBasic CurrentAnimationState() const { return _currentAnimationState; }
    bool IsInTransition() const;
    bool IsShownOrAnimatingIn() const;

    // If `skipAnimation` is true, there is no transition, and one that is still going on ends at once.
    virtual void Show(bool skipAnimation = false);
    void Hide(bool skipAnimation = false);

    // A transition calls one of these functions when it has ended.
    virtual void OnShowComplete();
    virtual void OnHideComplete();

  protected:
    virtual void PreAnimateIn();  // called even if the transition is skipped
    virtual void AnimateIn() { OnShowComplete(); }
    virtual void PreAnimateOut() {}
    virtual void AnimateOut() { OnHideComplete(); }
    virtual void CompleteAnimation() {}  // stops the transition that is skipped
    virtual bool ShouldDeactivateAfterHide() const { return true; }

  private:
    void ShowAnimated() { Show(); }
    void HideAnimated() { Hide(); }
    void SetCurrentAnimationState(UIAnimationStateBasic state);

    UIAnimationStateBasic _currentAnimationState = UIAnimationStateBasic::Hidden;
};

}  // namespace Tallow

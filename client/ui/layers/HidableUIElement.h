#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/ui/core/Listeners.h"

namespace Tallow {

enum class UIAnimationStateBasic { Hidden, AnimatingIn, Shown, AnimatingOut };

// Something that is shown and hidden, with a transition if a derived class gives it one. Each call turns a
// transition the other way round at once.
class HidableUIElement : public Larkhill::GameComponent {
  public:
    Listeners<HidableUIElement&, UIAnimationStateBasic, UIAnimationStateBasic>
        AnimationStateChanged;  // from, to

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Show", &T::ShowAnimated)("Hide", &T::HideAnimated);
    }

    UIAnimationStateBasic CurrentAnimationState() const { return _currentAnimationState; }
    bool IsInTransition() const;
    bool IsShownOrAnimatingIn() const;

    // Skipping also ends a transition that is on its way there.
    virtual void Show(bool skipAnimation = false);
    void Hide(bool skipAnimation = false);

    // For the transitions to call when they have ended.
    virtual void OnShowComplete();
    virtual void OnHideComplete();

  protected:
    virtual void PreAnimateIn();  // also before a skipped transition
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

#pragma once

#include "client/ui/carousel/CarouselModel.h"
#include "client/ui/lists/RelativeListBinder.h"
#include "client/ui/scrolling/TallowScrollRect.h"

namespace Tallow {

class InputGate;

// Holds the scroll rect and the list that show a CarouselModel's pages.
class CarouselBinder final : public UIBinderBase<CarouselModel> {
  public:
    OrderedListeners<CarouselModel&> OnModelDataChanged;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_contentRelativeListBinder", &T::_contentRelativeListBinder)("_scrollRect", &T::_scrollRect);
    }

    TallowScrollRect& ScrollRect() const { return *_scrollRect; }
    int ContentSize() const;
    void SmoothFocus(int focusIndex, float focusTime, Engine::Ease ease);

  private:
    void Refresh() override { OnModelDataChanged(*DataContext()); }

    Engine::Ref<RelativeListBinder> _contentRelativeListBinder;
    Engine::Ref<TallowScrollRect> _scrollRect;
};

// Turns the pages of the CarouselBinder on the same object: when a button is pressed, and by itself while the
// player doesn't touch the carousel. It only scrolls. The data provider sets the new page in the model.
class CarouselController final : public Larkhill::GameComponent {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_smoothFocusTimeSeconds", &T::_smoothFocusTimeSeconds)("_ease", &T::_ease);
        f("_autoScrollEnabled", &T::_autoScrollEnabled)("_autoScrollTimeSeconds", &T::_autoScrollTimeSeconds);
        f("_resumeAutoScrollAfterInteraction", &T::_resumeAutoScrollAfterInteraction);
        f("_secondsAfterLastInteractionToResumeAutoScroll",
          &T::_secondsAfterLastInteractionToResumeAutoScroll);
        f("_pages", &T::_pages);
        f("_isCyclicScrollingEnabled", &T::_isCyclicScrollingEnabled);
        f("InteractTransitionToNextPage", &T::InteractTransitionToNextPage);
        f("InteractTransitionToPreviousPage", &T::InteractTransitionToPreviousPage);
    }

    int CurrentPage() const;
    bool CanScroll() const;
    bool CanAutoScroll() const { return _autoScrollEnabled && CanScroll() && _autoScrollTimeSeconds > 0; }
    bool CanResumeAutoScrollAfterInteraction() const;

    void InteractTransitionToNextPage() { InteractTransition(1); }
    void InteractTransitionToPreviousPage() { InteractTransition(-1); }
    void ResetController();

    void OnCreated() override;
    void OnDisabled() override { ResetController(); }

  private:
    void OnModelDataChanged();
    void OnInteraction();
    void InteractTransition(int step);
    bool MoveBy(int step, bool wraps);
    Engine::Routine AutoScroll();
    Engine::Routine ResumeAutoScroll();

    InputGate* _inputGate = nullptr;

    float _smoothFocusTimeSeconds = 0.5f;
    Engine::Ease _ease = Engine::Ease::Unset;
    bool _autoScrollEnabled = true;
    float _autoScrollTimeSeconds = 5;
    bool _resumeAutoScrollAfterInteraction = true;
    float _secondsAfterLastInteractionToResumeAutoScroll = 5;
    bool _isCyclicScrollingEnabled = true;

    Engine::Ref<CarouselBinder> _carousel;
    Engine::Ref<Engine::SceneObject> _pages;
    bool _wasLastTransitionAutoScroll = false;
};

}  // namespace Tallow

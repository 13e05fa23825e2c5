#pragma once

// Components for scroll rects that have a ScrollFocusNotifier. They act when the player lets go of the scroll
// rect.

#include "client/ui/scrolling/ScrollFocusNotifier.h"

namespace Tallow {

// When a drag ends, scrolls to the child in focus, which is the one nearest to the middle. But if the drag
// was fast and hasn't changed the focus, scrolls to the next child.
class ScrollSnapWidget final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_ease", &T::_ease)("_useThresholdVelocity", &T::_useThresholdVelocity);
        f("_thresholdVelocityForFocusChange", &T::_thresholdVelocityForFocusChange);
        f("_maxSnapTimeForOnFocusChange", &T::_maxSnapTimeForOnFocusChange);
        f("_snapTimeOnFocusUnchanged", &T::_snapTimeOnFocusUnchanged);
        auto changed = f.Within(&T::_onFocusChanged);
        changed("_snapOnFocusChange", &Rule::snaps)("_delaySnapOnFocusChange", &Rule::isDelayed);
        changed("_snapDelayForFocusChange", &Rule::delay);
        auto unchanged = f.Within(&T::_onFocusUnchanged);
        unchanged("_snapOnFocusUnchanged", &Rule::snaps)("_delaySnapOnFocusUnchanged", &Rule::isDelayed);
        unchanged("_snapDelayForFocusUnchanged", &Rule::delay);
    }

    // Scrolls to the target in `snapTime` seconds. If `snapTime` is 0, the scroll rect keeps about its
    // present speed, but arrives after _maxSnapTimeForOnFocusChange at the latest.
    void TrySnapToTarget(const Engine::SceneObject* target, float snapTime);

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    struct Rule {
        bool snaps = false, isDelayed = false;
        float delay = 0;
    };

    void OnBeginDrag();
    void OnEndDrag();
    void SnapSoon();
    Engine::Routine SnapToFocusAfter(float delay, float snapTime);
    Engine::Routine SnapWhenFocusIsKnown();
    float Speed() const;

    Engine::Ease _ease = Engine::Ease::Unset;
    bool _useThresholdVelocity = false;
    float _thresholdVelocityForFocusChange = 0;
    float _maxSnapTimeForOnFocusChange = 0, _snapTimeOnFocusUnchanged = 0;
    Rule _onFocusChanged, _onFocusUnchanged;

    Engine::Ref<ScrollFocusNotifier> _focusNotifier;
    Engine::Ref<TallowScrollRect> _scrollRect;
    Engine::Ref<Engine::SceneObject> _focusOnDragStart;
    Engine::RoutineHandle _delayedSnap;
    bool _isDragging = false;
};

// Sends an action for the child in focus after a drag that was far and fast enough.
class SwipableUI final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_focusNotifier", &T::_focusNotifier)("_content", &T::_content);
        f("_swipeVelocityThreshold", &T::_swipeVelocityThreshold);
        f("_useSwipeVelocityThreshold", &T::_useSwipeVelocityThreshold);
        f("_swipeDistanceThreshold", &T::_swipeDistanceThreshold);
        f("_useSwipeDistanceThreshold", &T::_useSwipeDistanceThreshold);
        f("_onSwipeAction", &T::_onSwipeAction)("_fireDataAction", &T::_fireDataAction);
    }

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void OnBeginDrag();
    void OnEndDrag();

    Engine::Ref<ScrollFocusNotifier> _focusNotifier;
    Engine::Ref<Engine::SceneObject> _content;
    float _swipeVelocityThreshold = 0, _swipeDistanceThreshold = 0;
    bool _useSwipeVelocityThreshold = false, _useSwipeDistanceThreshold = false;
    std::string _onSwipeAction;
    bool _fireDataAction = false;

    Engine::Ref<TallowScrollRect> _scrollRect;
    bool _isDragging = false;
    double _startDragTime = 0;
    Engine::Vector2 _startingPosition;
};

}  // namespace Tallow

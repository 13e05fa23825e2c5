#pragma once

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/anim/Tween.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

enum class SheetLocation { Top, Bottom, Left, Right };

// Slides a sheet in from the edge at which it is anchored, and out again. If `_shouldShowOnEnable` is true,
// the sheet slides in whenever this component is enabled. If `_shouldAutoHide` is true, it slides out by
// itself, `_timeToAutoHide` seconds after the call of Show.
class TallowSheet final : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_location", &T::_location)("_sheet", &T::_sheet)("_canvasGroup", &T::_canvasGroup);
        f("_showTime", &T::_showTime)("_hideTime", &T::_hideTime);
        f("_showEaseType", &T::_showEaseType)("_hideEaseType", &T::_hideEaseType);
        f("_overshoot", &T::_overshoot)("_period", &T::_period)("_shouldShowOnEnable",
                                                                &T::_shouldShowOnEnable);
        f("_shouldAutoHide", &T::_shouldAutoHide)("_timeToAutoHide", &T::_timeToAutoHide);
        f("_shouldFireActionOnHideComplete", &T::_shouldFireActionOnHideComplete);
        f("_shouldDisableOnHideComplete", &T::_shouldDisableOnHideComplete);
    }

    // True from the moment when the sheet has slid in until it has slid out again.
    bool SheetShowing() const { return _isShowing; }
    bool IsAnimating() const { return _slide.IsAlive(); }

    // If the sheet is still sliding, Show and Hide stop that slide, and its callback is never called. If the
    // sheet is shown already, Show only calls `onComplete`.
    void Show(Larkhill::Callback<> onComplete = {});
    void Hide(Larkhill::Callback<> onHideComplete = {});
    void ResetSheet();

    void OnCreated() override { ResetSheet(); }
    void OnEnabled() override;
    void OnDisabled() override { ResetSheet(); }

  private:
    Engine::Vector2 Outwards() const;
    Engine::Tween SlideTo(float shareHidden, float seconds);
    Engine::Vector2 PositionAt(float shareHidden) const;
    void OnHidden();
    Engine::Routine AutoHide();

    SheetLocation _location = SheetLocation::Top;
    Engine::Ref<Engine::SceneObject> _sheet;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    float _showTime = 0.25f, _hideTime = 0.125f;
    Engine::Ease _showEaseType = Engine::Ease::Unset, _hideEaseType = Engine::Ease::Unset;
    float _overshoot = 0, _period = 0;
    bool _shouldShowOnEnable = false;
    bool _shouldAutoHide = true;
    float _timeToAutoHide = 3;                     // in seconds after the call of Show
    bool _shouldFireActionOnHideComplete = false;  // true: sends the action of the sheet's ActionSource
    bool _shouldDisableOnHideComplete = true;

    bool _isShowing = false;
    Engine::Tween _slide;
    Larkhill::Callback<> _onSlideComplete;
};

}  // namespace Tallow

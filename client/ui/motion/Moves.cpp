// Animations that move an object.

#include "client/ui/motion/TweenAnimation.h"
#include "client/ui/placement/TallowSheet.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Tallow {

// Waits, and then moves its object by _translation. If it is skipped, the object stays where it is.
class Translate final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_translation", &T::_translation)("_startTime", &T::_startTime)("_translationTime",
                                                                          &T::_translationTime);
        f("_setCustom2dStartPosition", &T::_setCustom2dStartPosition)("_customStartPosition2d",
                                                                      &T::_customStartPosition2d);
    }

  private:
    void OnPlay() override {
        _startPosition = Object().LocalPosition();
        if (Object().HasRect()) _startPosition = {Object().AnchoredPosition(), _startPosition.z};
        if (_setCustom2dStartPosition) _startPosition = {_customStartPosition2d, 0};
        _translationTimer = 0;
        Place(_startPosition);
    }

    void UpdateAnimation(float deltaTime) override {
        if (ElapsedTime() <= _startTime) return;
        _translationTimer += deltaTime;
        Place(_startPosition + _translation * ShareOf(_translationTimer, _translationTime));
        if (_translationTimer <= _translationTime) return;
        Stop();
        FireOnCompleteCallback();
    }

    void OnSkip() override { Stop(); }

    void Place(Engine::Vector3 position) {
        Object().SetLocalPosition(position);
        if (Object().HasRect()) Object().SetAnchoredPosition(position.XY());
    }

    Engine::Vector3 _translation, _startPosition;
    float _startTime = 1, _translationTime = 1, _translationTimer = 0;
    bool _setCustom2dStartPosition = false;
    Engine::Vector2 _customStartPosition2d;
};
AUTHORED(Translate);

// Shows an object that rises from its parent's pivot and fades away.
class Snackbar final : public TweenAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        TweenAnimation::Fields(f);
        f("_snackbar", &T::_snackbar)("_canvasGroup", &T::_canvasGroup)("_translateY", &T::_translateY);
        f("_duration", &T::_duration)("_delayBeforeFading", &T::_delayBeforeFading);
        f("_translateEaseType", &T::_translateEaseType)("_fadeEaseType", &T::_fadeEaseType);
    }

  private:
    void OnPlay() override {
        if (!_snackbar || !_canvasGroup) return;
        _snackbar->SetLocalPosition({});
        _canvasGroup->Alpha = 1;
        _snackbar->SetActive(true);
        _tween = Engine::Sequence(*this)
                     .Insert(0, Engine::Tweens::LocalMoveY(*_snackbar, _translateY, _duration)
                                    .SetEase(_translateEaseType))
                     .Insert(_delayBeforeFading,
                             Engine::Tweens::Fade(*_canvasGroup, 0, _duration).SetEase(_fadeEaseType))
                     .OnComplete([this] { StopAndComplete(); });
    }
    void OnSkip() override { Stop(); }
    void OnStop() override {
        _tween.Complete(false);
        if (_snackbar) _snackbar->SetActive(false);
    }

    Engine::Ref<Engine::SceneObject> _snackbar;
    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    float _translateY = 0, _duration = 0, _delayBeforeFading = 0;
    Engine::Ease _translateEaseType = Engine::Ease::Unset, _fadeEaseType = Engine::Ease::Unset;
};
AUTHORED(Snackbar);

enum class SlideType { SlideIn, SlideOut };

// Slides its object in from a position just outside of the screen, or out to that position. Stop returns the
// object to its original position.
class SlideInOutAnimation final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_slideType", &T::_slideType)("_location", &T::_location)("_slideTime", &T::_slideTime);
        f("_showEaseType", &T::_showEaseType)("_overshoot", &T::_overshoot)("_period", &T::_period);
    }

    void OnDestroyed() override { _existingTween.Kill(); }

  private:
    void OnPlay() override {
        // Changes the anchored position, which stays right if the window changes its size meanwhile.
        _initialAnchoredPosition = Object().AnchoredPosition();
        Object().SetPosition(Object().Position() + Engine::Vector3{WayOffScreen(), 0});
        Engine::Vector2 from = Object().AnchoredPosition(), to = _initialAnchoredPosition;
        if (_slideType == SlideType::SlideOut) std::swap(from, to);
        const auto place = [this](Engine::Vector2 position) { Object().SetAnchoredPosition(position); };
        place(from);
        _existingTween = Engine::Tweens::FromTo(Object(), from, to, _slideTime, place)
                             .SetEase(_showEaseType, _overshoot, _period)
                             .SetDelay(0.02f)
                             .OnComplete([this] { FireOnCompleteCallback(); });
    }
    void OnSkip() override { _existingTween.Complete(false); }
    void OnStop() override {
        _existingTween.Kill();
        Object().SetAnchoredPosition(_initialAnchoredPosition);
    }

    Engine::Vector2 WayOffScreen() const {
        const Engine::Rect rect = Engine::Canvas::ScreenRectOf(Object());
        switch (_location) {
            case SheetLocation::Top:
                return {0, Engine::Screen::Height() - rect.y};
            case SheetLocation::Bottom:
                return {0, -rect.Max().y};
            case SheetLocation::Left:
                return {-rect.Max().x, 0};
            case SheetLocation::Right:
                return {Engine::Screen::Width() - rect.x, 0};
        }
        return {};
    }

    SlideType _slideType = SlideType::SlideIn;
    SheetLocation _location = SheetLocation::Top;
    float _slideTime = 0.25f, _overshoot = Engine::kDefaultOvershoot, _period = 0;
    Engine::Ease _showEaseType = Engine::Ease::Unset;
    Engine::Vector2 _initialAnchoredPosition;
    Engine::Tween _existingTween;
};
AUTHORED(SlideInOutAnimation);

}  // namespace Tallow

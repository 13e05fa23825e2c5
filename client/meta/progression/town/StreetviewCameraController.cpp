#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/GameComponent.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"

namespace Tallow {

// Moves the camera of the street. While the opening clip plays, drags are ignored. After that, a drag moves
// the camera a little, and the camera returns by itself when the drag has ended.
class StreetviewCameraController final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _gameEvents);
    using Self = StreetviewCameraController;

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_orbit", &T::_orbit)("_orbitTarget", &T::_orbitTarget)("_cameraAnimator", &T::_cameraAnimator);
        f("_maxPanDistance", &T::_maxPanDistance)("_minPanDistance", &T::_minPanDistance);
        f("_invertX", &T::_invertX)("_invertY", &T::_invertY);
        f("_dragSpeedX", &T::_dragSpeedX)("_dragSpeedY", &T::_dragSpeedY);
        f("_dragEaseTime", &T::_dragEaseTime)("_dragEase", &T::_dragEase);
        f("_delayBeforeRecentering", &T::_delayBeforeRecentering);
        f("_recenteringTime", &T::_recenteringTime)("_recenteringEase", &T::_recenteringEase);
    }

    void OnEnabled() override {
        FaceTarget();
        Subscribe<&Self::OnDragDelta>(_gameEvents, GameEvents::Meta::OnStreetviewDragDelta, this);
        Subscribe<&Self::OnDragEnd>(_gameEvents, GameEvents::Meta::OnStreetviewDragEnd, this);
        Subscribe<&Self::OnDragBegin>(_gameEvents, GameEvents::Meta::OnStreetviewDragBegin, this);
        const Engine::ClipState* opening = _cameraAnimator ? _cameraAnimator->DefaultState() : nullptr;
        _openingLeft = opening ? opening->Length() : 0;
    }

    void OnDisabled() override {
        _move.Kill();
        Object().SetLocalPosition({});
        _gameEvents->Unsubscribe(this);
    }

    void OnFrame(float dt) override {
        if (IsOpening())
            _openingLeft -= dt;
        else
            FaceTarget();
    }

  private:
    bool IsOpening() const { return _openingLeft >= 0; }

    void FaceTarget() {
        if (_orbit && _orbitTarget)
            Object().SetRotation(
                Engine::Quaternion::LookRotation(_orbitTarget->Position() - Object().Position()));
    }

    void OnDragBegin(const Engine::Vector3&) { _move.Kill(); }

    void OnDragDelta(const Engine::Vector3& delta) {
        if (IsOpening()) return;
        Engine::Vector3 to = Object().LocalPosition();
        to.x += (_invertX ? -delta.x : delta.x) / (Engine::Screen::Width() / _dragSpeedX);
        to.y += (_invertY ? -delta.y : delta.y) / (Engine::Screen::Height() / _dragSpeedY);
        for (auto axis : {&Engine::Vector3::x, &Engine::Vector3::y, &Engine::Vector3::z})
            to.*axis = std::clamp(to.*axis, _minPanDistance.*axis, _maxPanDistance.*axis);
        _move.Kill();
        _move = Engine::Tweens::LocalMove(Object(), to, _dragEaseTime).SetEase(_dragEase);
    }

    void OnDragEnd(const Engine::Vector3&) {
        _move.Kill();
        _move = Engine::Tweens::LocalMove(Object(), {}, _recenteringTime)
                    .SetEase(_recenteringEase)
                    .SetDelay(_delayBeforeRecentering);
    }

    GameEventManager* _gameEvents = nullptr;

    bool _orbit = true;
    Engine::Ref<Engine::SceneObject> _orbitTarget;
    Engine::Ref<Engine::ClipPlayer> _cameraAnimator;
    Engine::Vector3 _maxPanDistance{5, 5, 15}, _minPanDistance{-5, -5, -10};
    bool _invertX = false, _invertY = false;
    float _dragSpeedX = 15, _dragSpeedY = 25;
    float _dragEaseTime = 0.1f, _delayBeforeRecentering = 1, _recenteringTime = 1;
    Engine::Ease _dragEase = Engine::Ease::Unset, _recenteringEase = Engine::Ease::Unset;

    float _openingLeft = 0;
    Engine::Tween _move;
};
AUTHORED(StreetviewCameraController);

}  // namespace Tallow

#include <algorithm>

#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/progression/town/RoamlyMapCameraFocuser.h"
#include "client/meta/units/models/ZombieModel.h"
#include "client/ui/binding/SmartBinder.h"
#include "engine/anim/Tweens.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"

namespace Tallow {

// Moves the town's camera, which is the main camera while this component is enabled. The town follows drags,
// and the camera springs back if it has gone beyond the town's ends.
class RoamlyMapCameraController final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _gameEvents, _focuser, _cameraManager);
    using Self = RoamlyMapCameraController;

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("dragMultiplier", &T::_dragMultiplier)("easeDuration", &T::_easeDuration);
        f("leftClamp", &T::_leftClamp)("rightClamp", &T::_rightClamp);
    }

    void OnEnabled() override {
        _cameraManager->SetMainCamera(Object().Get<Engine::Camera>());
        Subscribe<&Self::OnDragDelta>(_gameEvents, GameEvents::Meta::OnMapDragDelta, this);
        Subscribe<&Self::ResetSequence>(_focuser->OnStartFocusingCamera, this);
        Subscribe<&Self::ResetSequence>(_focuser->OnStopFocusingCamera, this);
    }

    void OnDisabled() override {
        _cameraManager->ClearMainCamera(Object().Get<Engine::Camera>());
        _gameEvents->Unsubscribe(this);
        Unsubscribe<&Self::ResetSequence>(_focuser->OnStartFocusingCamera, this);
        Unsubscribe<&Self::ResetSequence>(_focuser->OnStopFocusingCamera, this);
    }

  private:
    void ResetSequence() { _scroll.Kill(); }

    void OnDragDelta(const Engine::Vector3& delta) {
        ResetSequence();
        if (_focuser->IsFocusing()) return;
        // About how far a drag can move the camera beyond the ends of the town. Farther out, the player would
        // see where the lawn ends.
        constexpr float kMostBeyond = 15;
        const float newX =
            std::clamp(Object().Position().x - delta.x / (Engine::Screen::Width() / _dragMultiplier),
                       _leftClamp - kMostBeyond, _rightClamp + kMostBeyond);
        const float clampTo = std::clamp(newX, _leftClamp, _rightClamp);
        _scroll = Engine::Sequence(this);
        if (clampTo == newX) return ScrollTo(newX, Engine::Ease::OutExpo);
        ScrollTo(newX + (clampTo < 0 ? -1 : 1), Engine::Ease::OutExpo);
        ScrollTo(clampTo, Engine::Ease::OutBack);
    }

    void ScrollTo(float x, Engine::Ease ease) {
        _scroll.Append(Engine::Tweens::MoveX(Object(), x, _easeDuration).SetEase(ease));
    }

    GameEventManager* _gameEvents = nullptr;
    RoamlyMapCameraFocuser* _focuser = nullptr;
    CameraManager* _cameraManager = nullptr;

    // A single drag event over the whole screen would move the camera by this many world units.
    float _dragMultiplier = 10;
    float _leftClamp = 0, _rightClamp = 0;
    float _easeDuration = 1;
    Engine::Sequence _scroll;
};
AUTHORED(RoamlyMapCameraController);

// Binds the ShowcaseModel to the camera, which does nothing with it yet.
class RoamlyMapCameraBinder final : public UIBinderBase<ShowcaseModel> {};
AUTHORED(RoamlyMapCameraBinder);

}  // namespace Tallow

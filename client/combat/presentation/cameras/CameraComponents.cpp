// Components for the cameras of screens and scenes. Only templates create them, so they have no header.

#include <cmath>

#include "client/combat/presentation/Names.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Projection.h"
#include "engine/math/Scalar.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"

namespace Tallow {

// Moves a camera along one track. The camera looks at a point that moves along a second track at the same
// time.
class CameraTrackFollower final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_cameraTrackBegin", &T::_cameraTrackBegin)("_cameraTrackEnd", &T::_cameraTrackEnd);
        f("_targetTrackBegin", &T::_targetTrackBegin)("_targetTrackEnd", &T::_targetTrackEnd);
        f("_initialPosition", &T::_initialPosition)("_camera", &T::_camera);
    }

    void OnStart() override { SetTrackPosition(_initialPosition); }

    void SetTrackPosition(float position) {
        if (!_camera) _camera = Engine::Camera::Main();
        if (!_camera || !_cameraTrackBegin || !_cameraTrackEnd || !_targetTrackBegin || !_targetTrackEnd)
            return;
        const Vector3 eye = Lerp(_cameraTrackBegin->Position(), _cameraTrackEnd->Position(), position);
        const Vector3 target = Lerp(_targetTrackBegin->Position(), _targetTrackEnd->Position(), position);
        _camera->Object().SetPosition(eye);
        _camera->Object().SetRotation(Engine::Quaternion::LookRotation(target - eye));
    }

  private:
    Ref<SceneObject> _cameraTrackBegin, _cameraTrackEnd, _targetTrackBegin, _targetTrackEnd;
    float _initialPosition = 0;
    Ref<Engine::Camera> _camera;
};
AUTHORED(CameraTrackFollower);

// Passes the model's value to the CameraTrackFollower on the same object, as its position on the track.
class CameraTrackBinder final : public UIBinderBase<FloatModel> {
    void Refresh() override {
        if (const float position = DataContext()->AsFloat(); !std::isnan(position))
            Object().Get<CameraTrackFollower>()->SetTrackPosition(position);
    }
};
AUTHORED(CameraTrackBinder);

// Moves the camera along its track to the object that has this binder, when the binder's first key becomes
// true. Writes the camera's position on the track, from 0 to 1, to the second key.
class CameraFocusBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_targetTrackBegin", &T::_targetTrackBegin)("_targetTrackEnd", &T::_targetTrackEnd)("_lerpTime",
                                                                                              &T::_lerpTime);
    }

  private:
    void Refresh() override {
        if (!DataContext(0)->AsBool()) return;
        DataContext(0)->Set(false);
        const float begin = _targetTrackBegin->LocalPosition().x;
        const float length = _targetTrackEnd->LocalPosition().x - begin;
        const float target =
            length == 0 ? 0 : std::clamp((Object().LocalPosition().x - begin) / length, 0.0f, 1.0f);
        _cameraFocusLerp.Stop();
        _cameraFocusLerp = StartRoutine(LerpFocus(target));
    }

    Engine::Routine LerpFocus(float target) {
        const float start = DataContext(1)->AsFloat();
        for (float time = 0; time < _lerpTime && IsBound();) {
            time += Engine::Time::Delta();
            DataContext(1)->Set(Engine::SmoothStep(start, target, time / _lerpTime));
            co_await Engine::NextFrame();
        }
        if (IsBound()) DataContext(1)->Set(target);
    }

    static inline Engine::RoutineHandle _cameraFocusLerp;  // shared, since there is only one camera
    Ref<SceneObject> _targetTrackBegin, _targetTrackEnd;
    float _lerpTime = 0;
};
AUTHORED(CameraFocusBinder);

// When S is pressed, saves what the main camera sees.
class CameraCapture final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Width", &T::_width)("Height", &T::_height);
    }

    void OnLateFrame() override {
        Engine::Camera* camera = Engine::Camera::Main();
        if (!camera || !Engine::Input::WentDown(Engine::Key::S)) return;
        // Without a framebuffer there may be no graphics to draw with.
        if (Engine::Screen::Framebuffer() == Engine::Screen::kNoFramebuffer) return;
        const auto picture = std::make_shared<Engine::RenderTexture>(_width, _height);
        auto usualTexture = std::exchange(camera->Texture, picture);
        camera->Draw();
        camera->Texture = std::move(usualTexture);
        picture->Target().Read().SavePng("screenshot.png");
        TallowLog::Log(LogLevel::Info, LogCategory::System, "Took screenshot to: screenshot.png");
    }

  private:
    int32_t _width = 1920, _height = 1080;
};
AUTHORED(CameraCapture);

// Makes the camera on its object draw everything, even what is outside of its view.
class DisableFrustumCulling final : public Engine::Component {
  public:
    void OnEnabled() override {
        constexpr float kFar = 99999;
        Object().Get<Engine::Camera>()->Culling =
            Engine::Projection::Orthographic(-kFar, kFar, -kFar, kFar, -kFar, kFar);
    }
    void OnDisabled() override {
        if (auto* camera = Object().Get<Engine::Camera>()) camera->Culling.reset();
    }
};
AUTHORED(DisableFrustumCulling);

}  // namespace Tallow

// Components that move a part of a model without a clip. Only templates create them, so they have no
// header.

#include <numbers>
#include <optional>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/Names.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/render/Camera.h"

namespace Tallow {

// Turns a wheel by the distance that it has moved along the lane.
class PuppetRotator final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_rotationTransform", &T::_rotationTransform)("radius", &T::_radius);
    }

    void OnEnabled() override { _previousX.reset(); }

    void OnFrame(float) override {
        const float x = _rotationTransform->Position().x;
        const float distance = x - _previousX.value_or(x);
        _previousX = x;
        if (distance == 0) return;
        const float degrees = distance / (2 * std::numbers::pi_v<float> * _radius) * 360;
        const auto turn =
            Engine::Quaternion::AngleAxis(Object().LocalScale().x < 0 ? -degrees : degrees, {0, 0, 1});
        _rotationTransform->SetLocalRotation((_rotationTransform->LocalRotation() * turn).Normalized());
    }

  private:
    Ref<SceneObject> _rotationTransform;
    float _radius = 1;  // the wheel's radius; if it is negative, the wheel turns the other way
    std::optional<float> _previousX;
};
AUTHORED(PuppetRotator);

// Lowers its object until the object rests on the board.
class MoveToBoardFloorComponent final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_offsetFromFloor", &T::_offsetFromFloor)("_velocity", &T::_velocity);
    }

    void OnFrame(float dt) override {
        Vector3 position = Object().Position();
        position.y = std::max(position.y + _velocity * dt,
                              BoardPositionUtils::BoardBottomLeftWorldPosition.y + _offsetFromFloor);
        Object().SetPosition(position);
    }

  private:
    float _offsetFromFloor = 0, _velocity = -2;
};
AUTHORED(MoveToBoardFloorComponent);

// Gives its object the same rotation as the camera in each frame.
class Billboard final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_camera", &T::_camera);
    }

    void OnLateFrame() override {
        if (!_camera) _camera = Engine::Camera::Main();
        if (_camera && Object().Rotation() != _camera->Object().Rotation())
            Object().SetRotation(_camera->Object().Rotation());
    }

  private:
    Ref<Engine::Camera> _camera;
};
AUTHORED(Billboard);

}  // namespace Tallow

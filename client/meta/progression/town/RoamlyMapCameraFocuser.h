#pragma once

#include <string_view>

#include "client/foundation/events/Event.h"
#include "engine/anim/Tween.h"
#include "engine/math/Vector3.h"

namespace Engine {
class SceneObject;
}

namespace Tallow {

class CameraManager;
class ITutorialTargetingSystem;

// Moves the main camera sideways, to a position or to a target in the town. A target is an object whose
// tutorial id is "ROAMLY_MAP_TARGET_" followed by the target's alias. If there is no such object, the camera
// doesn't move.
class RoamlyMapCameraFocuser final : public Larkhill::Object {
    INJECTABLE();

  public:
    static constexpr float DefaultCameraFocusDuration = 1;

    Larkhill::Event<> OnStartFocusingCamera, OnStopFocusingCamera;

    ~RoamlyMapCameraFocuser() override { _focus.Kill(); }

    bool IsFocusing() const { return _focus.IsAlive(); }
    void FocusCameraToPosition(Engine::Vector3 position, float duration);  // 0 or less: the default duration
    void FocusCameraToTutorialTarget(std::string_view targetId, float duration);
    void SetCameraPositionToTutorialTarget(std::string_view targetId);
    Engine::SceneObject* GetTargetTransform(std::string_view alias) const;

  private:
    CameraManager* _cameraManager = nullptr;
    ITutorialTargetingSystem* _targets = nullptr;
    Engine::Tween _focus;
};

}  // namespace Tallow

#include "client/meta/progression/town/RoamlyMapCameraFocuser.h"

#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/foundation/text/Unicode.h"
#include "client/ui/interaction/ITutorialTargetingSystem.h"
#include "engine/anim/Tweens.h"
#include "engine/render/Camera.h"

namespace Tallow {

INJECT_FIELDS(RoamlyMapCameraFocuser, Larkhill::Object, _cameraManager, _targets)

void RoamlyMapCameraFocuser::FocusCameraToPosition(Engine::Vector3 position, float duration) {
    _focus.Kill();
    _focus = Engine::Tweens::MoveX(_cameraManager->MainCamera()->Object(), position.x,
                                   duration > 0 ? duration : DefaultCameraFocusDuration)
                 .SetEase(Engine::Ease::OutBack)
                 .OnStart([this] { OnStartFocusingCamera(); })
                 .OnComplete([this] {
                     _focus = {};
                     OnStopFocusingCamera();
                 });
}

void RoamlyMapCameraFocuser::FocusCameraToTutorialTarget(std::string_view targetId, float duration) {
    if (const Engine::SceneObject* target = GetTargetTransform(targetId))
        FocusCameraToPosition(target->Position(), duration);
}

void RoamlyMapCameraFocuser::SetCameraPositionToTutorialTarget(std::string_view targetId) {
    const Engine::SceneObject* target = GetTargetTransform(targetId);
    if (!target) return;
    _focus.Kill();
    OnStopFocusingCamera();
    Engine::SceneObject& camera = _cameraManager->MainCamera()->Object();
    camera.SetPosition({target->Position().x, camera.Position().y, camera.Position().z});
}

Engine::SceneObject* RoamlyMapCameraFocuser::GetTargetTransform(std::string_view alias) const {
    return _targets->GetObject("ROAMLY_MAP_TARGET_" + Vantor::Text::Unicode::ToUpper(alias));
}

}  // namespace Tallow

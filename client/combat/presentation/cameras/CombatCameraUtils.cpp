#include "client/combat/presentation/cameras/CombatCameraUtils.h"

#include <algorithm>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/cameras/CombatCameraResolutionAdjuster.h"
#include "client/combat/presentation/cameras/ScreenShake.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "sim/core/board/BoardElevationModel.h"

namespace Tallow {

Engine::Camera* CombatCameraUtils::MainCamera() const {
    return _mainCamera ? _mainCamera.Get() : Engine::Camera::Main();
}

ScreenShakeController* CombatCameraUtils::ScreenShakeController() const {
    const Engine::Camera* camera = MainCamera();
    return camera ? camera->Object().Get<Tallow::ScreenShakeController>() : nullptr;
}

Vector3 CombatCameraUtils::RayCast(Vector3 screenPosition, const Engine::Plane& plane) const {
    const Engine::Camera* camera = MainCamera();
    if (!camera) return {};
    const Engine::Ray ray = camera->ScreenToRay(screenPosition.XY());
    return ray.At(plane.Distance(ray));
}

void CombatCameraUtils::SetElevation(const TallowSimCoreLib::Game::BoardElevationModel* inclineMap) {
    _inclineMap = inclineMap;
    auto* adjuster = _mainCamera ? _mainCamera->Object().Get<CombatCameraResolutionAdjuster>() : nullptr;
    if (!adjuster) return;
    adjuster->HighestFloor = 0;
    for (int32_t column = 0; column < Sim::BoardUtil::NumCols; ++column)
        adjuster->HighestFloor = std::max(
            adjuster->HighestFloor, GetFloorHeight(BoardPositionUtils::GridCellToWorldPosition({0, column})));
}

float CombatCameraUtils::GetFloorHeight(Vector3 worldPosition) const {
    if (!_inclineMap) return 0;
    const int32_t x = BoardPositionUtils::WorldToSimPosition(worldPosition).X;
    return BoardPositionUtils::SimToWorldUnitsY *
           static_cast<float>(_inclineMap->GetFloorHeightAtPosition(x));
}

Vector3 CombatCameraUtils::ScreenToWorldPosition(Vector3 screenPosition) const {
    constexpr Vector3 kUp{0, 1, 0};
    const Vector3 onGround = RayCast(screenPosition, {kUp, {}});
    const float height = GetFloorHeight(onGround);
    return height == 0 ? onGround : RayCast(screenPosition, {kUp, kUp * height});
}

Vector3 CombatCameraUtils::WorldToScreenPosition(Vector3 worldPosition) const {
    const Engine::Camera* camera = MainCamera();
    return camera ? camera->WorldToScreen(worldPosition) : Vector3();
}

void CombatCameraUtils::RayCastForUiElements(Vector3 worldPosition,
                                             std::vector<SceneObject*>& elementsHit) const {
    std::vector<Engine::Graphic*> touched;
    Engine::Canvas::FindTouched(WorldToScreenPosition(worldPosition).XY(), touched);
    for (const Engine::Graphic* graphic : touched)
        elementsHit.push_back(&graphic->Object());
}

}  // namespace Tallow

#pragma once

#include <vector>

#include "client/combat/presentation/Names.h"
#include "engine/math/Ray.h"
#include "engine/render/Camera.h"

namespace TallowSimCoreLib::Game {
class BoardElevationModel;
}

namespace Tallow {

class ScreenShakeController;

// Converts between the screen and the board. Points of the screen are pixels from its lower left.
class CombatCameraUtils {
  public:
    explicit CombatCameraUtils(Engine::Camera* camera) : _mainCamera(camera) {}

    Engine::Camera* MainCamera() const;  // the engine's main camera if the battle's is destroyed
    Tallow::ScreenShakeController* ScreenShakeController() const;
    void SetElevation(const TallowSimCoreLib::Game::BoardElevationModel* inclineMap);

    float GetFloorHeight(Vector3 worldPosition) const;

    // These return 0, 0, 0 without a camera.
    Vector3 ScreenToWorldPosition(Vector3 screenPosition) const;  // on the floor, also of a raised column
    Vector3 WorldToScreenPosition(Vector3 worldPosition) const;
    Vector3 RayCast(Vector3 screenPosition, const Engine::Plane& plane) const;

    // Appends the UI elements that a touch at this position would hit, front first.
    void RayCastForUiElements(Vector3 worldPosition, std::vector<SceneObject*>& elementsHit) const;

  private:
    Ref<Engine::Camera> _mainCamera;
    const TallowSimCoreLib::Game::BoardElevationModel* _inclineMap = nullptr;
};

}  // namespace Tallow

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

// Converts between the screen and the board. Screen positions are in pixels from the lower left corner.
class CombatCameraUtils {
  public:
    explicit CombatCameraUtils(Engine::Camera* camera) : _mainCamera(camera) {}

    Engine::Camera* MainCamera() const;  // returns the engine's main camera if the battle's is destroyed
    Tallow::ScreenShakeController* ScreenShakeController() const;
    void SetElevation(const TallowSimCoreLib::Game::BoardElevationModel* inclineMap);

    float GetFloorHeight(Vector3 worldPosition) const;

    // These return 0, 0, 0 without a camera.
    Vector3 ScreenToWorldPosition(Vector3 screenPosition) const;  // returns a position on the floor or a hill
    Vector3 WorldToScreenPosition(Vector3 worldPosition) const;
    Vector3 RayCast(Vector3 screenPosition, const Engine::Plane& plane) const;

    // Appends the UI elements that a touch at this position would hit, front first.
    void RayCastForUiElements(Vector3 worldPosition, std::vector<SceneObject*>& elementsHit) const;

  private:
    Ref<Engine::Camera> _mainCamera;
    const TallowSimCoreLib::Game::BoardElevationModel* _inclineMap = nullptr;
};

}  // namespace Tallow

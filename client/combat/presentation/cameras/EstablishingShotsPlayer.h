#pragma once

#include <functional>

#include "client/combat/board/EstablishingShotsConfig.h"
#include "client/combat/presentation/cameras/CombatCameraResolutionAdjuster.h"
#include "client/foundation/events/Callback.h"

namespace Tallow {

// Moves the camera's rig, which is the parent of the camera, through a list of shots.
class EstablishingShotsPlayer final : public Larkhill::Object {
  public:
    // setHinged: tilts the flat scenery (see BoardHinge) to suit the camera. Called with true for an
    // orthographic shot, and with false for a perspective shot.
    EstablishingShotsPlayer(Engine::Camera& camera, std::shared_ptr<const EstablishingShotsConfig> config,
                            std::function<void(bool)> setHinged);
    ~EstablishingShotsPlayer() override { Stop(); }

    // adjustLastShot: if true, adds a shot that ends at the camera's position for the battle.
    void Play(bool adjustLastShot, Larkhill::Callback<> onComplete);
    void SkipShot();
    void Stop() { _coroutine.Stop(); }  // does not call onComplete
    // Moves the camera to its position for the battle, at once and whenever the window changes its shape.
    void AdjustCamera();

  private:
    using Framing = CombatCameraResolutionAdjuster::Framing;

    size_t ShotCount() const { return _config ? _config->Shots.size() : 0; }
    Engine::Routine PlayShots(size_t firstShot);
    void SetOrthographic(bool isOrthographic);
    void SetPropertiesAtTime(float normalizedTime, const ShotConfig& shot);
    Framing GetAdjustedProperties(float xRotation);
    ShotConfig CurrentShot();
    ShotConfig GetAdjustedLastShot();
    void Finish();

    Ref<Engine::Camera> _mainCamera;
    Ref<SceneObject> _rig;
    Ref<CombatCameraResolutionAdjuster> _resolutionAdjuster;
    std::shared_ptr<const EstablishingShotsConfig> _config;
    std::function<void(bool)> _setHinged;

    const float _originalFieldOfView, _originalOrthographicSize;
    const Vector3 _originalPosition, _originalRotation;
    size_t _shotIndex = 0;
    bool _adjustLastShot = true;
    Engine::RoutineHandle _coroutine;
    Larkhill::Callback<> _onComplete;
};

}  // namespace Tallow

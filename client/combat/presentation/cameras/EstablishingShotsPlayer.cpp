#include "client/combat/presentation/cameras/EstablishingShotsPlayer.h"

#include "client/combat/animation/AnimationCurveUtils.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Time.h"

namespace Tallow {

EstablishingShotsPlayer::EstablishingShotsPlayer(Engine::Camera& camera,
                                                 std::shared_ptr<const EstablishingShotsConfig> config,
                                                 std::function<void(bool)> setHinged)
    : _mainCamera(camera),
      _rig(camera.Object().Parent()),
      _resolutionAdjuster(camera.Object().Get<CombatCameraResolutionAdjuster>()),
      _config(std::move(config)),
      _setHinged(std::move(setHinged)),
      _originalFieldOfView(camera.FieldOfView),
      _originalOrthographicSize(camera.OrthographicSize),
      _originalPosition(_rig->LocalPosition()),
      _originalRotation(_rig->LocalRotation().EulerAngles()) {}

void EstablishingShotsPlayer::Play(bool adjustLastShot, Larkhill::Callback<> onComplete) {
    _adjustLastShot = adjustLastShot;
    _onComplete = std::move(onComplete);
    if (ShotCount() == 0) return Finish();
    _coroutine = _mainCamera->StartRoutine(PlayShots(0));
}

void EstablishingShotsPlayer::SkipShot() {
    if (!_coroutine.IsRunning()) return;
    Stop();
    if (_shotIndex + 1 >= ShotCount()) return Finish();
    _coroutine = _mainCamera->StartRoutine(PlayShots(_shotIndex + 1));
}

Engine::Routine EstablishingShotsPlayer::PlayShots(size_t firstShot) {
    for (_shotIndex = firstShot; _shotIndex < ShotCount() + (_adjustLastShot ? 1 : 0); ++_shotIndex) {
        float runningTime = 0;
        // Gets the shot again in each frame, because the player may change the window's size.
        for (ShotConfig shot = CurrentShot(); runningTime < shot.Seconds; shot = CurrentShot()) {
            SetOrthographic(shot.Orthographic);
            runningTime += Engine::Time::Delta();
            SetPropertiesAtTime(runningTime / shot.Seconds, shot);
            co_await Engine::NextFrame();
        }
    }
    _coroutine = {};
    Finish();
}

ShotConfig EstablishingShotsPlayer::CurrentShot() {
    if (_shotIndex >= ShotCount()) return GetAdjustedLastShot();
    ShotConfig shot = _config->Shots[_shotIndex];
    if (_adjustLastShot && _shotIndex + 1 == ShotCount()) {
        // The adjusted last shot comes next. End where it begins, or else the camera would jump.
        const ShotConfig next = GetAdjustedLastShot();
        shot.Zoom.EndValue = next.Zoom.StartValue;
        shot.PositionX.EndValue = next.PositionX.StartValue;
        shot.PositionZ.EndValue = next.PositionZ.StartValue;
    }
    return shot;
}

void EstablishingShotsPlayer::Finish() {
    if (_adjustLastShot)
        AdjustCamera();
    else if (ShotCount() > 0)
        SetPropertiesAtTime(1, _config->Shots.back());
    _onComplete();
}

void EstablishingShotsPlayer::AdjustCamera() {
    const Framing framing = GetAdjustedProperties(_originalRotation.x);
    _mainCamera->OrthographicSize = framing.OrthographicSize;
    _rig->SetLocalPosition(framing.Position);
    _rig->SetLocalRotation(Engine::Quaternion::Euler(_originalRotation));
    if (!_resolutionAdjuster) return;
    Unsubscribe<&EstablishingShotsPlayer::AdjustCamera>(_resolutionAdjuster->OnReapply, this);
    Subscribe<&EstablishingShotsPlayer::AdjustCamera>(_resolutionAdjuster->OnReapply, this);
}

EstablishingShotsPlayer::Framing EstablishingShotsPlayer::GetAdjustedProperties(float xRotation) {
    SetOrthographic(true);
    if (!_resolutionAdjuster) return {_originalOrthographicSize, _originalPosition};
    return _resolutionAdjuster->GetAdjustedProperties(*_mainCamera, xRotation, _originalPosition.y);
}

ShotConfig EstablishingShotsPlayer::GetAdjustedLastShot() {
    const LastShotConfig& last = _config->LastShot;
    const auto [size, position] = GetAdjustedProperties(last.RotationX.EndValue);
    return {last.Seconds,
            true,
            last.OrthographicSize.EndingAt(size),
            last.PositionX.EndingAt(position.x),
            last.PositionY.EndingAt(position.y),
            last.PositionZ.EndingAt(position.z),
            last.RotationX,
            last.RotationY,
            last.RotationZ};
}

void EstablishingShotsPlayer::SetOrthographic(bool isOrthographic) {
    _mainCamera->IsOrthographic = isOrthographic;
    _setHinged(isOrthographic);
}

void EstablishingShotsPlayer::SetPropertiesAtTime(float normalizedTime, const ShotConfig& shot) {
    // After a battle (_adjustLastShot is false), the first shot must begin where the camera stands. The
    // configuration can't name that position, because it depends on the window and the board.
    const bool fliesOn = !_adjustLastShot && _shotIndex == 0;
    auto valueOf = [=](const ShotProperty& property, float originalValue) {
        if (property.Ignore) return originalValue;
        if (property.Curve.keys.empty()) return property.EndValue;
        return AnimationCurveUtils::GetValueAtTime(
            property.Curve, normalizedTime, fliesOn ? originalValue : property.StartValue, property.EndValue);
    };
    if (shot.Orthographic)
        _mainCamera->OrthographicSize = valueOf(shot.Zoom, _originalOrthographicSize);
    else
        _mainCamera->FieldOfView = valueOf(shot.Zoom, _originalFieldOfView);
    _rig->SetLocalPosition({valueOf(shot.PositionX, _originalPosition.x),
                            valueOf(shot.PositionY, _originalPosition.y),
                            valueOf(shot.PositionZ, _originalPosition.z)});
    _rig->SetLocalRotation(Engine::Quaternion::Euler({valueOf(shot.RotationX, _originalRotation.x),
                                                      valueOf(shot.RotationY, _originalRotation.y),
                                                      valueOf(shot.RotationZ, _originalRotation.z)}));
}

}  // namespace Tallow

#include "client/combat/presentation/avatars/PickupAvatarViews.h"

#include <algorithm>

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "engine/anim/Tweens.h"
#include "engine/core/Scene.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(SunPuppetAvatarView);
AUTHORED(OnBoardBoostPuppetAvatarView);

void SunPuppetAvatarView::Initialize() {
    _sunFadeInOutAnimation->Stop();
    _rotationAnimation->Play();
    SetLayeredAboveUnits(true);
}

void SunPuppetAvatarView::FallFromSky(Vector3 finalPosition) {
    _move.Kill();
    _landing = finalPosition;
    SetLayeredAboveUnits(false);
    MoveTo(finalPosition + _fallStartPositionOffset);
    _move = Engine::Tweens::Move(Object(), finalPosition, _fallDuration);
}

void SunPuppetAvatarView::SpawnFromUnit(Vector3 place, const CombatCameraUtils& ground) {
    constexpr float kHeight = 2, kSeconds = 1.25f;
    _move.Kill();
    MoveTo(place);
    _landing = FreePlaceNear(place, ground);
    _hopStart = Engine::Time::Real();
    _move = Engine::Tweens::Jump(Object(), _landing, kHeight, 1, kSeconds).SetEase(Engine::Ease::OutBounce);
}

// Finds a position on the lawn where the sun does not overlap others, so that each sun can be seen and tapped
// by itself. If there is no room beside `place`, searches farther back. Returns `place` if all is full.
Vector3 SunPuppetAvatarView::FreePlaceNear(Vector3 place, const CombatCameraUtils& ground) const {
    constexpr float kWidth = 0.65f, kTooNear = 0.64f, kStep = 0.05f;
    constexpr float kLeft = BoardPositionUtils::BoardBottomLeftWorldPosition.x + kWidth / 2;
    constexpr float kRight = BoardPositionUtils::BoardTopRightWorldPosition.x - kWidth / 2;
    constexpr float kBack = BoardPositionUtils::BoardTopRightWorldPosition.z;
    const std::vector<SunPuppetAvatarView*> suns = Engine::Scene::GetAll<SunPuppetAvatarView>();
    auto isFree = [&](Vector3 spot) {
        return spot.x >= kLeft && spot.x <= kRight &&
               std::ranges::none_of(suns, [&](const SunPuppetAvatarView* sun) {
                   return sun != this && Distance(sun->_landing, spot) < kTooNear;
               });
    };
    auto onFloor = [&](float x, float z) {
        const Vector3 spot{x, 0, z};
        return spot + Vector3{0, ground.GetFloorHeight(spot), 0};
    };
    for (float z = place.z; z < kBack; z += kWidth)
        for (int step = 0; step * kStep <= kRight - kLeft; ++step)
            for (float side : {step * kStep, -step * kStep})
                if (const Vector3 spot = onFloor(place.x + side, z); isFree(spot)) return spot;
    return onFloor(place.x, place.z);
}

void SunPuppetAvatarView::StartExpiryWarning() { _sunFadeInOutAnimation->Play(); }

void SunPuppetAvatarView::Die() {
    _move.Kill();
    OnDied(*this);
}

void SunPuppetAvatarView::Pause() {
    _move.Pause();
    _sunFadeInOutAnimation->Pause();
    _rotationAnimation->Pause();
}

void SunPuppetAvatarView::Resume() {
    _move.Play();
    _sunFadeInOutAnimation->Resume();
    _rotationAnimation->Resume();
}

void SunPuppetAvatarView::UpdateFromGameTimer(float) {
    if (!_isLayeredAboveUnits && GetPosition().y < _sunLayeringProperties.YStart) SetLayeredAboveUnits(true);
}

void SunPuppetAvatarView::SetLayeredAboveUnits(bool isAbove) {
    _isLayeredAboveUnits = isAbove;
    SceneObject& sprite = *_sunLayeringProperties.SpriteObject;
    sprite.SetLocalPosition(
        {sprite.LocalPosition().XY(), isAbove ? _sunLayeringProperties.CameraZAxisOffset : 0});
}

}  // namespace Tallow

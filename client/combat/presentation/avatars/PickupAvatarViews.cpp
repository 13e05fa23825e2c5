#include "client/combat/presentation/avatars/PickupAvatarViews.h"

#include <algorithm>

#include "client/combat/board/BoardPositionUtils.h"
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

void SunPuppetAvatarView::SpawnFromUnit(Vector3 finalPosition) {
    constexpr float kHeight = 2, kSeconds = 1.25f;
    _move.Kill();
    MoveTo(finalPosition);
    _landing = FreePlaceNear(finalPosition);
    _move = Engine::Tweens::Jump(Object(), _landing, kHeight, 1, kSeconds).SetEase(Engine::Ease::OutBounce);
}

// What a plant gives at once comes to lie side by side, each sun to be seen and tapped by itself.
Vector3 SunPuppetAvatarView::FreePlaceNear(Vector3 place) const {
    constexpr float kWidth = 0.65f, kTooNear = 0.6f;
    constexpr int kPlacesOnEachSide = 8;
    const std::vector<SunPuppetAvatarView*> suns = Engine::Scene::GetAll<SunPuppetAvatarView>();
    auto isFree = [&](Vector3 spot) {
        return spot.x > BoardPositionUtils::BoardBottomLeftWorldPosition.x &&
               spot.x < BoardPositionUtils::BoardTopRightWorldPosition.x &&
               std::ranges::none_of(suns, [&](const SunPuppetAvatarView* sun) {
                   return sun != this && Distance(sun->_landing, spot) < kTooNear;
               });
    };
    for (int i = 0; i <= kPlacesOnEachSide; ++i)
        for (float side : {i * kWidth, -i * kWidth})
            if (const Vector3 spot = place + Vector3{side, 0, 0}; isFree(spot)) return spot;
    return place;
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

#include "client/combat/presentation/avatars/PickupAvatarViews.h"

#include "engine/anim/Tweens.h"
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
    SetLayeredAboveUnits(false);
    MoveTo(finalPosition + _fallStartPositionOffset);
    _move = Engine::Tweens::Move(Object(), finalPosition, _fallDuration);
}

void SunPuppetAvatarView::SpawnFromUnit(Vector3 finalPosition) {
    constexpr float kHeight = 2, kSeconds = 1.25f;
    _move.Kill();
    MoveTo(finalPosition);
    _move =
        Engine::Tweens::Jump(Object(), finalPosition, kHeight, 1, kSeconds).SetEase(Engine::Ease::OutBounce);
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

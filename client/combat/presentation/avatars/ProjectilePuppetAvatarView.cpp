#include "client/combat/presentation/avatars/ProjectilePuppetAvatarView.h"

#include "client/combat/animation/PuppetAnimationConfig.h"
#include "client/combat/presentation/audio/IPuppetAudioManager.h"
#include "client/combat/presentation/avatars/ProjectileAnimationController.h"
#include "client/combat/presentation/cameras/CombatCameraUtils.h"
#include "client/combat/presentation/effects/IVfxSystem.h"
#include "engine/fields/NamedClass.h"
#include "engine/math/Random.h"

namespace Tallow {

AUTHORED(ProjectilePuppetAvatarView);

ProjectilePuppetAvatarView::ProjectilePuppetAvatarView() = default;
ProjectilePuppetAvatarView::~ProjectilePuppetAvatarView() = default;

ProjectilePuppetAvatarView& ProjectilePuppetAvatarView::Of(SceneObject& object) {
    auto* view = object.Get<ProjectilePuppetAvatarView>();
    return view ? *view : object.Add<ProjectilePuppetAvatarView>();
}

void ProjectilePuppetAvatarView::OnCreated() {
    for (const Ref<SceneObject>& part : _mirrorPartsForConsumedProjectile)
        _defaultScales.push_back(part->LocalScale());
    _particleSystems.Initialize(Object());
    _programmaticAnimations.Initialize(Object());
    _animatorController = IProjectileAnimationController::Create(_animConfig, _animator, Object());
    _positionTweener.SetObject(Object());
}

void ProjectilePuppetAvatarView::Initialize(IVfxSystem& vfxSystem, IPuppetAudioManager& puppetAudioManager) {
    _vfxSystem = &vfxSystem;
    _puppetAudioManager = &puppetAudioManager;
    _programmaticAnimations.Play();
    // Reset the speed, because the last flight may have been in turbo, and nothing else sets the speed of a
    // deflected projectile.
    SetGlobalAnimationSpeed(1);
    Resume();
    SetIsConsumedProjectile(false);
}

void ProjectilePuppetAvatarView::OnReturnToPool() {
    _programmaticAnimations.Stop();
    _animatorController->Stop();
    _positionTweener.Stop();
    _target = nullptr;
}

void ProjectilePuppetAvatarView::SetIsConsumedProjectile(bool isConsumed) {
    for (size_t i = 0; i < _defaultScales.size(); ++i)
        _mirrorPartsForConsumedProjectile[i]->SetLocalScale(_defaultScales[i] *
                                                            Vector3{isConsumed ? -1.0f : 1.0f, 1, 1});
}

void ProjectilePuppetAvatarView::StartAnimator(AttackCycleDuration flightTime) {
    _animatorController->Start(flightTime);
}

void ProjectilePuppetAvatarView::MoveTo(Vector3 position) {
    const Vector3 goal = position + _visualOffset;
    RotateInDirectionOfMovement(goal - Object().Position());
    Object().SetPosition(goal);
}

// The projectile's front points along its own x axis.
void ProjectilePuppetAvatarView::RotateInDirectionOfMovement(Vector3 movement) {
    if (!_orientInDirectionOfMovement || movement == Vector3()) return;
    Object().SetRotation(Engine::Quaternion::LookRotation(movement) * Engine::Quaternion::Euler({0, -90, 0}));
}

void ProjectilePuppetAvatarView::TweenAndKill(float distance, float moveDuration, float height,
                                              const CombatCameraUtils& cameraUtils) {
    const float angle = Engine::Random::Range(0.0f, 360.0f) * Engine::kRadiansPerDegree;
    Vector3 landing = GetPosition() + Vector3{std::cos(angle), 0, std::sin(angle)} * distance;
    landing.y = cameraUtils.GetFloorHeight(landing);
    _positionTweener.SetTargetPosition(landing, moveDuration, height);
}

void ProjectilePuppetAvatarView::UpdateFromGameTimer(float deltaTime) {
    if (_positionTweener.UpdateFromGameTimer(deltaTime)) Die();
}

void ProjectilePuppetAvatarView::Die() {
    _positionTweener.Stop();
    _animatorController->Stop();
    StopAudio();
    if (!_impactVfx.value.empty() && (_spawnImpactVfxWithoutTarget || (_target && !_target->IsDying())))
        _vfxSystem->SpawnVfx({_impactVfx.value, GetImpactVfxSpawnLocation()});
    OnDied(*this);
}

Vector3 ProjectilePuppetAvatarView::GetImpactVfxSpawnLocation() const {
    using enum ImpactVfxSpawnLocation;
    Vector3 place = Object().Position();
    if (_target &&
        (_impactSpawnLocation == TargetLocation || _impactSpawnLocation == GroundOfTargetLocation)) {
        const float scale = _target->GetScale();
        place = _target->GetPosition() + _target->GetImpactVfxOffset() * scale +
                _builtInImpactVfxOffset * (scale - 1);
    }
    if (_impactSpawnLocation == Ground || _impactSpawnLocation == GroundOfTargetLocation) place.y = 0;
    return place;
}

void ProjectilePuppetAvatarView::Pause() {
    _particleSystems.Pause();
    _programmaticAnimations.Pause();
    _animatorController->SetPaused(true);
}

void ProjectilePuppetAvatarView::Resume() {
    _particleSystems.Resume();
    _programmaticAnimations.Resume();
    _animatorController->SetPaused(false);
}

void ProjectilePuppetAvatarView::SetGlobalAnimationSpeed(float speed) {
    if (_ignoreSpeedChanges) return;
    _particleSystems.SetGlobalSpeed(speed);
    _programmaticAnimations.SetGlobalSpeed(speed);
    _animatorController->SetSpeed(speed);
}

void ProjectilePuppetAvatarView::StartAudio() {
    _puppetAudioManager->PlayPuppetAudioEvent(_introAudioId.IdOrDefault(), *this);
}
void ProjectilePuppetAvatarView::UpdateAudio() { _puppetAudioManager->Update(*this); }
void ProjectilePuppetAvatarView::StopAudio() {
    _puppetAudioManager->PlayPuppetAudioEvent(_exitAudioId.IdOrDefault(), *this);
}

void ProjectilePuppetAvatarView::AddResourceIds(std::set<std::string>& resourceIds) const {
    for (const Engine::AssetAddress& asset : {_impactVfx, _soundBank})
        if (!asset.value.empty()) resourceIds.insert(asset.value);
    _projectiles.AddResourceIdsTo(resourceIds);
    _explosions.AddResourceIdsTo(resourceIds);
}

}  // namespace Tallow

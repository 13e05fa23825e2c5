#pragma once

#include <memory>

#include "client/combat/presentation/avatars/IUnitPuppetAvatarView.h"
#include "client/combat/presentation/effects/ParticleSystemController.h"
#include "client/combat/presentation/motion/PuppetTweeners.h"
#include "client/content/audio/TallowAudioEvent.h"
#include "client/content/gameassets/AssetNames.h"
#include "client/ui/animation/ProgrammaticAnimation.h"

namespace Tallow {

class CombatCameraUtils;
class IProjectileAnimationController;
class IPuppetAudioManager;
class IVfxSystem;
class PuppetAnimationConfig;

// The body of a projectile. The simulation moves it; only a projectile that bounces off a unit hops away by
// itself.
class ProjectilePuppetAvatarView final : public IPuppetAvatarView {
  public:
    enum class ImpactVfxSpawnLocation { ImpactLocation, TargetLocation, Ground, GroundOfTargetLocation };

    ProjectilePuppetAvatarView();
    ~ProjectilePuppetAvatarView() override;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_impactVfx", &T::_impactVfx)("_impactSpawnLocation", &T::_impactSpawnLocation);
        f("_builtInImpactVfxOffset", &T::_builtInImpactVfxOffset);
        f("_spawnImpactVfxWithoutTarget", &T::_spawnImpactVfxWithoutTarget);
        f("_introAudioId", &T::_introAudioId)("_exitAudioId", &T::_exitAudioId)("_soundBank", &T::_soundBank);
        f("_shootOrigin", &T::_shootOrigin)("_projectiles", &T::_projectiles)("_explosions", &T::_explosions);
        f("_animator", &T::_animator)("_animConfig", &T::_animConfig);
        f("_orientInDirectionOfMovement", &T::_orientInDirectionOfMovement);
        f("_mirrorPartsForConsumedProjectile", &T::_mirrorPartsForConsumedProjectile);
        f("_ignoreSpeedChanges", &T::_ignoreSpeedChanges);
    }

    static ProjectilePuppetAvatarView& Of(SceneObject& object);  // adds the view if the template has none

    void Initialize(IVfxSystem& vfxSystem, IPuppetAudioManager& puppetAudioManager);
    void SetVisualOffset(Vector3 offset) { _visualOffset = offset; }
    void SetInitialPosition(Vector3 position) { Object().SetPosition(position + _visualOffset); }
    void SetInitialVelocity(Vector3 velocity) { RotateInDirectionOfMovement(velocity); }
    void SetIsConsumedProjectile(bool isConsumed);
    void StartAnimator(AttackCycleDuration flightTime);
    void SetTarget(IUnitPuppetAvatarView* target) { _target = target; }
    // Lets the projectile hop to the ground, `distance` away in a random direction. The projectile dies
    // there.
    void TweenAndKill(float distance, float moveDuration, float height, const CombatCameraUtils& cameraUtils);

    void MoveTo(Vector3 position) override;
    Vector3 GetPosition() const override { return Object().Position() - _visualOffset; }
    Vector3 GetAttackVisualOffset() const override { return _shootOrigin; }
    std::string GetProjectilePrefab(const std::vector<std::string>& tags) const override {
        return _projectiles.GetAssetId(tags);
    }
    std::string GetExplosionPrefab(std::string_view tag) const override {
        return _explosions.GetAssetId(tag);
    }
    void Die() override;
    void Pause() override;
    void Resume() override;
    void SetGlobalAnimationSpeed(float speed) override;
    void UpdateFromGameTimer(float deltaTime) override;
    void StartAudio() override;
    void UpdateAudio() override;
    void StopAudio() override;
    void AddResourceIds(std::set<std::string>& resourceIds) const override;
    void OnReturnToPool() override;
    void OnCreated() override;

  private:
    void RotateInDirectionOfMovement(Vector3 movement);
    Vector3 GetImpactVfxSpawnLocation() const;

    Engine::AssetAddress _impactVfx, _soundBank;
    ImpactVfxSpawnLocation _impactSpawnLocation = ImpactVfxSpawnLocation::ImpactLocation;
    Vector3 _builtInImpactVfxOffset, _shootOrigin;
    bool _spawnImpactVfxWithoutTarget = true, _orientInDirectionOfMovement = false,
         _ignoreSpeedChanges = false;
    TallowAudioEvent _introAudioId, _exitAudioId;
    TaggedAssetMappings _projectiles, _explosions;
    Ref<SceneObject> _animator;
    std::shared_ptr<const PuppetAnimationConfig> _animConfig;
    std::vector<Ref<SceneObject>> _mirrorPartsForConsumedProjectile;

    ParticleSystemController _particleSystems;
    ProgrammaticAnimationController _programmaticAnimations;
    std::unique_ptr<IProjectileAnimationController> _animatorController;
    PuppetPositionTweener _positionTweener;
    IVfxSystem* _vfxSystem = nullptr;
    IPuppetAudioManager* _puppetAudioManager = nullptr;
    std::vector<Vector3> _defaultScales;  // the scales of the parts before they are mirrored
    Vector3 _visualOffset;
    Ref<IUnitPuppetAvatarView> _target;
};

}  // namespace Tallow

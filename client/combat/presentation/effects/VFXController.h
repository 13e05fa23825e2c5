#pragma once

#include "client/combat/objects/ICombatObjectLifeCycleManager.h"
#include "client/combat/presentation/effects/IVfxSystem.h"
#include "client/combat/presentation/effects/ParticleSystemController.h"
#include "client/content/audio/TallowAudioEvent.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/fields/Assets.h"
#include "engine/particles/ParticleEmitter.h"

namespace Tallow {

// Sits on the root of an effect's template. Positions the effect, times it and plays its sounds.
class VFXController final : public Larkhill::GameComponent,
                            public IPuppetResourceSource,
                            public ICombatManagedObject {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_selfDestructTime", &T::_selfDestructTime)("_unitPartParticles", &T::_unitPartParticles);
        f("_scalePartsToUnitSize", &T::_scalePartsToUnitSize);
        f("_spawnPartsToHideWhenInitialized", &T::_spawnPartsToHideWhenInitialized);
        f("_audioId", &T::_audioId)("_audioExitId", &T::_audioExitId)("_audioTriggerDelay",
                                                                      &T::_audioTriggerDelay);
        f("_soundBank", &T::_soundBank)("_shouldApplySubEmitterHackFix", &T::_shouldApplySubEmitterHackFix);
    }

    void Initialize(const VFXSpawnParameters& parameters, Vector3 visualOffset);  // call this at each spawn
    void Destroy(ICombatObjectLifeCycleManager& lifeCycleManager);

    void UpdateFromGameTimer(float deltaTime);
    bool IsComplete() const { return _totalRunningTime > _selfDestructTime; }
    void Pause();
    void Resume();
    void SetGlobalSpeed(float speed);
    void SetSpeed(float speed);
    void SetScale(float scale);
    void AddToParticleSpawnDelay(float delay);
    void MoveTo(Vector3 position);
    void AddToVisualOffset(Vector3 offset) { _visualOffset += offset; }  // takes effect at the next move

    void AddResourceIds(std::set<std::string>& resourceIds) const override;
    void OnReturnToPool() override { _programmaticAnimations.Stop(); }
    void OnCreated() override;

  private:
    void Place(Vector3 position);
    void ColorUnitParts(Engine::Color color);

    // If 0, the effect lives as long as its longest-lived particle.
    float _selfDestructTime = 0;
    // These emitters take the unit's colour, and its size if _scalePartsToUnitSize is true.
    std::vector<Ref<Engine::ParticleEmitter>> _unitPartParticles;
    bool _scalePartsToUnitSize = false;
    std::vector<Ref<SceneObject>> _spawnPartsToHideWhenInitialized;
    TallowAudioEvent _audioId, _audioExitId;
    float _audioTriggerDelay = 0;
    Engine::AssetAddress _soundBank;
    bool _shouldApplySubEmitterHackFix = false;

    ParticleSystemController _particleSystems;
    ProgrammaticAnimationController _programmaticAnimations;
    std::vector<Vector3> _unitPartStartSizeMultipliers;
    Vector3 _originalPosition, _visualOffset;
    float _totalRunningTime = 0, _additionalStartDelay = 0;
    bool _triggeredAudio = false, _isNestedUnderSourceSceneObject = false;
};

}  // namespace Tallow

#pragma once

#include "client/combat/presentation/effects/IVfxSystem.h"

namespace Tallow {

class CombatCameraUtils;

// All effects of a battle, in the order in which they were spawned. Their templates must be preloaded.
class CombatSceneVisualEffects final : public IVfxSystem {
  public:
    CombatSceneVisualEffects(ICombatObjectLifeCycleManager& objectSpawner,
                             const CombatCameraUtils& cameraUtils)
        : _objectSpawner(objectSpawner), _cameraUtils(cameraUtils) {}

    VfxHandle SpawnVfx(const VFXSpawnParameters& parameters) override { return Spawn(parameters, false); }
    VfxHandle SpawnPermanentVfx(const VFXSpawnParameters& parameters) override {
        return Spawn(parameters, true);
    }
    void SpawnVfxWithDelay(const VFXSpawnParameters& parameters, float delay);
    void DestroyPermanentVfx(VfxHandle vfx) override;
    void DestroyPermanentVfx(PuppetEvent visualEventId) override;
    void DestroyAllVfx();  // also cancels delayed effects

    void UpdateFromGameTimer(float deltaTime);
    void Pause();
    void Resume();
    void SetGlobalSpeed(float speed);

    size_t Count() const { return _allVisualEffects.size(); }

  private:
    struct Effect {
        VfxHandle Vfx;
        bool IsPermanent;
    };
    struct DelayedSpawn {
        VFXSpawnParameters Parameters;
        float Timer;
    };

    VfxHandle Spawn(const VFXSpawnParameters& parameters, bool isPermanent);
    void AddInstance(CompositeVfxController& vfx, const VFXSpawnParameters& parameters, Vector3 direction,
                     int step);
    void AddTiles(CompositeVfxController& vfx, const VFXSpawnParameters& parameters);
    template <class Predicate>
    void DestroyWhere(Predicate predicate);

    ICombatObjectLifeCycleManager& _objectSpawner;
    const CombatCameraUtils& _cameraUtils;
    std::vector<Effect> _allVisualEffects;
    std::vector<DelayedSpawn> _delayedSpawns;
    float _globalVfxSpeed = 1;
};

}  // namespace Tallow

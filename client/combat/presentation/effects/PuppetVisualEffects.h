#pragma once

#include "client/combat/presentation/effects/IVfxSystem.h"

namespace Tallow {

// The effect system that an avatar gives to its components. Permanent effects follow the avatar, and end with
// it.
class PuppetVisualEffects final : public IVfxSystem {
  public:
    void Initialize(IVfxSystem& vfxSystem) { _vfxSystem = &vfxSystem; }

    VfxHandle SpawnVfx(const VFXSpawnParameters& parameters) override {
        return _vfxSystem->SpawnVfx(parameters);
    }
    VfxHandle SpawnPermanentVfx(const VFXSpawnParameters& parameters) override;
    void DestroyPermanentVfx(VfxHandle vfx) override;
    void DestroyPermanentVfx(PuppetEvent visualEventId) override;

    void UpdatePositions(Vector3 position);
    void Clear();

  private:
    IVfxSystem* _vfxSystem = &IVfxSystem::Null();
    std::vector<VfxHandle> _attachedVfx;
};

}  // namespace Tallow

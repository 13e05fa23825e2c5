#pragma once

#include <map>

#include "client/combat/presentation/config/IGenericVisualConfig.h"
#include "client/combat/presentation/effects/IVfxSystem.h"

namespace Tallow {

// Shows one ring around a unit's feet for each of its statuses, even if a status has several causes.
class PuppetStatusRingController {
  public:
    explicit PuppetStatusRingController(IVfxSystem& vfxSystem) : _vfxSystem(vfxSystem) {}

    void AddStatus(VisualStatusType type, const IGenericVisualConfig& config, Vector3 position);
    void RemoveStatus(VisualStatusType type);
    void ResetVisuals();

  private:
    struct VfxCounter {
        int32_t Count = 0;
        VfxHandle Vfx;
    };

    IVfxSystem& _vfxSystem;
    std::map<VisualStatusType, VfxCounter> _vfxCounterMap;
};

}  // namespace Tallow

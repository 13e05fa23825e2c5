#include "client/combat/presentation/looks/PuppetStatusRingController.h"

#include <utility>

namespace Tallow {

void PuppetStatusRingController::AddStatus(VisualStatusType type, const IGenericVisualConfig& config,
                                           Vector3 position) {
    VfxCounter& counter = _vfxCounterMap[type];
    if (++counter.Count > 1) return;
    const std::string vfxId = config.FindVfxForStatus(type);
    if (!vfxId.empty()) counter.Vfx = _vfxSystem.SpawnPermanentVfx({vfxId, position});
}

void PuppetStatusRingController::RemoveStatus(VisualStatusType type) {
    const auto counter = _vfxCounterMap.find(type);
    if (counter == _vfxCounterMap.end() || --counter->second.Count > 0) return;
    _vfxSystem.DestroyPermanentVfx(counter->second.Vfx);
    _vfxCounterMap.erase(counter);
}

void PuppetStatusRingController::ResetVisuals() {
    for (const auto& [type, counter] : std::exchange(_vfxCounterMap, {}))
        _vfxSystem.DestroyPermanentVfx(counter.Vfx);
}

}  // namespace Tallow

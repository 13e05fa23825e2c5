#include "client/combat/presentation/effects/PuppetVisualEffects.h"

#include <utility>

namespace Tallow {

VfxHandle PuppetVisualEffects::SpawnPermanentVfx(const VFXSpawnParameters& parameters) {
    return _attachedVfx.emplace_back(_vfxSystem->SpawnPermanentVfx(parameters));
}

void PuppetVisualEffects::DestroyPermanentVfx(VfxHandle vfx) {
    if (std::erase(_attachedVfx, vfx) > 0) _vfxSystem->DestroyPermanentVfx(vfx);
}

void PuppetVisualEffects::DestroyPermanentVfx(PuppetEvent visualEventId) {
    if (visualEventId == PuppetEvent::ResetVisuals) return;
    for (const VfxHandle& vfx : std::vector(_attachedVfx))
        if (vfx->VisualEventId == visualEventId) DestroyPermanentVfx(vfx);
}

void PuppetVisualEffects::UpdatePositions(Vector3 position) {
    for (const VfxHandle& vfx : _attachedVfx)
        vfx->MoveTo(position);
}

void PuppetVisualEffects::Clear() {
    for (const VfxHandle& vfx : std::exchange(_attachedVfx, {}))
        _vfxSystem->DestroyPermanentVfx(vfx);
}

}  // namespace Tallow

#include "client/combat/presentation/effects/IVfxSystem.h"

#include <algorithm>

#include "client/combat/presentation/effects/VFXController.h"

namespace Tallow {

IVfxSystem& IVfxSystem::Null() {
    static IVfxSystem instance;
    return instance;
}

template <class... Arguments>
void CompositeVfxController::ForEach(void (VFXController::*operation)(Arguments...), Arguments... arguments) {
    for (VFXController* vfx : _vfxInstances)
        if (vfx) (vfx->*operation)(arguments...);
}

void CompositeVfxController::AddVfx(VFXController& vfx) { _vfxInstances.emplace_back(vfx); }

SceneObject* CompositeVfxController::GetSceneNode() const {
    return _vfxInstances.size() == 1 && _vfxInstances.front() ? &_vfxInstances.front()->Object() : nullptr;
}

bool CompositeVfxController::IsComplete() const {
    return std::ranges::all_of(_vfxInstances,
                               [](const VFXController* vfx) { return !vfx || vfx->IsComplete(); });
}

void CompositeVfxController::UpdateFromGameTimer(float deltaTime) {
    ForEach(&VFXController::UpdateFromGameTimer, deltaTime);
}
void CompositeVfxController::Pause() { ForEach(&VFXController::Pause); }
void CompositeVfxController::Resume() { ForEach(&VFXController::Resume); }
void CompositeVfxController::SetGlobalSpeed(float speed) { ForEach(&VFXController::SetGlobalSpeed, speed); }
void CompositeVfxController::MoveTo(Vector3 position) { ForEach(&VFXController::MoveTo, position); }
void CompositeVfxController::AddToVisualOffset(Vector3 offset) {
    ForEach(&VFXController::AddToVisualOffset, offset);
}

void CompositeVfxController::Destroy(ICombatObjectLifeCycleManager& lifeCycleManager) {
    for (VFXController* vfx : std::exchange(_vfxInstances, {}))
        if (vfx) vfx->Destroy(lifeCycleManager);
}

}  // namespace Tallow

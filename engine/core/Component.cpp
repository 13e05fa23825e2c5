#include "engine/core/Component.h"

#include "engine/core/Lifecycle.h"
#include "engine/core/Routines.h"
#include "engine/core/SceneObject.h"

namespace Engine {

void Component::SetEnabled(bool enabled) {
    if (enabled == _enabled) return;
    _enabled = enabled;
    if (_object) Lifecycle::Refresh(*this);
}

bool Component::IsActive() const { return _enabled && !_isDestroyed && _object->IsActive(); }

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!IsActive()) return {};
    Lifecycle::Scope scope;  // keeps this component in memory if the routine destroys it
    _hasRoutines = true;
    return RunningRoutine::Start(*this, std::move(routine));
}

void Component::StopRoutines() {
    if (!_hasRoutines) return;
    _hasRoutines = false;
    RunningRoutine::StopAllOf(*this);
}

}  // namespace Engine

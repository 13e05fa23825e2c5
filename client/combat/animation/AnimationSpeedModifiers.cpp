#include "client/combat/animation/AnimationSpeedModifiers.h"

#include <utility>

namespace Tallow {

void AnimationSpeedModifiers::AddSpeedModifier(float speed, VisualModifierType type) {
    _modifications.at(static_cast<size_t>(type)) = speed;
    UpdateSpeed();
}

void AnimationSpeedModifiers::RemoveSpeedModifier(VisualModifierType type) {
    if (std::exchange(_modifications.at(static_cast<size_t>(type)), std::nullopt)) UpdateSpeed();
}

void AnimationSpeedModifiers::SetDisabled(VisualModifierType type, bool isDisabled) {
    if (_disabledModifications.test(static_cast<size_t>(type)) == isDisabled) return;
    _disabledModifications.flip(static_cast<size_t>(type));
    UpdateSpeed();
}

void AnimationSpeedModifiers::SetGlobalSpeed(float speed) {
    _globalSpeed = speed;
    UpdateSpeed();
}

void AnimationSpeedModifiers::RemoveAllSpeedModifiers() {
    _modifications = {};
    _disabledModifications.reset();
    UpdateSpeed();
}

void AnimationSpeedModifiers::Clear() {
    _globalSpeed = 1;
    RemoveAllSpeedModifiers();
}

void AnimationSpeedModifiers::UpdateSpeed() {
    _currentLocalSpeed = 1;
    for (size_t type = 0; type < _modifications.size(); ++type)
        if (!_disabledModifications[type]) _currentLocalSpeed *= _modifications[type].value_or(1);
    SpeedChanged();
}

}  // namespace Tallow

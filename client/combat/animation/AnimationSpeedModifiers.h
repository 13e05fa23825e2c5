#pragma once

#include <array>
#include <bitset>
#include <optional>

#include "client/combat/animation/VisualModifierType.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

// The factors that make one puppet's animation faster or slower. A factor of 0 stops it.
class AnimationSpeedModifiers {
  public:
    Larkhill::Event<> SpeedChanged;

    float GetCurrentLocalSpeed() const { return _currentLocalSpeed; }  // the product of the enabled factors
    float GetCurrentSpeed() const { return _currentLocalSpeed * _globalSpeed; }

    void AddSpeedModifier(float speed, VisualModifierType type);  // replaces that type's previous factor
    void RemoveSpeedModifier(VisualModifierType type);
    // A disabled type does not change the speed until it is enabled, even if AddSpeedModifier is called for
    // it.
    void DisableModifier(VisualModifierType type) { SetDisabled(type, true); }
    void EnableModifier(VisualModifierType type) { SetDisabled(type, false); }
    void SetGlobalSpeed(float speed);

    void RemoveAllSpeedModifiers();
    void Clear();  // also resets the global speed

  private:
    void SetDisabled(VisualModifierType type, bool isDisabled);
    void UpdateSpeed();

    std::array<std::optional<float>, kVisualModifierTypes> _modifications;
    std::bitset<kVisualModifierTypes> _disabledModifications;
    float _globalSpeed = 1, _currentLocalSpeed = 1;
};

}  // namespace Tallow

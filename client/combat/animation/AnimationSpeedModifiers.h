#pragma once

#include <array>
#include <bitset>
#include <optional>

#include "client/combat/animation/VisualModifierType.h"
#include "client/foundation/events/Event.h"

namespace Tallow {

// All that makes one puppet's animation faster or slower. A factor of 0 holds it still.
class AnimationSpeedModifiers {
  public:
    Larkhill::Event<> SpeedChanged;

    float GetCurrentLocalSpeed() const { return _currentLocalSpeed; }  // the product of the enabled factors
    float GetCurrentSpeed() const { return _currentLocalSpeed * _globalSpeed; }

    void AddSpeedModifier(float speed, VisualModifierType type);  // in place of that type's last
    void RemoveSpeedModifier(VisualModifierType type);
    // A type stays disabled also for a factor that comes later.
    void DisableModifier(VisualModifierType type) { SetDisabled(type, true); }
    void EnableModifier(VisualModifierType type) { SetDisabled(type, false); }
    void SetGlobalSpeed(float speed);

    void RemoveAllSpeedModifiers();
    void Clear();  // the global speed too

  private:
    void SetDisabled(VisualModifierType type, bool isDisabled);
    void UpdateSpeed();

    std::array<std::optional<float>, kVisualModifierTypes> _modifications;
    std::bitset<kVisualModifierTypes> _disabledModifications;
    float _globalSpeed = 1, _currentLocalSpeed = 1;
};

}  // namespace Tallow

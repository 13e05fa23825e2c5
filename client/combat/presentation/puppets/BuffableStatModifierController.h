#pragma once

#include "client/combat/animation/VisualModifierType.h"
#include "client/combat/presentation/config/PuppetEvent.h"

namespace Tallow {

class UnitPuppet;

// Shows that one stat of a unit is raised or lowered. Plays an effect when the change begins and, for most
// stats, shows a ring while it lasts.
class BuffableStatModifierController {
  public:
    struct Look {
        VisualModifierType Effect;
        VisualStatusType Ring;
    };

    BuffableStatModifierController(UnitPuppet& unit, Look buff, Look debuff)
        : _unit(unit), _buff(buff), _debuff(debuff) {}
    BuffableStatModifierController(const BuffableStatModifierController&) = delete;

    void HandleModifiersChanged(int32_t baseValue, int32_t newValue);
    void Reset() { _shown = nullptr; }  // the avatar removes its rings by itself

  private:
    UnitPuppet& _unit;
    const Look _buff, _debuff;
    const Look* _shown = nullptr;
};

}  // namespace Tallow

#pragma once

#include <map>

#include "client/combat/presentation/Names.h"

namespace Tallow {

class CombatScenePuppets;
struct GenericVisualConfig;
class IUnitPuppetAvatarView;

// Puts a new unit a little beside the middle of its lane, so that neighbours overlap in a steady order, and
// sleepwalkers that stand at the same place can be told apart.
class PuppetSlotController {
  public:
    void AssignSlot(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit, const UnitState& state,
                    const GenericVisualConfig& config, const CombatScenePuppets& puppets);

  private:
    std::map<int32_t, uint32_t> _arrivals;  // the number of sleepwalkers that have come, by lane
};

}  // namespace Tallow

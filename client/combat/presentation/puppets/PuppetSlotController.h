#pragma once

#include <map>

#include "client/combat/presentation/Names.h"

namespace Tallow {

class CombatScenePuppets;
struct GenericVisualConfig;
class IUnitPuppetAvatarView;

// Shifts the picture of each new unit a little, so that units that overlap can be told apart.
class PuppetSlotController {
  public:
    void AssignSlot(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit, const UnitState& state,
                    const GenericVisualConfig& config, const CombatScenePuppets& puppets);

  private:
    std::map<int32_t, uint32_t> _zombiesSpawnedInLane;
};

}  // namespace Tallow

#pragma once

#include "client/combat/presentation/Names.h"

namespace Tallow {

class CombatScenePuppets;
struct GenericVisualConfig;
class IUnitPuppetAvatarView;

namespace PuppetSlotController {

// Puts a new unit a little in front of or behind the middle of its lane, so that neighbours overlap in a
// steady order.
void AssignSlot(IUnitPuppetAvatarView& avatar, const UnitDefinition& unit, const UnitState& state,
                const GenericVisualConfig& config, const CombatScenePuppets& puppets);

}  // namespace PuppetSlotController
}  // namespace Tallow

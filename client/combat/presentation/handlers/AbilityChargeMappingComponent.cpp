#include "client/combat/presentation/handlers/AbilityChargeMappingComponent.h"

#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AbilityChargeMappingComponent);

void AbilityChargeMappingComponent::HandleChargesChanged(
    int32_t abilityId, int32_t charges, const PuppetStateChangeController& controller) const {
    if (_abilityId != AllAbilitiesId && _abilityId != abilityId) return;
    for (const StateMapping& mapping : _stateMappings)
        if (mapping.ChargesRemaining == charges) controller.TriggerVisualEvent(PuppetEvent(mapping.StateId));
}

}  // namespace Tallow

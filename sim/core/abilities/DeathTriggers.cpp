#include "sim/core/abilities/DeathTriggers.h"

#include "sim/core/abilities/AbilityResolver.h"

namespace TallowSimCoreLib::Systems {

void ResolveDeathTriggerSystem::Update(GameEntity& deadUnit) {
    for (GameEntity& unit : _unitsWithTrigger)
        AbilityResolver::TriggerReactionaryAbilities(context, unit,
                                                     {.TriggerType = ON_DEATH, .DeadUnit = &deadUnit});
}

}  // namespace TallowSimCoreLib::Systems

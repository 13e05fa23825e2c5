#include "sim/core/abilities/AbilityDestroyer.h"

#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/AbilitiesComponent.pb.h"

namespace TallowSimCoreLib::Game {

void AbilityDestroyer::DestroyAbility(GameContext& context, GameEntity& unit, int place) {
    GameEntity& ability = *unit.AbilityEntities[place];
    unit.Get<AbilitiesComponent>().MutableAbilities()->DeleteSubrange(place, 1);
    unit.AbilityEntities.erase(unit.AbilityEntities.begin() + place);
    PayloadDestroyer::CleanupProjectileConsumer(context, ability);
    context.SimObjects.DestroySimObject(ability);
}

void AbilityDestroyer::DestroyAbilities(GameContext& context, GameEntity& unit) {
    while (!unit.AbilityEntities.empty())
        DestroyAbility(context, unit, 0);
}

}  // namespace TallowSimCoreLib::Game

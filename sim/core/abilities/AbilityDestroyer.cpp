#include "sim/core/abilities/AbilityDestroyer.h"

#include "sim/core/abilities/AbilityLifecycleUtil.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/AbilitiesComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

void Destroy(GameContext& context, GameEntity& ability) {
    PayloadDestroyer::CleanupProjectileConsumer(context, ability);
    context.SimObjects.DestroySimObject(ability);
}

}  // namespace

void AbilityDestroyer::DestroyAbility(GameContext& context, GameEntity& unit, int index) {
    GameEntity& ability = *unit.AbilityEntities[index];
    AbilityLifecycleUtil::RemoveEnemyImmunityIfApplicable(context, ability);
    unit.Get<AbilitiesComponent>().MutableAbilities()->DeleteSubrange(index, 1);
    unit.AbilityEntities.erase(unit.AbilityEntities.begin() + index);
    Destroy(context, ability);
}

void AbilityDestroyer::DestroyAbilities(GameContext& context, GameEntity& unit) {
    for (GameEntity* ability : unit.AbilityEntities)
        Destroy(context, *ability);
    unit.AbilityEntities.clear();
    if (auto* list = unit.Find<AbilitiesComponent>()) list->ClearAbilities();
}

}  // namespace TallowSimCoreLib::Game

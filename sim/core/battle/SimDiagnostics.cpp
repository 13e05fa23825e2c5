/*
 * Takes a snapshot of two totals by walking over all entities of the context: the modifiers on
 * their stats, and the entries in their ability lists, where entities without an
 * AbilitiesComponent add nothing.
 */
#include "sim/core/battle/SimDiagnostics.h"

#include "sim/core/combat/StatExtensions.h"
#include "simcore/components/AbilitiesComponent.proto.h"

namespace TallowSimCoreLib::Game {

SimDiagnostics SimDiagnostics::Of(GameContext& context) {
    SimDiagnostics counts;
    for (const GameEntity* entity : context.GetEntities()) {
        StatExtensions::ForEachStat(
            *entity, [&](const Stat& stat) { counts.ActiveStatModifierCount += stat.Modifiers().size(); });
        if (const auto* list = entity->Find<AbilitiesComponent>())
            counts.ActiveAbilityEntryCount += list->Abilities().size();
    }
    return counts;
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/abilities/AbilityEffectFinder.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/abilities/AbilityDatabase.h"

namespace TallowSimCoreLib::Game {

const AbilityEffect& AbilityEffectFinder::FindEffect(GameContext& context, int32_t abilityId,
                                                     AbilityEffect::EffectCase kind) {
    const AbilityDefinition* ability = context.AbilityDatabase.FindAbility(abilityId);
    if (ability == nullptr) return AbilityEffect::default_instance();

    for (const AbilityTimelineGroupDefinition& group : ability->TimelineGroups())
        for (const AbilityTimelineDefinition& timeline : group.Timelines())
            for (const AbilityActionDefintion& action : timeline.Actions())
                for (const AbilityEffectWrapper& wrapper : action.Effects())
                    if (wrapper.Effect().Effect_case() == kind) return wrapper.Effect();
    return AbilityEffect::default_instance();
}

}  // namespace TallowSimCoreLib::Game

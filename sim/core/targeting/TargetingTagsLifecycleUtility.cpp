#include "sim/core/targeting/TargetingTagsLifecycleUtility.h"

#include "combat/schemas/shared/StatTaggingDefinition.proto.h"
#include "sim/core/combat/StatTaggingDatabase.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

void TargetingTagsLifecycleUtility::AddMappedTargetingTags(GameContext& context, GameEntity& entity,
                                                           StatType stat) {
    const StatTaggingDefinition& tagging = context.StatTagging.GetStatTagging(stat);
    TagsUtility::AddTags<TargetingImmunityComponent>(entity, tagging.TargetImmunityTags());
    TagsUtility::AddTags<TargetingRequirementComponent>(entity, tagging.TargetRequirementTags());
}

void TargetingTagsLifecycleUtility::RemoveMappedTargetingTags(GameContext& context, GameEntity& entity,
                                                              StatType stat) {
    const StatTaggingDefinition& tagging = context.StatTagging.GetStatTagging(stat);
    for (int32_t tag : tagging.TargetImmunityTags())
        TagsUtility::RemoveTag<TargetingImmunityComponent>(entity, tag);
    for (int32_t tag : tagging.TargetRequirementTags())
        TagsUtility::RemoveTag<TargetingRequirementComponent>(entity, tag);
}

}  // namespace TallowSimCoreLib::Game

/*
 * Applies payload actions that change the tag lists of the target entity. Plain tags have no
 * counter, and an event announces a change to them, but only if the list really changed.
 * Immunities and requirements keep a counter for each tag and dispatch no event here. Their
 * removal goes through TagsUtility, which also drops the component once its last tag is gone.
 */
#include "sim/core/targeting/TagResolvers.h"

#include "sim/core/messaging/CombatEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/targeting/TagsUtility.h"
#include "simcore/components/PayloadComponent.proto.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// Appends a counter of 1 only together with a new tag, so that both lists keep the same length and
// order. If the tag is there already, its counter stays as it is: a counter of 3 remains 3, and
// still takes three removals.
template <class Component>
void AddCountedTagOnce(GameEntity& unit, int32_t tag) {
    auto& component = unit.GetOrAdd<Component>();
    if (TagsUtility::AddOnce(*component.MutableTags(), tag)) component.MutableTagCounters()->Add(1);
}

}  // namespace

void AddTagResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                             GameEntity& target) {
    const int32_t tag = action.AddTag().Tag();
    if (TagsUtility::AddOnce(*target.GetOrAdd<UnitTagsComponent>().MutableTags(), tag))
        context.Output.Dispatch(AddedTagEventArgs{.InstanceId = target.Id(), .Tag = tag});
}

void RemoveTagResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                GameEntity& target) {
    const int32_t tag = action.RemoveTag().Tag();
    auto& tags = *target.GetOrAdd<UnitTagsComponent>().MutableTags();
    const auto found = std::find(tags.begin(), tags.end(), tag);
    // An absent tag must end the action here, because end() is not a valid position to erase.
    if (found == tags.end()) return;
    tags.erase(found);
    context.Output.Dispatch(RemovedTagEventArgs{.InstanceId = target.Id(), .Tag = tag});
}

void AddTargetingImmunityResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                           GameEntity& target) {
    AddCountedTagOnce<TargetingImmunityComponent>(target, action.AddTargetingImmunity().Tag());
}

void RemoveTargetingImmunityResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                              GameEntity& target) {
    TagsUtility::RemoveTag<TargetingImmunityComponent>(target, action.RemoveTargetingImmunity().Tag());
}

void AddTargetingRequirementResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                              GameEntity& target) {
    AddCountedTagOnce<TargetingRequirementComponent>(target, action.AddTargetingRequirement().Tag());
}

void RemoveTargetingRequirementResolver::Resolve(GameContext&, const PayloadAction& action, GameEntity&,
                                                 GameEntity& target) {
    TagsUtility::RemoveTag<TargetingRequirementComponent>(target, action.RemoveTargetingRequirement().Tag());
}

}  // namespace TallowSimCoreLib::Game

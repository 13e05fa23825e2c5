#include "sim/core/targeting/TargetingImmunityUtil.h"

#include "sim/core/runtime/Matcher.h"
#include "simcore/components/UnitTagsComponent.proto.h"

namespace TallowSimCoreLib::Game {

using TagsUtility::TagList;

namespace {

constexpr Matcher kOutOfReach = AnyOf<DeadComponent, StoredComponent, IgnoresCollisionsComponent>();

template <class Component>
const TagList& GetTags(const GameEntity& entity) {
    const auto* component = entity.Find<Component>();
    return component != nullptr ? component->Tags() : Component::default_instance().Tags();
}

bool IsImmuneTo(const GameEntity& unit, const TagList& tags) {
    return TagsUtility::HasAnyTags(tags, GetTags<TargetingImmunityComponent>(unit));
}

bool MeetsRequirement(const GameEntity& unit, const TagList& tags) {
    return TagsUtility::HasAllTags(tags, GetTags<TargetingRequirementComponent>(unit));
}

}  // namespace

bool TargetingImmunityUtil::UnitIsTargetableBy(const GameEntity& unit, const TagList& tags,
                                               const GameEntity& source) {
    const TagList& sourceTags = GetTags<UnitTagsComponent>(source);
    return !kOutOfReach.Matches(unit.Components()) && !IsImmuneTo(unit, tags) &&
           !IsImmuneTo(unit, sourceTags) &&
           (MeetsRequirement(unit, tags) || MeetsRequirement(unit, sourceTags));
}

bool TargetingImmunityUtil::UnitIsTargetableBy(const GameEntity& unit, const GameEntity& payload) {
    if (kOutOfReach.Matches(unit.Components())) return false;
    const auto* tags = payload.Find<UnitTagsComponent>();
    return tags == nullptr || (!IsImmuneTo(unit, tags->Tags()) && MeetsRequirement(unit, tags->Tags()));
}

}  // namespace TallowSimCoreLib::Game

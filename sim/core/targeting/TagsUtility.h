#pragma once

#include <google/protobuf/repeated_field.h>

#include <cstdint>

#include "sim/core/runtime/GameEntity.h"

// Functions for lists of tags. Some lists have a counter for each tag, so that a tag can stay until
// everything that has added it is gone. The counters are in a second list, at the same index as their tags.
namespace TallowSimCoreLib::Game::TagsUtility {

using TagList = google::protobuf::RepeatedField<int32_t>;

void IncrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& addedTags);
// Takes 1 off the counter of each removed tag. The tag stays in the list, and its counter may fall below 0.
void DecrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& removedTags);

int32_t GetTagCount(const TagList& tags, const TagList& tagCounters, int32_t tag);  // 0 if the tag is absent

bool Contains(const TagList& tags, int32_t tag);
bool AddOnce(TagList& tags, int32_t tag);  // false if the list has the tag already

// HasAnyTags is true if `tags` has at least one of tagsToCheck, HasAllTags if `tags` has all of them. Do not
// repeat a tag in tagsToCheck: HasAllTags is always false if tagsToCheck is longer than `tags`.
bool HasAnyTags(const TagList& tags, const TagList& tagsToCheck);
bool HasAllTags(const TagList& tags, const TagList& tagsToCheck);

// A tag is active if its counter is above 0. HasAnyActiveTags is true if at least one active tag is in
// tagsToCheck, HasAllActiveTags if all active tags are in tagsToCheck.
bool HasAnyActiveTags(const TagList& tags, const TagList& tagCounters, const TagList& tagsToCheck);
bool HasAllActiveTags(const TagList& tags, const TagList& tagCounters, const TagList& tagsToCheck);

// Takes 1 off the counter of the tag, and removes the tag when its counter reaches 0.
void RemoveTag(TagList& tags, TagList& tagCounters, int32_t tag);

// AddTags and RemoveTag change the tags in an entity's TargetingImmunityComponent or
// TargetingRequirementComponent. The entity has the component only while it has such tags.
template <class Component>
void AddTags(GameEntity& entity, const TagList& addedTags) {
    if (addedTags.empty()) return;
    auto& component = entity.GetOrAdd<Component>();
    IncrementTagCounters(*component.MutableTags(), *component.MutableTagCounters(), addedTags);
}
template <class Component>
void RemoveTag(GameEntity& entity, int32_t tag) {
    auto* component = entity.Find<Component>();
    if (component == nullptr) return;
    RemoveTag(*component->MutableTags(), *component->MutableTagCounters(), tag);
    if (component->Tags().empty()) entity.Remove<Component>();
}

}  // namespace TallowSimCoreLib::Game::TagsUtility

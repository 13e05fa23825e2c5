#pragma once

#include <google/protobuf/repeated_field.h>

#include <cstdint>

#include "sim/core/runtime/GameEntity.h"

// Lists of tags that count how often each was added, so that a tag stays until all who brought it are gone:
// two lists, with the counter of a tag at the same index as the tag.
namespace TallowSimCoreLib::Game::TagsUtility {

using TagList = google::protobuf::RepeatedField<int32_t>;

void IncrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& addedTags);
// Tags stay in the list, with counters that may fall below 0.
void DecrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& removedTags);

int32_t GetTagCount(const TagList& tags, const TagList& tagCounters, int32_t tag);  // 0 if it is absent

bool Contains(const TagList& tags, int32_t tag);
bool AddOnce(TagList& tags, int32_t tag);  // false if it is there already

// Whether one, or every one, of the tags to check is there. A list that is shorter than them, repeats and
// all, never has them all.
bool HasAnyTags(const TagList& tags, const TagList& tagsToCheck);
bool HasAllTags(const TagList& tags, const TagList& tagsToCheck);

// Whether one, or every one, of the tags with a counter above 0 is among those to check.
bool HasAnyActiveTags(const TagList& tags, const TagList& tagCounters, const TagList& tagsToCheck);
bool HasAllActiveTags(const TagList& tags, const TagList& tagCounters, const TagList& tagsToCheck);

// Removes one count of the tag, and the tag with its last one.
void RemoveTag(TagList& tags, TagList& tagCounters, int32_t tag);

// The same for an entity's TargetingImmunityComponent or TargetingRequirementComponent, which is there only
// while it has tags.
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

/*
 * Searches and changes short lists of tags, some of them with a parallel list of counters. The
 * functions that take both lists find a tag's index in the first and use it in the second, so the
 * two must always have the same length and order. AddOnce touches no counter, so a caller with a
 * counted list has to append one itself.
 */
#include "sim/core/targeting/TagsUtility.h"

#include <algorithm>

namespace TallowSimCoreLib::Game {

namespace {

// A missing tag starts at 0 before delta is applied, so decrementing an absent tag leaves it in
// the list at -1. A tag that occurs twice in changedTags is counted twice.
void ModifyTagCounters(TagsUtility::TagList& tags, TagsUtility::TagList& tagCounters,
                       const TagsUtility::TagList& changedTags, int32_t delta) {
    for (int32_t tag : changedTags) {
        const auto index = std::find(tags.begin(), tags.end(), tag) - tags.begin();
        if (index == tags.size()) {
            tags.Add(tag);
            tagCounters.Add(0);
        }
        tagCounters[index] += delta;
    }
}

}  // namespace

bool TagsUtility::Contains(const TagList& tags, int32_t tag) {
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}

int32_t TagsUtility::GetTagCount(const TagList& tags, const TagList& tagCounters, int32_t tag) {
    const auto index = std::find(tags.begin(), tags.end(), tag) - tags.begin();
    return index < tags.size() ? tagCounters[index] : 0;
}

bool TagsUtility::AddOnce(TagList& tags, int32_t tag) {
    if (Contains(tags, tag)) return false;
    tags.Add(tag);
    return true;
}

// An empty tagsToCheck gives false here, but true in HasAllTags.
bool TagsUtility::HasAnyTags(const TagList& tags, const TagList& tagsToCheck) {
    return std::any_of(tagsToCheck.begin(), tagsToCheck.end(),
                       [&](int32_t tag) { return Contains(tags, tag); });
}

bool TagsUtility::HasAllTags(const TagList& tags, const TagList& tagsToCheck) {
    return tags.size() >= tagsToCheck.size() && std::all_of(tagsToCheck.begin(), tagsToCheck.end(),
                                                            [&](int32_t tag) { return Contains(tags, tag); });
}

bool TagsUtility::HasAnyActiveTags(const TagList& tags, const TagList& tagCounters,
                                   const TagList& tagsToCheck) {
    return std::any_of(tagsToCheck.begin(), tagsToCheck.end(),
                       [&](int32_t tag) { return GetTagCount(tags, tagCounters, tag) > 0; });
}

bool TagsUtility::HasAllActiveTags(const TagList& tags, const TagList& tagCounters,
                                   const TagList& tagsToCheck) {
    // Walks the list's own tags, not tagsToCheck: with 4 and 7 active, a check against 4 alone
    // fails at 7. With no active tag, the result is true.
    for (int i = 0; i < tags.size(); ++i)
        if (tagCounters[i] > 0 && !Contains(tagsToCheck, tags[i])) return false;
    return true;
}

void TagsUtility::IncrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& addedTags) {
    ModifyTagCounters(tags, tagCounters, addedTags, 1);
}

void TagsUtility::DecrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& removedTags) {
    ModifyTagCounters(tags, tagCounters, removedTags, -1);
}

void TagsUtility::RemoveTag(TagList& tags, TagList& tagCounters, int32_t tag) {
    const auto index = std::find(tags.begin(), tags.end(), tag) - tags.begin();
    // The counter drops even if the tag stays: 2 becomes 1 and the tag remains, 1 becomes 0 and
    // both entries go.
    if (index == tags.size() || --tagCounters[index] > 0) return;
    tags.erase(tags.begin() + index);
    tagCounters.erase(tagCounters.begin() + index);
}

}  // namespace TallowSimCoreLib::Game

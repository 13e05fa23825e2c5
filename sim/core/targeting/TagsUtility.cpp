#include "sim/core/targeting/TagsUtility.h"

#include <algorithm>

namespace TallowSimCoreLib::Game {

namespace {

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

void TagsUtility::IncrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& addedTags) {
    ModifyTagCounters(tags, tagCounters, addedTags, 1);
}

void TagsUtility::DecrementTagCounters(TagList& tags, TagList& tagCounters, const TagList& removedTags) {
    ModifyTagCounters(tags, tagCounters, removedTags, -1);
}

void TagsUtility::RemoveTag(TagList& tags, TagList& tagCounters, int32_t tag) {
    const auto index = std::find(tags.begin(), tags.end(), tag) - tags.begin();
    if (index == tags.size() || --tagCounters[index] > 0) return;
    tags.erase(tags.begin() + index);
    tagCounters.erase(tagCounters.begin() + index);
}

}  // namespace TallowSimCoreLib::Game

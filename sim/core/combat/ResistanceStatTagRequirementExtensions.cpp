/*
 * Keeps one list of required tags for each resistance stat of an entity, and creates the component
 * and the entry when they are first needed.
 */
#include "sim/core/combat/ResistanceStatTagRequirementExtensions.h"

#include <algorithm>

#include "simcore/components/ResistanceStatTagRequirementComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

template <class Entries>
auto FindEntry(Entries& entries, StatType stat) {
    return std::find_if(entries.begin(), entries.end(),
                        [stat](const auto& entry) { return entry.Stat() == stat; });
}

}  // namespace

// An empty tag list still creates the entry, so a later lookup finds an entry without tags instead
// of null.
void ResistanceStatTagRequirementExtensions::AppendTags(GameEntity& entity, StatType stat,
                                                        const TagsUtility::TagList& tags) {
    auto& entries = *entity.GetOrAdd<ResistanceStatTagRequirementComponent>().MutableEntries();
    auto entry = FindEntry(entries, stat);
    if (entry == entries.end()) {
        entries.Add()->SetStat(stat);
        // Adding an entry can move the list's storage, so the iterator is taken again.
        entry = std::prev(entries.end());
    }
    for (int32_t tag : tags)
        TagsUtility::AddOnce(*entry->MutableTags(), tag);
}

// Null means that the component or the entry is missing. The pointer leads into the component, so
// don't keep it across changes to the entries.
const ResistanceStatTagRequirementEntry* ResistanceStatTagRequirementExtensions::GetResistanceTagsEntry(
    const GameEntity& entity, StatType stat) {
    const auto* requirement = entity.Find<ResistanceStatTagRequirementComponent>();
    if (requirement == nullptr) return nullptr;
    const auto entry = FindEntry(requirement->Entries(), stat);
    return entry != requirement->Entries().end() ? &*entry : nullptr;
}

}  // namespace TallowSimCoreLib::Game

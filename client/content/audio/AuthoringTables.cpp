/*
 * Searches and edits the groups of events, switches and states that the sound tools show. The
 * groups are plain vectors that are searched from the front, so the first match wins. Sorting and
 * moving change the vectors in place, which makes earlier indices and references to their entries
 * unreliable.
 */
#include "client/content/audio/AuthoringTables.h"

#include <algorithm>

#include "client/foundation/log/TallowLog.h"
#include "engine/fields/Assets.h"

namespace Tallow {

std::vector<std::string> AuralEventData::GetGroupNames() const {
    return ColumnOf(GroupDefinitions, &TallowAudioEventGroupDefinition::Name);
}

std::vector<int32_t> AuralEventData::GetGroupIds() const {
    return ColumnOf(GroupDefinitions, &TallowAudioEventGroupDefinition::EngineId);
}

// Throws std::out_of_range if there are no groups, because the default index 0 doesn't exist then.
const TallowAudioEventGroupDefinition& AuralEventData::GetEventGroup(int32_t eventId) const {
    return GroupDefinitions.at(GetAudioEventGroupIndexOrDefault(eventId));
}

size_t AuralEventData::GetAudioEventGroupIndexOrDefault(int32_t eventId) const {
    for (size_t index = 0; index < GroupDefinitions.size(); ++index)
        if (std::ranges::count(GroupDefinitions[index].Events, eventId,
                               &TallowAudioEventDefinition::EngineId))
            return index;
    // The caller can't tell this from an event that is in the first group.
    return 0;
}

int32_t AuralEventData::GetEventId(int32_t groupId, size_t index) const {
    const auto group =
        std::ranges::find(GroupDefinitions, groupId, &TallowAudioEventGroupDefinition::EngineId);
    // Only an unknown group gives -1. An index past the group's last event makes at() throw.
    return group == GroupDefinitions.end() ? -1 : group->Events.at(index).EngineId;
}

// If an id is repeated, the first event in the order of the groups stays in the map, and each
// later one is logged and left out.
std::map<int32_t, TallowAudioEventDefinition> AuralEventData::GetAudioEvents() const {
    std::map<int32_t, TallowAudioEventDefinition> events;
    for (const auto& group : GroupDefinitions)
        for (const auto& event : group.Events)
            if (!events.try_emplace(event.EngineId, event).second)
                TallowLog::Error(LogCategory::Audio, "Duplicate event found in audio events: ID - " +
                                                         std::to_string(event.EngineId) + ", Name - " +
                                                         event.Name);
    return events;
}

void AuralEventData::SortGroupsAndEvents() {
    // Names are folded for the comparison, so the letter case doesn't affect the order. The sort
    // is stable, so names that are equal after folding keep their order.
    auto nameOf = [](const auto& definition) { return Engine::FoldAddress(definition.Name); };
    std::ranges::stable_sort(GroupDefinitions, {}, nameOf);
    for (auto& group : GroupDefinitions)
        std::ranges::stable_sort(group.Events, {}, nameOf);
}

void AuralEventData::MoveEventToNewGroup(int32_t newGroupId, int32_t oldGroupId, int32_t eventId) {
    const auto to =
        std::ranges::find(GroupDefinitions, newGroupId, &TallowAudioEventGroupDefinition::EngineId);
    const auto from =
        std::ranges::find(GroupDefinitions, oldGroupId, &TallowAudioEventGroupDefinition::EngineId);
    // Moving within one group must stop here: the loop below would append to the vector that it is
    // reading, which can invalidate its iterators.
    if (to == GroupDefinitions.end() || from == GroupDefinitions.end() || to == from) return;
    // The copy gets the id of the new group, so that GroupEngineId agrees with the group that
    // holds the event. It goes to the end of the list; the order by name returns only with
    // SortGroupsAndEvents.
    for (const auto& event : from->Events)
        if (event.EngineId == eventId) to->Events.push_back({event.Name, eventId, newGroupId});
    std::erase_if(from->Events, [&](const auto& event) { return event.EngineId == eventId; });
}

std::string AuralGroupData::GetMemberAlias(int32_t groupEngineId, size_t index) const {
    const Group* group = FindGroup(&Group::EngineId, groupEngineId);
    // An unknown group gives an empty text, but an index out of range throws.
    return group ? group->Members.at(index).Alias : "";
}

}  // namespace Tallow

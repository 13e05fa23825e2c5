#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// Events, switches and states in named groups, for tools that let a sound designer choose among them. The
// game itself reads only AuralRuntimeData.
namespace Tallow {

// Returns one field of each entry, in the order of the entries. The tools offer the result as the choices of
// a picker.
template <class Entry, class Field>
std::vector<Field> ColumnOf(const std::vector<Entry>& entries, Field Entry::* field) {
    std::vector<Field> column;
    for (const Entry& entry : entries)
        column.push_back(entry.*field);
    return column;
}

struct TallowAudioEventDefinition {
    std::string Name;
    int32_t EngineId = 0, GroupEngineId = 0;
};

struct TallowAudioEventGroupDefinition {
    std::string Name;
    int32_t EngineId = 0;
    std::vector<TallowAudioEventDefinition> Events;

    std::vector<std::string> GetNames() const { return ColumnOf(Events, &TallowAudioEventDefinition::Name); }
};

struct AuralEventData {
    std::vector<TallowAudioEventGroupDefinition> GroupDefinitions;

    std::vector<std::string> GetGroupNames() const;
    std::vector<int32_t> GetGroupIds() const;
    // Returns the group that has the event, or the first group if no group has the event.
    const TallowAudioEventGroupDefinition& GetEventGroup(int32_t eventId) const;
    size_t GetAudioEventGroupIndexOrDefault(int32_t eventId) const;        // 0 if no group has it
    int32_t GetEventId(int32_t groupId, size_t index) const;               // -1 if there is no such group
    std::map<int32_t, TallowAudioEventDefinition> GetAudioEvents() const;  // logs repeated ids
    void SortGroupsAndEvents();                                            // by their names
    void MoveEventToNewGroup(int32_t newGroupId, int32_t oldGroupId, int32_t eventId);
};

// Groups of switches or of states. (A switch is set on one object, a state for the whole mixer.)
struct AuralGroupData {
    struct Member {
        std::string Alias;
        uint32_t AuralId = 0;
    };
    struct Group {
        std::string Name;
        uint32_t AuralId = 0;
        int32_t EngineId = 0;
        std::vector<Member> Members;
    };

    std::vector<Group> GroupDefinitions;

    // Finds a group by any of its three keys, as in FindGroup(&Group::Name, "music"). Returns null if no
    // group matches.
    template <class Key>
    const Group* FindGroup(Key Group::* key, const std::type_identity_t<Key>& value) const {
        for (const Group& group : GroupDefinitions)
            if (group.*key == value) return &group;
        return nullptr;
    }

    // Searches the groups whose field `key` has this value for a member with this alias. Returns the member's
    // id in the mixer, or 0 if there is no such member.
    template <class Key>
    uint32_t GetMemberAuralId(Key Group::* key, const std::type_identity_t<Key>& value,
                              std::string_view alias) const {
        for (const Group& group : GroupDefinitions)
            for (const Member& member : group.Members)
                if (group.*key == value && member.Alias == alias) return member.AuralId;
        return 0;
    }

    std::vector<std::string> GetGroupNames() const { return ColumnOf(GroupDefinitions, &Group::Name); }
    std::string GetMemberAlias(int32_t groupEngineId, size_t index) const;  // empty if there is no such group

    std::string GetGroupNameFromGroupId(int32_t engineId) const {
        const Group* group = FindGroup(&Group::EngineId, engineId);
        return group ? group->Name : "error";
    }
};

using AuralSwitchData = AuralGroupData;
using AuralStateData = AuralGroupData;

}  // namespace Tallow

/*
 * Keeps the lists that screens read in step with the data sources, and reports which entries have
 * changed. The two managers that have a source subscribe to it first and then take over what it
 * already holds. CurrentGroupsDataManager gets a new club's record from the viewed-club cache, so
 * both share one object, and a club that the player leaves drops out of the list while the cache
 * can keep its record.
 */
#include "client/meta/social/records/GroupDataManagers.h"

namespace Tallow {

INJECT_FIELDS(CurrentGroupsDataManager, DataPropagator, _source, _viewedCache)
INJECT_FIELDS(GroupsViewedCacheDataManager, DataPropagator, _source)

bool CurrentGroupsDataManager::CurrentlyInGroup(const GroupHandle& group) const {
    return std::ranges::any_of(_currentGroups,
                               [&](const GroupInfoPtr& record) { return record->DetailedGroup == group; });
}

void CurrentGroupsDataManager::OnInitialize() {
    Larkhill::Subscribe<&CurrentGroupsDataManager::UpdateGroups>(_source->DataUpdated(), this);
    UpdateGroups(_source->DataList());
}

void CurrentGroupsDataManager::UpdateGroups(const std::vector<DetailedGroupHandle>& reported) {
    for (const DetailedGroupHandle& group : reported) {
        const std::string groupId = group->GetGroupId();
        const auto known = std::ranges::find(_currentGroups, groupId, &TallowGroupInfo::GroupId);
        // A reported handle doesn't tell whether its club was added or removed, so the source
        // decides. Held but not listed is a new club, both is a new handle for a listed one,
        // listed but not held is a club that the player has left, and neither needs no work.
        const DetailedGroupHandle held = _source->Find(groupId);
        if (known == _currentGroups.end() && !held) continue;

        // This copies the shared pointer, so the record outlives the erase below and can still be
        // marked and reported.
        const GroupInfoPtr record = known == _currentGroups.end() ? _viewedCache->Get(group) : *known;
        if (known == _currentGroups.end())
            _currentGroups.push_back(record);
        else if (held)
            record->DetailedGroup = held;
        else
            _currentGroups.erase(known);
        record->IsCurrent = held != nullptr;
        AddUpdatedItem(record);
    }
}

void GroupsViewedCacheDataManager::OnInitialize() {
    Larkhill::Subscribe<&GroupsViewedCacheDataManager::Mirror>(_source->DataUpdated(), this);
    Update(_source->DataDictionary());
    MarkDirty();
}

void GroupsViewedCacheDataManager::Mirror(const std::vector<std::string>& groupIds) {
    for (const std::string& groupId : groupIds) {
        if (_source->DataDictionary().contains(groupId))
            Add(groupId, _source->DataDictionary().at(groupId));
        else
            Remove(groupId);
    }
    MarkDirty();
}

void GroupsJoinRequestDataManager::SetJoinRequestUsers(
    const std::vector<KestrelBridge_GroupsGroupUser>& users) {
    // The old ids are reported before they are cleared, so that requests which have gone are
    // announced too: replacing "old" with "a" and "b" reports all three.
    AddUpdatedItemRange(_userIds);
    _userIds.clear();
    for (const KestrelBridge_GroupsGroupUser& user : users)
        _userIds.push_back(user.userId);
    AddUpdatedItemRange(_userIds);
}

void GroupsJoinRequestDataManager::Remove(const std::string& userId) {
    const auto found = std::ranges::find(_userIds, userId);
    if (found == _userIds.end()) return;
    // Comes before the erase because `userId` may refer to an element of _userIds, which the erase
    // would overwrite or destroy.
    AddUpdatedItem(userId);
    _userIds.erase(found);
}

}  // namespace Tallow

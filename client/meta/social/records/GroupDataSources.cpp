/*
 * Stores members, current clubs and viewed-club records, and is where the managers look up what
 * has changed. Records are shared pointers that are often changed in place, so everyone who holds
 * one sees the new values at once. Clubs are matched by id, because the SDK can send a new handle
 * for the same club.
 */
#include "client/meta/social/records/GroupDataSources.h"

namespace Tallow {

void GroupMemberDataSource::SetGroupMemberRole(const std::string& memberId, const std::string& role) {
    const auto member = DataDictionary().find(memberId);
    if (member == DataDictionary().end() || !member->second) return;
    member->second->GroupUser.role = role;
    // The role was changed inside the shared record, so the id must be reported by hand.
    // TallowPlayerInfoDataManager then looks up the definition of the new role.
    AddUpdatedItem(memberId);
}

DetailedGroupHandle CurrentGroupsDataSource::Find(const std::string& groupId) const {
    const auto found = std::ranges::find(DataList(), groupId, &KestrelBridge_GroupsGroup::GetGroupId);
    // The search calls GetGroupId through each handle, so the list must not contain null.
    return found == DataList().end() ? nullptr : *found;
}

void CurrentGroupsDataSource::Remove(const std::string& groupId) {
    NoteChange();
    std::vector<DetailedGroupHandle> others = DataList();
    // For an unknown club Find returns null, nothing is erased, and the list is not overridden.
    // The change has been counted all the same.
    if (std::erase(others, Find(groupId))) Override(others);
}

bool CurrentGroupsDataSource::CompareMessage(const DetailedGroupHandle& existing,
                                             const DetailedGroupHandle& message) const {
    return existing->GetGroupId() == message->GetGroupId();
}

GroupInfoPtr GroupsViewedCacheDataSource::Get(const std::string& groupId) {
    if (!DataDictionary().contains(groupId)) Add(groupId, std::make_shared<TallowGroupInfo>(groupId));
    return DataDictionary().at(groupId);
}

GroupInfoPtr GroupsViewedCacheDataSource::Get(const DetailedGroupHandle& detailedGroup) {
    if (!detailedGroup) return nullptr;
    const GroupInfoPtr record = Get(detailedGroup->GetGroupId());
    record->DetailedGroup = detailedGroup;
    return record;
}

void GroupsViewedCacheDataSource::Update(const std::string& groupId, const GroupInfoPtr& record) {
    // Without this check, Add would create a record for a club that nobody has looked at.
    if (DataDictionary().contains(groupId)) Add(groupId, record);
}

}  // namespace Tallow

#pragma once

#include "client/meta/social/records/GroupDataSources.h"

namespace Tallow {

// Gives screens the records of the player's clubs. The first club is the current one.
class CurrentGroupsDataManager final : public BaseGameDataManager<GroupInfoPtr> {
    INJECTABLE();

  public:
    const std::vector<GroupInfoPtr>& CurrentGroups() const { return _currentGroups; }
    // CurrentGroupInfo and CurrentClub return null if the player is in no club.
    GroupInfoPtr CurrentGroupInfo() const {
        return _currentGroups.empty() ? nullptr : _currentGroups.front();
    }
    DetailedGroupHandle CurrentClub() const {
        return _currentGroups.empty() ? nullptr : _currentGroups.front()->DetailedGroup;
    }
    bool CurrentlyInGroup(const GroupHandle& group) const;  // compares the handles, not the ids

  private:
    void OnInitialize() override;
    void UpdateGroups(const std::vector<DetailedGroupHandle>& reported);

    CurrentGroupsDataSource* _source = nullptr;
    GroupsViewedCacheDataSource* _viewedCache = nullptr;
    std::vector<GroupInfoPtr> _currentGroups;
};

// The clubs that the player has looked at. Mirrors the GroupsViewedCacheDataSource.
class GroupsViewedCacheDataManager final : public BaseDictionaryGameDataManager<std::string, GroupInfoPtr> {
    INJECTABLE();

  public:
    const Larkhill::LinkedHashMap<std::string, GroupInfoPtr>& ViewedGroups() const {
        return DataDictionary();
    }
    GroupInfoPtr Get(const std::string& groupId) { return _source->Get(groupId); }
    GroupInfoPtr Get(const DetailedGroupHandle& detailedGroup) { return _source->Get(detailedGroup); }

  private:
    void OnInitialize() override;
    void Mirror(const std::vector<std::string>& groupIds);

    GroupsViewedCacheDataSource* _source = nullptr;
};

// The ids of users who ask to join. It is never filled, because the screens use the TallowGroupInfo instead.
class GroupsJoinRequestDataManager final : public BaseGameDataManager<std::string> {
  public:
    const std::vector<std::string>& JoinRequestUserIds() const { return _userIds; }
    void SetJoinRequestUsers(const std::vector<KestrelBridge_GroupsGroupUser>& users);
    void Remove(const std::string& userId);

  private:
    std::vector<std::string> _userIds;
};

}  // namespace Tallow

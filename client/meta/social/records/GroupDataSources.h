#pragma once

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/meta/social/records/TallowGroupInfo.h"

namespace Tallow {

// Keeps the members of the clubs that the player has looked at, by the members' ids.
class GroupMemberDataSource final : public BaseDictionaryGameDataSource<std::string, GroupUserInfoPtr> {
  public:
    // Changes the role of a member. Ignores an unknown member.
    void SetGroupMemberRole(const std::string& memberId, const std::string& role);
};

// Keeps the player's clubs as the SDK has last sent them. The first club is the current one.
class CurrentGroupsDataSource final : public SimpleListBaseGameDataSource<DetailedGroupHandle> {
  public:
    bool Holds(const std::string& groupId) const { return Find(groupId) != nullptr; }
    DetailedGroupHandle Find(const std::string& groupId) const;
    void Remove(const std::string& groupId);  // call this when others have removed the player from the club

    // Counts how often the player has joined or left a club. If a list of members was requested before the last
    // change, its response must not undo that change.
    void NoteChange() { ++_changes; }
    int32_t Changes() const { return _changes; }

  private:
    bool CompareMessage(const DetailedGroupHandle& existing,
                        const DetailedGroupHandle& message) const override;

    int32_t _changes = 0;
};

// Keeps a record for each club that the player has looked at, by the club's id.
class GroupsViewedCacheDataSource final : public BaseDictionaryGameDataSource<std::string, GroupInfoPtr> {
  public:
    using BaseDictionaryDataPropagator::Update;

    GroupInfoPtr Get(const std::string& groupId);  // creates the record if necessary
    // Stores `detailedGroup` in the club's record, and returns that record. The records of the club's members
    // are not updated, and may keep an older handle. Returns null if `detailedGroup` is null.
    GroupInfoPtr Get(const DetailedGroupHandle& detailedGroup);
    // Replaces the record of a club. Does nothing if this cache has no record for `groupId` yet.
    void Update(const std::string& groupId, const GroupInfoPtr& record);
};

}  // namespace Tallow

#pragma once

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/meta/social/records/TallowGroupInfo.h"

namespace Tallow {

// The members of the clubs that were looked at, by their ids.
class GroupMemberDataSource final : public BaseDictionaryGameDataSource<std::string, GroupUserInfoPtr> {
  public:
    // Ignores an unknown member.
    void SetGroupMemberRole(const std::string& memberId, const std::string& role);
};

// The player's clubs, the current one first.
class CurrentGroupsDataSource final : public SimpleListBaseGameDataSource<DetailedGroupHandle> {
  public:
    bool Holds(const std::string& groupId) const { return Find(groupId) != nullptr; }
    DetailedGroupHandle Find(const std::string& groupId) const;
    void Remove(const std::string& groupId);  // for when others have removed the player; raises PutOut
    Larkhill::Event<> PutOut;

    // Counts how often the player has left a club. A list of members that was requested before that must not
    // bring the club back.
    void NoteDeparture() { ++_departures; }
    int32_t Departures() const { return _departures; }

  private:
    bool CompareMessage(const DetailedGroupHandle& existing,
                        const DetailedGroupHandle& message) const override;

    int32_t _departures = 0;
};

// A record for every club that was looked at, by its id.
class GroupsViewedCacheDataSource final : public BaseDictionaryGameDataSource<std::string, GroupInfoPtr> {
  public:
    using BaseDictionaryDataPropagator::Update;

    GroupInfoPtr Get(const std::string& groupId);  // creates the record if necessary
    // Also replaces the handle in the record, but not in the records of its members. Returns null for null.
    GroupInfoPtr Get(const DetailedGroupHandle& detailedGroup);
    void Update(const std::string& groupId, const GroupInfoPtr& record);  // ignores a club without a record
};

}  // namespace Tallow

#pragma once

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/foundation/propagation/SimpleListBaseGameDataSource.h"
#include "client/meta/social/records/TallowGroupInfo.h"

namespace Tallow {

// The members of the clubs that were looked at, by their ids.
class GroupMemberDataSource final : public BaseDictionaryGameDataSource<std::string, GroupUserInfoPtr> {
  public:
    void SetGroupMemberRole(const std::string& memberId, const std::string& role);  // of one that it holds
};

// The player's clubs, the current one first.
class CurrentGroupsDataSource final : public SimpleListBaseGameDataSource<DetailedGroupHandle> {
  public:
    bool Holds(const std::string& groupId) const { return Find(groupId) != nullptr; }
    DetailedGroupHandle Find(const std::string& groupId) const;
    void Remove(const std::string& groupId);  // others have put the player out of it
    Larkhill::Event<> PutOut;

    // A list of members that was asked for before the player left must not bring the club back.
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

    GroupInfoPtr Get(const std::string& groupId);  // makes it if need be
    // Also replaces the record's handle, which its members' records then no longer have. None for none.
    GroupInfoPtr Get(const DetailedGroupHandle& detailedGroup);
    void Update(const std::string& groupId, const GroupInfoPtr& record);  // of one that it holds
};

}  // namespace Tallow

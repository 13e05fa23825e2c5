#pragma once

#include <string_view>

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

// What the client knows of one club. All data sources and managers share the same object.
class TallowGroupInfo {
  public:
    using Ids = std::vector<std::string>;

    explicit TallowGroupInfo(std::string groupId) : GroupId(std::move(groupId)) {}

    const Ids& MemberIds() const { return _memberIds; }
    const Ids& JoinRequests() const { return _joinRequests; }
    bool HasMember(const std::string& memberId) const;

    void SetMemberIds(std::optional<Ids> memberIds);  // nullopt is logged, and changes nothing
    void AddMemberId(const std::string& memberId);
    void RemoveMemberId(const std::string& memberId);
    void SetJoinRequests(std::optional<Ids> joinRequests);  // nullopt clears them, and raises no event

    Larkhill::Event<std::string_view> PropertyChanged;  // passes "MemberIds" or "JoinRequests"
    const std::string GroupId;
    DetailedGroupHandle DetailedGroup;  // the latest one, or null
    std::optional<KestrelBridge_GroupJoinOptions> JoinOptions;
    bool IsCurrent = false;

  private:
    Ids _memberIds, _joinRequests;
};
using GroupInfoPtr = std::shared_ptr<TallowGroupInfo>;

// One member of one club.
struct TallowGroupUserInfo {
    KestrelBridge_GroupsGroupUser GroupUser;
    DetailedGroupHandle Group;
};
using GroupUserInfoPtr = std::shared_ptr<TallowGroupUserInfo>;

}  // namespace Tallow

#pragma once

#include <string_view>

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

// Keeps what the client knows of one club, such as its members. All data sources and managers share the same
// object.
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
    DetailedGroupHandle DetailedGroup;  // the club as the SDK has last sent it; null before that
    std::optional<KestrelBridge_GroupJoinOptions> JoinOptions;
    bool IsCurrent = false;

  private:
    void OnChanged(std::string_view property);

    Ids _memberIds, _joinRequests;
};
using GroupInfoPtr = std::shared_ptr<TallowGroupInfo>;

// What the SDK has sent about a member of a club, and the club itself.
struct TallowGroupUserInfo {
    KestrelBridge_GroupsGroupUser GroupUser;
    DetailedGroupHandle Group;
};
using GroupUserInfoPtr = std::shared_ptr<TallowGroupUserInfo>;

}  // namespace Tallow

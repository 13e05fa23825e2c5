#pragma once

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

class TallowError;

// Reports the results of operations on clubs. The events are raised when the data sources have announced what
// the response has changed. Only OnNetworkRequestStatusChange(true) is raised earlier, when a request begins.
struct GroupEvents {
    template <class... Arguments>
    using Event = Larkhill::Event<const Arguments&...>;
    using Error = KestrelErrorHandle;
    using Groups = std::vector<DetailedGroupHandle>;
    using UserId = std::string;

    Event<Groups> GroupSearchSucceeded, GroupRecommendationsSucceeded;
    Event<Error> GroupSearchFailed, GroupRecommendationsFailed;
    Event<> HideGroupRecommendationSucceeded, HideGroupRecommendationFailed;

    Event<> FetchUserGroupsSucceeded, GroupEditSucceeded;
    Event<GroupHandle> GroupCreateSucceeded, GroupJoinSucceeded, GroupJoinRequestSucceeded;
    Event<Error> FetchUserGroupsFailed, GroupEditFailed, GroupCreateFailed, GroupJoinFailed;
    Event<Groups> OwnJoinRequestsFetched;    // passes the clubs that have not answered the player yet
    Event<GroupHandle> GroupLeaveSucceeded;  // raised while the club is still the current one
    Event<GroupHandle, Error> GroupLeaveFailed;

    Event<DetailedGroupHandle> GroupFetchMembersWithDetailsSucceeded,
        GroupFetchMembersPublicProfilesSucceeded;
    // GroupFetchMembersWithDetailsFailed is also raised for an empty response. The error's IsNull() is true
    // then.
    Event<GroupHandle, Error> GroupFetchMembersWithDetailsFailed;
    Event<GroupHandle, TallowError> GroupFetchMembersPublicProfilesFailed;
    Event<GroupHandle> GroupFetchJoinOptionsSucceeded, GroupFetchJoinOptionsFailed;
    Event<GroupHandle> GroupFetchJoinRequestsSucceeded;
    Event<GroupHandle, Error> GroupFetchJoinRequestsFailed;

    Event<GroupHandle, UserId> GroupApproveJoinRequestsSucceeded, GroupDenyJoinRequestsSucceeded,
        GroupPromoteMemberSucceeded, GroupDemoteMemberSucceeded, GroupKickMemberSucceeded;
    Event<GroupHandle, UserId, Error> GroupApproveJoinRequestsFailed, GroupDenyJoinRequestsFailed,
        GroupPromoteMemberFailed, GroupDemoteMemberFailed, GroupKickMemberFailed;

    // True when searching, approving, denying, promoting, demoting or kicking begins, and false when it ends.
    Larkhill::Event<bool /*isInProgress*/> OnNetworkRequestStatusChange;
};

}  // namespace Tallow

#pragma once

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

class TallowError;

// What comes of the operations on clubs. All but the start of a request are raised when the stores have
// announced what the answer changed.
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
    Event<Groups> OwnJoinRequestsFetched;    // the clubs that have not answered the player yet
    Event<GroupHandle> GroupLeaveSucceeded;  // it is still the current club then
    Event<GroupHandle, Error> GroupLeaveFailed;

    Event<DetailedGroupHandle> GroupFetchMembersWithDetailsSucceeded,
        GroupFetchMembersPublicProfilesSucceeded;
    Event<GroupHandle, Error> GroupFetchMembersWithDetailsFailed;  // the error is null for an empty answer
    Event<GroupHandle, TallowError> GroupFetchMembersPublicProfilesFailed;
    Event<GroupHandle> GroupFetchJoinOptionsSucceeded, GroupFetchJoinOptionsFailed;
    Event<GroupHandle> GroupFetchJoinRequestsSucceeded;
    Event<GroupHandle, Error> GroupFetchJoinRequestsFailed;

    Event<GroupHandle, UserId> GroupApproveJoinRequestsSucceeded, GroupDenyJoinRequestsSucceeded,
        GroupPromoteMemberSucceeded, GroupDemoteMemberSucceeded, GroupKickMemberSucceeded;
    Event<GroupHandle, UserId, Error> GroupApproveJoinRequestsFailed, GroupDenyJoinRequestsFailed,
        GroupPromoteMemberFailed, GroupDemoteMemberFailed, GroupKickMemberFailed;

    // Around searching, approving, denying, demoting and kicking.
    Larkhill::Event<bool /*isInProgress*/> OnNetworkRequestStatusChange;
};

}  // namespace Tallow

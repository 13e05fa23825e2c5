#include "client/meta/social/groups/GroupsController.h"

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/records/GroupDataManagers.h"

namespace Tallow {

INJECT_FIELDS(GroupsController, Larkhill::Object, _api, _currentGroups, _namedValues, _notifications,
              _delayer)

void GroupsController::OnInitialize() {
    using Larkhill::Subscribe;
    Subscribe<&GroupsController::OnCreated>(Events().GroupCreateSucceeded, this);
    Subscribe<&GroupsController::OnJoined>(Events().GroupJoinSucceeded, this);
    Subscribe<&GroupsController::OnUserGroupsFetched>(Events().FetchUserGroupsSucceeded, this);
    Subscribe<&GroupsController::OnUserGroupsFailed>(Events().FetchUserGroupsFailed, this);
    Subscribe<&GroupsController::OnMembersFetched>(Events().GroupFetchMembersWithDetailsSucceeded, this);
    Subscribe<&GroupsController::OnMembersFailed>(Events().GroupFetchMembersWithDetailsFailed, this);
    Subscribe<&GroupsController::OnOptionsFetched>(Events().GroupFetchJoinOptionsSucceeded, this);
    Subscribe<&GroupsController::OnOptionsFailed>(Events().GroupFetchJoinOptionsFailed, this);
    Subscribe<&GroupsController::OnJoinRequested>(Events().GroupJoinRequestSucceeded, this);
    Subscribe<&GroupsController::OnJoinFailed>(Events().GroupJoinFailed, this);
    Subscribe<&GroupsController::OnOwnJoinRequestsFetched>(Events().OwnJoinRequestsFetched, this);

    _isEnabled = _namedValues->IsEnabled(NamedThrottles::Groups);
    Subscribe<&GroupsController::OnThrottlesUpdated>(_namedValues->ThrottleStatusesUpdated, this);
    Subscribe<&GroupsController::OnRoleChanged>(_notifications->OnRoleChanged, this);
    Subscribe<&GroupsController::OnJoinRequestAnswered>(_notifications->OnRequestAccepted, this);
    Subscribe<&GroupsController::OnJoinRequestAnswered>(_notifications->OnRequestRejected, this);
    FetchCurrentGroups();
    FetchOwnJoinRequests();  // requests from earlier starts may still be unanswered
}

void GroupsController::FetchCurrentGroups() {
    if (_isEnabled) _api->FetchCurrentUserGroups();
}

void GroupsController::FetchOwnJoinRequests() {
    if (_isEnabled) _api->FetchOwnJoinRequests();
}

void GroupsController::LeaveCurrentClub() {
    if (_currentGroups->CurrentGroupInfo()) LeaveGroup(_currentGroups->CurrentClub());
}

void GroupsController::LeaveGroup(const GroupHandle& group) {
    if (!_isEnabled) return;
    if (!group) return TallowLog::Error(LogCategory::Social, "Trying to leave a NULL group.");
    _api->LeaveGroup(group);
}

void GroupsController::SearchForGroups(const std::string& name, const std::string& groupType,
                                       bool excludeFullClubsInSearch, uint32_t minimumMemberCount,
                                       const KestrelTextMap& filters) {
    if (!_isEnabled) return;
    KestrelBridge_GroupSearchRequest request{.typeId = groupType,
                                             .partialName = name,
                                             .excludeFull = excludeFullClubsInSearch,
                                             .hasMinMemberCount = true,
                                             .minMemberCount = minimumMemberCount};
    for (const auto& [attribute, value] : filters)
        request.attributeFilters.AddFilter(attribute, value);
    _api->SearchGroup(request);
}

void GroupsController::FetchGroupRecommendations(const std::string& groupType,
                                                 const std::string& recommendationModel) {
    using namespace KestrelBridge_GroupRecommendationsConstants;
    if (_isEnabled)
        _api->FetchGroupRecommendations(
            {groupType, MODE_ALL, ORDER_BY_CAPACITY, ORDER_DIR_ASCENDING, recommendationModel});
}

void GroupsController::FetchGroupRecommendationsViaGroupSearch(const std::string& groupType) {
    if (_isEnabled) _api->FetchGroupRecommendationsViaGroupSearch({.typeId = groupType, .excludeFull = true});
}

void GroupsController::CreateGroup(const std::string& groupName, const std::string& groupType,
                                   bool isFreeJoin, const KestrelTextMap& attributes) {
    const KestrelBridge_GroupJoinOptions options{
        .isFreeJoin = isFreeJoin, .canInviteToJoin = true, .canUserRequestMembership = !isFreeJoin};
    _api->CreateGroup({.name = groupName,
                       .shortName = groupName,
                       .groupType = groupType,
                       .JoinOptions = options,
                       .Attributes = attributes});
}

void GroupsController::OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles) {
    const auto groups = throttles.find(NamedThrottles::Groups);
    if (groups == throttles.end()) return;
    _isEnabled = groups->second == ThrottleStatus::Enabled;
    GroupsEnabled(_isEnabled);
}

void GroupsController::OnCreated(const GroupHandle& group) {
    OnGroupCreateSucceeded(group);
    FetchGroupMembersWithDetails(group);
}

void GroupsController::OnJoined(const GroupHandle& group) {
    OnGroupJoinSucceeded(group);
    FetchGroupMembersWithDetails(group);
}

void GroupsController::OnUserGroupsFetched() {
    _lastError = nullptr;
    OnFetchUserGroupsSucceeded();
}

void GroupsController::OnUserGroupsFailed(const KestrelErrorHandle& error) {
    _lastError = error;
    OnFetchUserGroupsFailed(error);
    FetchCurrentGroupsLater();
}

void GroupsController::OnMembersFailed(const GroupHandle& group, const KestrelErrorHandle& error) {
    OnGroupFetchMembersWithDetailsFailed(group->GetGroupId(), error);
    // Fetch the player's own club again, because its screen needs the members. If `own` is null, the player
    // may have just joined this club.
    const GroupInfoPtr own = _currentGroups->CurrentGroupInfo();
    if (!own || own->GroupId == group->GetGroupId()) FetchCurrentGroupsLater();
}

void GroupsController::OnOwnJoinRequestsFetched(const GroupEvents::Groups& groups) {
    _clubsAsked.clear();
    for (const DetailedGroupHandle& group : groups)
        _clubsAsked.insert(group->GetGroupId());
}

// Called when a club has answered a request to join. The request may be another player's.
void GroupsController::OnJoinRequestAnswered() {
    if (_clubsAsked.empty()) return;
    FetchOwnJoinRequests();
    FetchCurrentGroups();
}

// Called when a fetch has failed. Fetches the player's clubs again after a pause.
void GroupsController::FetchCurrentGroupsLater() {
    constexpr float kSecondsToWait = 5;
    _nextFetch.End();
    _delayer->DelayAction({_nextFetch.Of(this), [this] { FetchCurrentGroups(); }}, kSecondsToWait);
}

}  // namespace Tallow

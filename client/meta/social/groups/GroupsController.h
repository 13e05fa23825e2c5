#pragma once

#include <set>

#include "client/foundation/propagation/NonPropagatingGameController.h"
#include "client/meta/social/groups/KestrelGroupsApi.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

class ActionDelayer;
class CurrentGroupsDataManager;
class KestrelGroupNotificationServiceWrapper;

// Screens call this class for everything that the player can do with clubs. A call that is refused, because
// its group is null or because clubs are disabled, raises no event.
class GroupsController final : public NonPropagatingGameController {
    INJECTABLE();

  public:
    static constexpr int32_t MAX_JOIN_REQUEST_COUNT = 100;
    static constexpr char kClubGroupType[] = "club";

    bool IsEnabled() const { return _isEnabled; }  // the switch "Groups"; false before Initialize
    // The error of the last attempt to fetch the player's clubs; null if that was successful.
    const KestrelErrorHandle& LastError() const { return _lastError; }
    // True if the player has asked to join this club, and the club has not answered yet.
    bool HasAskedToJoin(const std::string& clubId) const { return _clubsAsked.contains(clubId); }

    // ---- These do nothing while clubs are disabled.

    void FetchCurrentGroups();
    void FetchOwnJoinRequests();  // updates HasAskedToJoin
    void LeaveCurrentClub();
    void LeaveGroup(const GroupHandle& group);
    void SearchForGroups(const std::string& name, const std::string& groupType, bool excludeFullClubsInSearch,
                         uint32_t minimumMemberCount, const KestrelTextMap& filters);
    void FetchGroupRecommendations(const std::string& groupType, const std::string& recommendationModel);
    void FetchGroupRecommendationsViaGroupSearch(const std::string& groupType);

    // ---- These work even while clubs are disabled.

    void CreateGroup(const std::string& groupName, const std::string& groupType, bool isFreeJoin,
                     const KestrelTextMap& attributes);
    void JoinClub(const GroupHandle& group, const OptionalText& password = {},
                  const OptionalText& inviteUrlKey = {}) {
        _api->JoinGroup(group, password, inviteUrlKey);
    }
    void EditGroup(const DetailedGroupHandle& group, const std::string& groupName, bool isFreeJoin,
                   const KestrelTextMap& attributes) {
        _api->EditGroup(group, groupName, isFreeJoin, attributes);
    }
    void FetchGroupMembersWithDetails(const GroupHandle& group, bool showsErrors = true) {
        _api->FetchMembersWithDetails(group, 0, KestrelGroupsApi::MAX_MEMBER_COUNT, showsErrors);
    }
    void FetchJoinOptions(const GroupHandle& group) { _api->FetchJoinOptions(group); }
    void FetchJoinRequests(const GroupHandle& group) {
        _api->FetchJoinRequests(group, 0, MAX_JOIN_REQUEST_COUNT);
    }
    void ApproveJoinRequest(const GroupHandle& group, const std::string& userId) {
        _api->ApproveJoinRequest(group, userId);
    }
    void DenyJoinRequest(const GroupHandle& group, const std::string& userId) {
        _api->DenyJoinRequest(group, userId);
    }
    void PromoteMember(const GroupHandle& group, const std::string& memberId, const std::string& newRole,
                       bool allowDemotion) {
        _api->PromoteMember(group, memberId, newRole, allowDemotion);
    }
    void DemoteMember(const GroupHandle& group, const std::string& memberId, const std::string& newRole,
                      bool allowDemotion) {
        _api->DemoteMember(group, memberId, newRole, allowDemotion);
    }
    void KickMember(const GroupHandle& group, const std::string& memberId) {
        _api->KickMember(group, memberId);
    }

    // ---- Events. If an event exists both here and in Events(), use the one here.

    GroupEvents& Events() const { return _api->Events; }

    Larkhill::Event<bool> GroupsEnabled;
    Larkhill::Event<const GroupHandle&> OnGroupCreateSucceeded,
        OnGroupJoinSucceeded;  // the members are fetched next
    Larkhill::Event<const std::string& /*clubId*/> OnGroupFetchMembersWithDetailsSucceeded,
        OnGroupFetchJoinOptionsSucceeded, OnGroupFetchJoinOptionsFailed;
    Larkhill::Event<const std::string& /*clubId*/, const KestrelErrorHandle&>
        OnGroupFetchMembersWithDetailsFailed;
    Larkhill::Event<> OnFetchUserGroupsSucceeded;
    Larkhill::Event<const KestrelErrorHandle&> OnFetchUserGroupsFailed;
    Larkhill::Event<> OnNeedRefreshCurrentRole;  // the club's members, or their roles, may have changed

  private:
    void OnInitialize() override;
    void OnThrottlesUpdated(const NamedValueMap<ThrottleStatus>& throttles);
    void OnCreated(const GroupHandle& group);
    void OnJoined(const GroupHandle& group);
    void OnUserGroupsFetched();
    void OnUserGroupsFailed(const KestrelErrorHandle& error);
    void FetchCurrentGroupsLater();
    void OnMembersFetched(const DetailedGroupHandle& group) {
        OnGroupFetchMembersWithDetailsSucceeded(group->GetGroupId());
    }
    void OnMembersFailed(const GroupHandle& group, const KestrelErrorHandle& error);
    void OnOptionsFetched(const GroupHandle& group) { OnGroupFetchJoinOptionsSucceeded(group->GetGroupId()); }
    void OnOptionsFailed(const GroupHandle& group) { OnGroupFetchJoinOptionsFailed(group->GetGroupId()); }
    void OnRoleChanged() { OnNeedRefreshCurrentRole(); }
    void OnJoinRequested(const GroupHandle& group) { _clubsAsked.insert(group->GetGroupId()); }
    // The club may have received the request to join: perhaps only the answer was lost.
    void OnJoinFailed(const KestrelErrorHandle&) { FetchOwnJoinRequests(); }
    void OnOwnJoinRequestsFetched(const GroupEvents::Groups& groups);
    void OnJoinRequestAnswered();

    KestrelGroupsApi* _api = nullptr;
    const CurrentGroupsDataManager* _currentGroups = nullptr;
    INamedValueService* _namedValues = nullptr;
    // A Provider, so that creating this controller doesn't create the wrapper yet: the wrapper listens to the
    // SDK as soon as it exists.
    Larkhill::Provider<KestrelGroupNotificationServiceWrapper> _notifications;
    ActionDelayer* _delayer = nullptr;
    Larkhill::HandleSource _nextFetch;  // owns the fetch that FetchCurrentGroupsLater has delayed
    KestrelErrorHandle _lastError;
    std::set<std::string> _clubsAsked;
    bool _isEnabled = false;
};

}  // namespace Tallow

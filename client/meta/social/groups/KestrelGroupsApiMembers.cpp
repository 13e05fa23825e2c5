#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/groups/KestrelGroupsApi.h"
#include "client/meta/social/personae/PersonaDataManager.h"
#include "client/meta/social/profiles/PublicPlayerInfo.h"
#include "client/meta/social/profiles/PublicProfileApi.h"
#include "client/meta/social/records/GroupDataSources.h"
#include "client/sdkbridge/keystone/KestrelBridge_KeystoneService.h"
#include "shared/dto/PublicProfile.proto.h"

namespace Tallow {

namespace {

using GroupUsers = std::vector<KestrelBridge_GroupsGroupUser>;
using KestrelBridge_KeystoneService::PersonasById;

std::vector<std::string> UserIdsOf(const GroupUsers& users) {
    std::vector<std::string> ids;
    for (const KestrelBridge_GroupsGroupUser& user : users)
        ids.push_back(user.userId);
    return ids;
}

}  // namespace

bool KestrelGroupsApi::IsRefusal(const KestrelErrorHandle& error) {
    return error && !error->IsNull() && error->GetDomain() == KestrelBridge_GroupServerError::ERROR_DOMAIN;
}

bool KestrelGroupsApi::IsUnknownGroup(const KestrelErrorHandle& error) {
    return IsRefusal(error) && error->GetCode() == static_cast<KestrelErrorCode>(20005);
}

struct KestrelGroupsApi::MemberFetch {
    GroupHandle given;
    bool isOfUserGroups = false;  // true if FetchCurrentUserGroups has started this fetch
    bool showsErrors = true;
    int32_t changes = 0;
    int32_t closedJoinRequests = 0;
    DetailedGroupHandle answered;
    Ids memberIds;
    bool isWholeList = false;
};

void KestrelGroupsApi::FetchCurrentUserGroups() {
    const auto onGroups = [this, changes = _currentGroupsDataSource->Changes()](
                              int32_t, int32_t, const std::vector<GroupHandle>& groups,
                              const KestrelErrorHandle& error) {
        // If the player has joined a club since the request, the answer does not show that yet.
        const bool isOutdated = changes != _currentGroupsDataSource->Changes();
        if (error->IsNull() && groups.empty() && !isOutdated && !_currentGroupsDataSource->DataList().empty())
            _currentGroupsDataSource->Remove(_currentGroupsDataSource->DataList().front()->GetGroupId());
        if (!error->IsNull() || groups.empty())
            return AnnounceOutcome(error, Events.FetchUserGroupsSucceeded, Events.FetchUserGroupsFailed);
        FetchMembers({.given = groups.front(), .isOfUserGroups = true, .showsErrors = false}, 0,
                     MAX_MEMBER_COUNT);
    };
    KestrelBridge_GroupService::FetchUserGroups(0, 1, onGroups);
}

void KestrelGroupsApi::FetchMembersWithDetails(const GroupHandle& group, int32_t startIndex, int32_t count,
                                               bool showsErrors) {
    if (group) FetchMembers({.given = group, .showsErrors = showsErrors}, startIndex, count);
}

void KestrelGroupsApi::FetchMembers(MemberFetch fetch, int32_t startIndex, int32_t count) {
    fetch.changes = _currentGroupsDataSource->Changes();
    fetch.closedJoinRequests = _closedJoinRequests;
    const auto onAnswer = [=, this](const DetailedGroupHandle& group, int32_t, int32_t found,
                                    const GroupUsers& members, const KestrelErrorHandle& error) mutable {
        if (IsUnknownGroup(error)) _viewedGroupsCacheDataSource->Remove(fetch.given->GetGroupId());
        if (!error->IsNull() || found <= 0 || group->IsInvalid()) return FailMemberFetch(fetch, error);
        fetch.answered = group;
        fetch.isWholeList = startIndex == 0 && found < count;
        OnMembers(fetch, members);
    };
    fetch.given->FetchMembersWithDetails(startIndex, count, onAnswer);
}

void KestrelGroupsApi::OnMembers(MemberFetch fetch, const GroupUsers& members) {
    fetch.memberIds = UserIdsOf(members);
    for (const KestrelBridge_GroupsGroupUser& member : members)
        _groupMemberDataSource->Add(member.userId,
                                    std::make_shared<TallowGroupUserInfo>(member, fetch.answered));

    KestrelBridge_KeystoneService::RequestPersonaForPersonaIds(
        fetch.memberIds, [this, fetch](const PersonasById& personas, const KestrelErrorHandle& error) {
            if (!error->IsNull() || personas.empty()) return FailMemberFetch(fetch, error);
            _personaDataSource->ApplyDelta(personas);
            StoreMembers(fetch);
            Announce(Events.GroupFetchMembersWithDetailsSucceeded, fetch.answered);
            if (fetch.isOfUserGroups) Announce(Events.FetchUserGroupsSucceeded);
        });
    FetchProfiles(fetch);
}

void KestrelGroupsApi::StoreMembers(const MemberFetch& fetch) {
    const GroupInfoPtr record = _viewedGroupsCacheDataSource->Get(fetch.answered);
    Ids memberIds = fetch.memberIds;
    // Leave out members who were kicked, or have left, while the personas were fetched.
    std::erase_if(memberIds, [this](const std::string& id) {
        return !_groupMemberDataSource->DataDictionary().contains(id);
    });
    // If the player has joined or left a club since the request, the list may not show that yet.
    const std::string ownId = _identity->CurrentPersonaId();
    const bool isCurrent = _currentGroupsDataSource->Holds(record->GroupId);
    if (fetch.changes != _currentGroupsDataSource->Changes()) {
        std::erase(memberIds, ownId);
        if (isCurrent) memberIds.push_back(ownId);
    }
    // If the player has approved a request to join since this fetch began, the list may lack the new member.
    if (fetch.closedJoinRequests == _closedJoinRequests) record->SetMemberIds(memberIds);
    _viewedGroupsCacheDataSource->Add(record->GroupId, record);

    // Update the current groups only if they change, because each update loads the chat again.
    const bool isMember = record->HasMember(ownId);
    if (isMember == isCurrent) return;
    if (isMember) {
        _currentGroupsDataSource->NoteChange();
        // Replaces an earlier club, which the player may have left on another device.
        _currentGroupsDataSource->Override({fetch.answered});
    } else if (fetch.isWholeList) {
        // The club's list no longer contains the player: they were kicked while the chat was disconnected, so
        // no chat message has reported it.
        _currentGroupsDataSource->Remove(record->GroupId);
    }
}

void KestrelGroupsApi::FailMemberFetch(const MemberFetch& fetch, const KestrelErrorHandle& error) {
    if (fetch.isOfUserGroups) return Announce(Events.FetchUserGroupsFailed, error);
    Announce(Events.GroupFetchMembersWithDetailsFailed, fetch.given, error);
}

void KestrelGroupsApi::FetchProfiles(const MemberFetch& fetch) {
    const bool isUnderWay = _publicProfileApi->IsApiBusy() && fetch.memberIds == _profilesAskedFor;
    if (isUnderWay) return;
    // Don't remember a request that shows no errors, or else a later one that shows them would be skipped.
    _profilesAskedFor = fetch.showsErrors ? fetch.memberIds : Ids();
    const auto onAnswer = [this, fetch, changes = _publicProfilesDataSource->Changes()](
                              const GetPublicProfilesEventArgs& answer) {
        if (!answer.Response)
            return Announce(Events.GroupFetchMembersPublicProfilesFailed, fetch.given, answer.TallowError);
        // The response has the player's old name or avatar if the player has changed it since the request.
        const bool isOwnOutdated = changes != _publicProfilesDataSource->Changes();
        for (const ::PublicProfile& profile : answer.Response->publicProfiles())
            if (!isOwnOutdated || profile.PlayerId() != _identity->CurrentPersonaId())
                _publicProfilesDataSource->Add(profile.PlayerId(),
                                               std::make_shared<PublicPlayerInfo>(profile));
        Announce(Events.GroupFetchMembersPublicProfilesSucceeded, fetch.answered);
    };
    const auto request = [=, this] {
        _publicProfileApi->GetPublicPlayerProfiles(fetch.memberIds, onAnswer, fetch.showsErrors);
    };
    _profilesTurn.End();  // cancels the waiting request for an earlier club, which would delay this one
    _publicProfileApi->WhenFree({_profilesTurn.Of(this), request});
}

void KestrelGroupsApi::FetchJoinOptions(const GroupHandle& group) {
    if (!group) return;
    group->FetchJoinOptions([this](const GroupHandle& answered, KestrelBridge_GroupJoinOptions options,
                                   const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupFetchJoinOptionsFailed, answered);
        const GroupInfoPtr record = _viewedGroupsCacheDataSource->Get(answered->GetGroupId());
        record->JoinOptions = options;
        _viewedGroupsCacheDataSource->Add(record->GroupId, record);
        Announce(Events.GroupFetchJoinOptionsSucceeded, answered);
    });
}

void KestrelGroupsApi::FetchJoinRequests(const GroupHandle& group, int32_t startIndex, int32_t count) {
    if (!group) return;
    const auto onUsers = [=, this, closed = _closedJoinRequests](const GroupHandle& answered, int32_t,
                                                                 int32_t, const GroupUsers& users,
                                                                 const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupFetchJoinRequestsFailed, answered, error);
        const Ids userIds = UserIdsOf(users);
        // Ignore errors here: without the names, the requests to join can still be shown.
        KestrelBridge_KeystoneService::RequestPersonaForPersonaIds(
            userIds, [=, this](const PersonasById& personas, const KestrelErrorHandle&) {
                _personaDataSource->ApplyDelta(personas);
                // If the player has answered a request since this fetch began, the list may be outdated.
                if (closed != _closedJoinRequests) return FetchJoinRequests(group, startIndex, count);
                const GroupInfoPtr record = _viewedGroupsCacheDataSource->Get(answered->GetGroupId());
                record->SetJoinRequests(userIds);
                _viewedGroupsCacheDataSource->Update(record->GroupId, record);
                Announce(Events.GroupFetchJoinRequestsSucceeded, answered);
            });
    };
    group->FetchJoinRequests(startIndex, count, onUsers);
}

void KestrelGroupsApi::DropJoinRequest(const GroupHandle& group, const std::string& userId) {
    ++_closedJoinRequests;
    const GroupInfoPtr record = _viewedGroupsCacheDataSource->Get(group->GetGroupId());
    Ids others = record->JoinRequests();
    std::erase(others, userId);
    record->SetJoinRequests(others);
}

void KestrelGroupsApi::ApproveJoinRequest(const GroupHandle& group, const std::string& userId) {
    if (!group) return;
    Events.OnNetworkRequestStatusChange(true);
    group->ApproveJoinRequest(userId, [this](const GroupHandle& answered, const std::string& userId,
                                             const KestrelErrorHandle& error) {
        if (error->IsNull()) {
            DropJoinRequest(answered, userId);
            _viewedGroupsCacheDataSource->Get(answered->GetGroupId())->AddMemberId(userId);
        }
        AnnounceEndOfRequest();
        AnnounceOutcome(error, Events.GroupApproveJoinRequestsSucceeded,
                        Events.GroupApproveJoinRequestsFailed, answered, userId);
    });
}

void KestrelGroupsApi::DenyJoinRequest(const GroupHandle& group, const std::string& userId) {
    if (!group) return;
    Events.OnNetworkRequestStatusChange(true);
    group->DenyJoinRequest(userId, [this](const GroupHandle& answered, const std::string& userId,
                                          const KestrelErrorHandle& error) {
        if (error->IsNull()) DropJoinRequest(answered, userId);
        AnnounceEndOfRequest();
        AnnounceOutcome(error, Events.GroupDenyJoinRequestsSucceeded, Events.GroupDenyJoinRequestsFailed,
                        answered, userId);
    });
}

void KestrelGroupsApi::PromoteMember(const GroupHandle& group, const std::string& memberId,
                                     const std::string& newRole, bool allowDemotion) {
    SetRole(group, memberId, newRole, allowDemotion, Events.GroupPromoteMemberSucceeded,
            Events.GroupPromoteMemberFailed);
}

void KestrelGroupsApi::DemoteMember(const GroupHandle& group, const std::string& memberId,
                                    const std::string& newRole, bool allowDemotion) {
    SetRole(group, memberId, newRole, allowDemotion, Events.GroupDemoteMemberSucceeded,
            Events.GroupDemoteMemberFailed);
}

template <class Success, class Failure>
void KestrelGroupsApi::SetRole(const GroupHandle& group, const std::string& memberId,
                               const std::string& newRole, bool allowDemotion, Success& succeeded,
                               Failure& failed) {
    if (!group) return;
    Events.OnNetworkRequestStatusChange(true);
    const auto onAnswer = [=, this, &succeeded, &failed](const KestrelErrorHandle& error) {
        if (error->IsNull()) _groupMemberDataSource->SetGroupMemberRole(memberId, newRole);
        AnnounceEndOfRequest();
        AnnounceOutcome(error, succeeded, failed, group, memberId);
    };
    group->UpdateUserRole(memberId, newRole, allowDemotion, onAnswer);
}

void KestrelGroupsApi::KickMember(const GroupHandle& group, const std::string& memberId) {
    if (!group) return;
    Events.OnNetworkRequestStatusChange(true);
    group->RemoveUser(memberId, [=, this](const GroupHandle& answered, const std::string& userId,
                                          const KestrelErrorHandle& error) {
        if (error->IsNull()) {
            _viewedGroupsCacheDataSource->Get(group->GetGroupId())->RemoveMemberId(memberId);
            _groupMemberDataSource->Remove(memberId);
        }
        AnnounceEndOfRequest();
        AnnounceOutcome(error, Events.GroupKickMemberSucceeded, Events.GroupKickMemberFailed, answered,
                        userId);
    });
}

}  // namespace Tallow

#pragma once

#include "client/meta/social/groups/GroupEvents.h"
#include "client/network/calls/BaseServerApi.h"
#include "client/sdkbridge/social/KestrelBridge_GroupService.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class CurrencyDataSource;
class CurrentGroupsDataSource;
class GroupMemberDataSource;
class GroupsViewedCacheDataSource;
class IIdentityProvider;
class InventoryDataSource;
class NewSeedDonationDataManager;
class PersonaDataSource;
class PublicProfileApi;
class PublicProfilesDataSource;

// Makes all calls to the SDK's clubs. It stores the responses in the data sources, and reports the results
// through events. An operation does nothing if its group is null.
class KestrelGroupsApi final : public BaseServerApi {
    INJECTABLE();

  public:
    static constexpr int32_t MAX_MEMBER_COUNT = 100;

    // True if the group server has refused the request. False if, for example, the network has failed.
    static bool IsRefusal(const KestrelErrorHandle& error);
    // True if the error says that the group doesn't exist, for example because its last member has left.
    static bool IsUnknownGroup(const KestrelErrorHandle& error);

    void SearchGroup(const KestrelBridge_GroupSearchRequest& request);
    void FetchGroupRecommendations(const KestrelBridge_GroupRecommendationsRequest& request);
    void FetchGroupRecommendationsViaGroupSearch(const KestrelBridge_GroupSearchRequest& request);
    void HideGroupRecommendation(const std::string& groupId);

    // Shows no errors, because the game calls this regularly by itself.
    void FetchCurrentUserGroups();
    void CreateGroup(const KestrelBridge_GroupCreateParams& createParams);
    void EditGroup(const DetailedGroupHandle& group, const std::string& groupName, bool isFreeJoin,
                   const KestrelTextMap& attributes);
    void JoinGroup(const GroupHandle& group, const OptionalText& password, const OptionalText& inviteKey);
    void FetchOwnJoinRequests();  // a failure raises no event
    void LeaveGroup(const GroupHandle& group);

    // Fetches the members of a club. If the player is a member, the club becomes the player's current club.
    // `showsErrors` tells whether a dialog opens if the members' profiles can't be fetched.
    void FetchMembersWithDetails(const GroupHandle& group, int32_t startIndex, int32_t count,
                                 bool showsErrors = true);
    void FetchJoinOptions(const GroupHandle& group);
    void FetchJoinRequests(const GroupHandle& group, int32_t startIndex, int32_t count);
    void ApproveJoinRequest(const GroupHandle& group, const std::string& userId);
    void DenyJoinRequest(const GroupHandle& group, const std::string& userId);
    void PromoteMember(const GroupHandle& group, const std::string& memberId, const std::string& newRole,
                       bool allowDemotion);
    void DemoteMember(const GroupHandle& group, const std::string& memberId, const std::string& newRole,
                      bool allowDemotion);
    void KickMember(const GroupHandle& group, const std::string& memberId);

    GroupEvents Events;

  private:
    struct MemberFetch;
    using Ids = std::vector<std::string>;

    template <class... Parameters, class... Values>
    void Announce(Larkhill::Event<Parameters...>& event, Values... values) {
        EnqueuePostPropagationEvent([&event, values...] { event(values...); });
    }
    // Raises `succeeded` if there was no error, and otherwise `failed`. Both events pass `values`, and
    // `failed` also passes the error.
    template <class Success, class Failure, class... Values>
    void AnnounceOutcome(const KestrelErrorHandle& error, Success& succeeded, Failure& failed,
                         Values... values) {
        if (error->IsNull())
            Announce(succeeded, values...);
        else
            Announce(failed, values..., error);
    }
    void AnnounceEndOfRequest() { Announce(Events.OnNetworkRequestStatusChange, false); }

    template <class Success, class Failure>
    void SetRole(const GroupHandle& group, const std::string& memberId, const std::string& newRole,
                 bool allowDemotion, Success& succeeded, Failure& failed);

    Larkhill::ObjectHandle NewSearch();
    void SearchRecommended(const KestrelBridge_GroupSearchRequest& request, int32_t count);
    void OnCreated(const GroupHandle& group);
    void OnJoined(const GroupHandle& group);
    void OpenOwnGroupOr(Larkhill::Action<> onNone);
    void OnNotJoined(const GroupHandle& group, const KestrelErrorHandle& error);
    void OnLeft(const GroupHandle& group);
    // Passes the player's group to `onAnswer`: null if they are in none, nullopt if it can't be fetched.
    void FetchOwnGroup(Larkhill::Action<const std::optional<GroupHandle>&> onAnswer);
    void SynchronizeGroups();
    void FetchMembers(MemberFetch fetch, int32_t startIndex, int32_t count);
    void OnMembers(MemberFetch fetch, const std::vector<KestrelBridge_GroupsGroupUser>& members);
    void StoreMembers(const MemberFetch& fetch);
    void FailMemberFetch(const MemberFetch& fetch, const KestrelErrorHandle& error);
    void FetchProfiles(const MemberFetch& fetch);
    void DropJoinRequest(const GroupHandle& group, const std::string& userId);

    const IIdentityProvider* _identity = nullptr;
    CurrentGroupsDataSource* _currentGroupsDataSource = nullptr;
    GroupsViewedCacheDataSource* _viewedGroupsCacheDataSource = nullptr;
    GroupMemberDataSource* _groupMemberDataSource = nullptr;
    PersonaDataSource* _personaDataSource = nullptr;
    InventoryDataSource* _inventoryDataSource = nullptr;
    CurrencyDataSource* _currencyDataSource = nullptr;
    PublicProfileApi* _publicProfileApi = nullptr;
    PublicProfilesDataSource* _publicProfilesDataSource = nullptr;
    AskForSeedsInfoDataManager* _askForSeedsInfoDataManager = nullptr;
    NewSeedDonationDataManager* _newSeedDonationDataManager = nullptr;

    int32_t _closedJoinRequests = 0;       // counts the join requests that the player has answered
    Ids _profilesAskedFor;                 // the members whose profiles were requested last
    Larkhill::HandleSource _latestSearch;  // the latest search or request for recommendations
    Larkhill::HandleSource _profilesTurn;  // owns the request for profiles that waits until the API is free
};

}  // namespace Tallow

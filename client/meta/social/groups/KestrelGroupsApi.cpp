#include "client/meta/social/groups/KestrelGroupsApi.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/economy/currency/CurrencyDataSource.h"
#include "client/meta/economy/items/InventoryDataSource.h"
#include "client/meta/social/records/ClubRoles.h"
#include "client/meta/social/records/GroupDataSources.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/namedvalues/INamedValueService.h"
#include "shared/dto/GroupsDTO.proto.h"
#include "shared/dto/Inventory.proto.h"

namespace Tallow {

// This file finds, creates, joins and leaves clubs. KestrelGroupsApiMembers.cpp handles their members.

namespace {

constexpr int32_t kMaxSearchResults = 20;
// The attribute that holds a copy of the group's id, because a search can't filter by the id itself.
constexpr char kGroupIdAttribute[] = "groupid";

}  // namespace

INJECT_FIELDS(KestrelGroupsApi, BaseServerApi, _identity, _currentGroupsDataSource,
              _viewedGroupsCacheDataSource, _groupMemberDataSource, _personaDataSource, _inventoryDataSource,
              _currencyDataSource, _publicProfileApi, _publicProfilesDataSource, _askForSeedsInfoDataManager,
              _newSeedDonationDataManager)

void KestrelGroupsApi::SearchGroup(const KestrelBridge_GroupSearchRequest& request) {
    Events.OnNetworkRequestStatusChange(true);
    const auto onFound = [this, search = NewSearch()](int32_t, int32_t, const GroupEvents::Groups& groups,
                                                      const KestrelErrorHandle& error) {
        AnnounceEndOfRequest();
        if (!search.Get()) return;
        if (!error->IsNull()) return Announce(Events.GroupSearchFailed, error);
        Announce(Events.GroupSearchSucceeded, groups);
    };
    KestrelBridge_GroupService::SearchGroup(request, 0, kMaxSearchResults, onFound);
}

Larkhill::ObjectHandle KestrelGroupsApi::NewSearch() {
    _latestSearch.End();
    return _latestSearch.Of(this);
}

void KestrelGroupsApi::FetchGroupRecommendations(const KestrelBridge_GroupRecommendationsRequest& request) {
    namespace Keys = KestrelBridge_GroupRecommendationsConstants;
    const auto onAnswer = [this, typeId = request.groupTypeId](const JsonNode& data,
                                                               const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupRecommendationsFailed, error);
        const JsonNode& recommended = data[Keys::RECOMMENDATIONS];
        if (recommended.IsNull()) return;
        if (recommended.Elements().empty())
            return Announce(Events.GroupRecommendationsSucceeded, GroupEvents::Groups());

        KestrelBridge_GroupSearchRequest search{
            .searchCondition = KestrelBridge_GroupSearchRequest::SearchCondition::OR, .typeId = typeId};
        for (const JsonNode& group : recommended.Elements())
            search.attributeFilters.AddFilter(kGroupIdAttribute, group[Keys::GROUP_ID].Value());
        SearchRecommended(search, recommended.Elements().size());
    };
    KestrelBridge_GroupService::FetchGroupRecommendations(request, {NewSearch(), onAnswer});
}

void KestrelGroupsApi::FetchGroupRecommendationsViaGroupSearch(
    const KestrelBridge_GroupSearchRequest& request) {
    NewSearch();
    SearchRecommended(request, kMaxSearchResults);
}

void KestrelGroupsApi::SearchRecommended(const KestrelBridge_GroupSearchRequest& request, int32_t count) {
    const auto onFound = [this](int32_t, int32_t, const GroupEvents::Groups& groups,
                                const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupRecommendationsFailed, error);
        Announce(Events.GroupRecommendationsSucceeded, groups);
    };
    KestrelBridge_GroupService::SearchGroup(request, 0, count, {_latestSearch.Of(this), onFound});
}

void KestrelGroupsApi::HideGroupRecommendation(const std::string& groupId) {
    KestrelBridge_GroupService::HideGroupRecommendation(
        groupId, [this](const JsonNode&, const KestrelErrorHandle& error) {
            Announce(error->IsNull() ? Events.HideGroupRecommendationSucceeded
                                     : Events.HideGroupRecommendationFailed);
        });
}

void KestrelGroupsApi::CreateGroup(const KestrelBridge_GroupCreateParams& createParams) {
    KestrelBridge_GroupService::CreateGroup(
        createParams, [this](const GroupHandle& group, const KestrelErrorHandle& error) {
            if (error->IsNull()) return OnCreated(group);
            OpenOwnGroupOr([=, this] { Announce(Events.GroupCreateFailed, error); });
        });
}

void KestrelGroupsApi::OnCreated(const GroupHandle& group) {
    group->SetAttribute(kGroupIdAttribute, group->GetGroupId(), [](const KestrelErrorHandle& error) {
        if (!error->IsNull()) TallowLog::Error(LogCategory::Kestrel, error->GetReason());
    });
    SynchronizeGroups();
    Announce(Events.GroupCreateSucceeded, group);
}

void KestrelGroupsApi::EditGroup(const DetailedGroupHandle& group, const std::string& groupName,
                                 bool isFreeJoin, const KestrelTextMap& attributes) {
    if (!group) return;
    const auto onOptionsSet = [this](const KestrelErrorHandle& error) {
        AnnounceOutcome(error, Events.GroupEditSucceeded, Events.GroupEditFailed);
    };
    const auto onAttributesSet = [=, this](const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupEditFailed, error);
        const KestrelBridge_GroupsGroupDetails details = group->GetDetails();
        group->UpdateJoinOptions(isFreeJoin, details.canInviteToJoin, details.isPasswordProtected,
                                 !isFreeJoin, onOptionsSet);
    };
    group->UpdateName(groupName, [=, this](const KestrelErrorHandle& error) {
        if (!error->IsNull()) return Announce(Events.GroupEditFailed, error);
        group->SetAttributes(attributes, onAttributesSet);
        group->UpdateShortName(groupName, nullptr);
    });
}

void KestrelGroupsApi::JoinGroup(const GroupHandle& group, const OptionalText& password,
                                 const OptionalText& inviteKey) {
    if (!group) return;
    const auto onAnswer = [this, group](const GroupHandle&, const std::string&,
                                        KestrelBridge_JoinResult result, const KestrelErrorHandle& error) {
        if (error->IsNull() && result == KestrelBridge_JoinResult::JOINED)
            OnJoined(group);
        else if (error->IsNull() && result == KestrelBridge_JoinResult::PENDING_APPROVAL)
            Announce(Events.GroupJoinRequestSucceeded, group);
        else
            OpenOwnGroupOr([=, this] { OnNotJoined(group, error); });
    };
    group->Join(password, inviteKey, onAnswer);
}

void KestrelGroupsApi::OnJoined(const GroupHandle& group) {
    SynchronizeGroups();
    Announce(Events.GroupJoinSucceeded, group);
}

// Called when joining or founding a group has failed. The player may be in a group nevertheless, if only the
// answer was lost, or if another group has just approved their request. Calls `onNone` if no group is found.
void KestrelGroupsApi::OpenOwnGroupOr(Larkhill::Action<> onNone) {
    FetchOwnGroup([=, this](const std::optional<GroupHandle>& group) {
        if (!group || !*group) return onNone();
        const bool isFounder = (*group)->GetRole() == ClubRoles::Leader.GroupsRole;  // new members never lead
        isFounder ? OnCreated(*group) : OnJoined(*group);
    });
}

// Raises GroupJoinFailed, unless the group has received the player's request and only the answer was lost.
void KestrelGroupsApi::OnNotJoined(const GroupHandle& group, const KestrelErrorHandle& error) {
    const auto onRequests = [=, this](int32_t, int32_t, const GroupEvents::Groups& asked,
                                      const KestrelErrorHandle&) {
        const bool hasAsked =
            std::ranges::count(asked, group->GetGroupId(), &KestrelBridge_GroupsGroup::GetGroupId) > 0;
        if (hasAsked) return Announce(Events.GroupJoinRequestSucceeded, group);
        Announce(Events.GroupJoinFailed, error);
    };
    KestrelBridge_GroupService::FetchUserJoinRequests(0, kMaxSearchResults, onRequests);
}

void KestrelGroupsApi::FetchOwnGroup(Larkhill::Action<const std::optional<GroupHandle>&> onAnswer) {
    const auto onGroups = [=, this](int32_t, int32_t, const std::vector<GroupHandle>& groups,
                                    const KestrelErrorHandle& error) {
        if (error->IsNull()) return onAnswer(groups.empty() ? nullptr : groups.front());
        Announce(Events.FetchUserGroupsFailed, error);  // first, because it sets GroupsController::LastError
        onAnswer(std::nullopt);
    };
    KestrelBridge_GroupService::FetchUserGroups(0, 1, onGroups);
}

void KestrelGroupsApi::FetchOwnJoinRequests() {
    KestrelBridge_GroupService::FetchUserJoinRequests(
        0, kMaxSearchResults,
        [this](int32_t, int32_t, const GroupEvents::Groups& groups, const KestrelErrorHandle& error) {
            if (error->IsNull()) Announce(Events.OwnJoinRequestsFetched, groups);
        });
}

void KestrelGroupsApi::LeaveGroup(const GroupHandle& group) {
    if (!group) return;
    group->Leave(
        [this, group](const GroupHandle& answered, const std::string&, const KestrelErrorHandle& error) {
            if (error->IsNull()) return OnLeft(group);
            // Find out whether the player is still in the group: perhaps only the answer was lost.
            FetchOwnGroup([=, this](const std::optional<GroupHandle>& own) {
                const bool hasLeft = own && (!*own || (*own)->GetGroupId() != group->GetGroupId());
                if (hasLeft) return OnLeft(group);
                Announce(Events.GroupLeaveFailed, answered, error);
            });
        });
}

void KestrelGroupsApi::OnLeft(const GroupHandle& group) {
    _currentGroupsDataSource->NoteChange();
    _askForSeedsInfoDataManager->Clear();
    _newSeedDonationDataManager->Clear();
    EnqueuePostPropagationEvent([this, group] {
        SynchronizeGroups();
        _currentGroupsDataSource->Override({});
        Announce(Events.GroupLeaveSucceeded, group);
    });
}

// Asks the game server to synchronize the player's clubs, and applies the resulting changes to the inventory.
// Ignores failures, because the call is stored, and sent again at the next start.
void KestrelGroupsApi::SynchronizeGroups() {
    using RequestSynchronizeGroupsServerCall =
        GameServerCall<SynchronizeGroupsRequest, SynchronizeGroupsResponse>;
    const auto onSuccess = [this](const RequestSynchronizeGroupsServerCall::Response& response) {
        if (!response || !response->HasInventoryDelta()) return;
        _inventoryDataSource->Update(response->inventoryDelta().ChangedItemTotals());
        _currencyDataSource->Update(response->inventoryDelta().ChangedCurrencyTotals());
    };
    GameServerCallFactory::Instance<RequestSynchronizeGroupsServerCall>(
        UriFor(NamedStrings::SynchronizeGroupsUrl))
        ->Start({}, onSuccess, [](const TallowError&) {}, HttpMethod::Post);
}

}  // namespace Tallow

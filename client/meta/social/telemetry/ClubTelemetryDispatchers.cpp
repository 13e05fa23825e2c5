#include "client/meta/social/telemetry/ClubTelemetryDispatchers.h"

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/groups/GroupsController.h"
#include "client/meta/social/records/GroupDataManagers.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

namespace {

struct GroupBeaconEvent final : Tracking::BeaconEvent {
    GroupBeaconEvent(const std::string& groupId, const std::string& memberId,
                     const std::vector<std::string>& memberIds, const std::string& status,
                     const std::string& role)
        : BeaconEvent("group") {
        JsonNode members = JsonNode::Array();
        for (const std::string& id : memberIds) {
            JsonNode& member = members.Add(JsonNode::Object());
            member.Set("pidt", "persona");
            member.Set("pid", id);
        }
        addRequiredParameterAsString("class", "club");
        addRequiredParameterAsString("group_id", groupId);
        addRequiredParameterAsString("member_id", memberId);
        addRequiredParameterAsString("member_type", "persona");
        addRequiredParameterAsJsonNode("members", members);
        addRequiredParameterAsString("status", status);
        addRequiredParameterAsString("status_code", role);
        addRequiredParameterAsString("type", "strong");
    }
};

struct AskForSeedsBeaconEvent final : Tracking::BeaconEvent {
    AskForSeedsBeaconEvent(const std::string& groupId, int32_t plantId, const std::string& seedAlias,
                           int32_t seedCount)
        : BeaconEvent("soc_message") {
        JsonNode items = JsonNode::Object();
        JsonNode& seed = items.Set("consumable", JsonNode::Array()).Add(JsonNode::Object());
        seed.Set("seed_id", plantId);
        seed.Set("seed_name", seedAlias);
        seed.Set("quantity", seedCount);
        addRequiredParameterAsString("content_type", "seeds");
        addRequiredParameterAsUInt("count", seedCount);
        addRequiredParameterAsString("format", "text");
        addRequiredParameterAsJsonNode("items", items);
        addRequiredParameterAsString("network", "Vantor");
        addRequiredParameterAsString("placement", "clubs");
        addRequiredParameterAsStringArray("recipient_id", {groupId});
        addRequiredParameterAsString("recipient_type", "group");
        addRequiredParameterAsString("status", "sent");
        addRequiredParameterAsString("type", "request seeds");
    }
};

// The names that the telemetry has for the values of the enum Deed, in the order of that enum.
constexpr const char* kGroupStatuses[] = {"create", "join", "request_membership", "leave",         "promote",
                                          "demote", "kick", "request_accepted",   "request_denied"};

}  // namespace

INJECT_FIELDS(GroupTelemetryDispatcher, BaseTelemetryDispatcher, _groups, _viewedGroups, _playerInfos,
              _identity)
INJECT_FIELDS(SeedDonationTelemetryDispatcher, BaseTelemetryDispatcher, _currentGroups, _requests, _plants,
              _identity)

void GroupTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Larkhill::Subscribe;
    using Self = GroupTelemetryDispatcher;
    GroupEvents& events = _groups->Events();
    Subscribe<&Self::OnDone<kCreate>>(_groups->OnGroupCreateSucceeded, this);
    Subscribe<&Self::OnDone<kJoin>>(_groups->OnGroupJoinSucceeded, this);
    Subscribe<&Self::OnDone<kRequestMembership>>(events.GroupJoinRequestSucceeded, this);
    Subscribe<&Self::OnDone<kLeave>>(events.GroupLeaveSucceeded, this);
    Subscribe<&Self::OnDone<kPromote, std::string>>(events.GroupPromoteMemberSucceeded, this);
    Subscribe<&Self::OnDone<kDemote, std::string>>(events.GroupDemoteMemberSucceeded, this);
    Subscribe<&Self::OnDone<kKick, std::string>>(events.GroupKickMemberSucceeded, this);
    Subscribe<&Self::OnDone<kAccept, std::string>>(events.GroupApproveJoinRequestsSucceeded, this);
    Subscribe<&Self::OnDone<kDeny, std::string>>(events.GroupDenyJoinRequestsSucceeded, this);
    Subscribe<&Self::OnViewedGroupsUpdated>(_viewedGroups->DataUpdated(), this);
    onInitialized();
}

void GroupTelemetryDispatcher::Note(Deed deed, const std::string& groupId) {
    if (deed == kCreate || deed == kJoin)
        _waitingForMembers.emplace_back(deed, groupId);
    else
        Log(deed, groupId);
}

void GroupTelemetryDispatcher::OnViewedGroupsUpdated(const std::vector<std::string>& groupIds) {
    std::erase_if(_waitingForMembers, [&](const auto& waiting) {
        const bool hasCome = std::ranges::count(groupIds, waiting.second) > 0;
        if (hasCome) Log(waiting.first, waiting.second);
        return hasCome;
    });
}

void GroupTelemetryDispatcher::Log(Deed deed, const std::string& groupId) {
    const std::string playerId = _identity->CurrentPersonaId();
    const auto& viewed = _viewedGroups->ViewedGroups();
    const PlayerInfoPtr player = _playerInfos->Find(playerId);
    const auto& defaultRole = deed == kCreate ? ClubRoles::Leader : ClubRoles::DefaultClubRoleDefinition;
    LogEvent(GroupBeaconEvent(
        groupId, playerId, viewed.contains(groupId) ? viewed.at(groupId)->MemberIds() : std::vector{playerId},
        kGroupStatuses[deed], (player ? player->ClubRoleDefinition() : defaultRole).GroupsRole));
}

void SeedDonationTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&SeedDonationTelemetryDispatcher::OnRequestsUpdated>(_requests->DataUpdated(), this);
    onInitialized();
}

void SeedDonationTelemetryDispatcher::OnRequestsUpdated(const std::vector<std::string>&) {
    const DetailedGroupHandle club = _currentGroups->CurrentClub();
    const SeedRequestPtr own = _requests->Find(_identity->CurrentPersonaId());
    if (const PlantInfo* plant =
            club && own ? _plants->GetPlantInfoBySeedItemAlias(own->SeedItemId) : nullptr)
        LogEvent(AskForSeedsBeaconEvent(club->GetGroupId(), plant->UnitId(), own->SeedItemId,
                                        own->RequestedCount));
}

}  // namespace Tallow

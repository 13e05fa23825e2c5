#include "client/meta/social/groups/KestrelSocialWrappers.h"
#include "client/meta/social/models/ClubListState.h"
#include "client/meta/social/models/ClubMemberModel.h"
#include "client/meta/social/models/ClubModel.h"
#include "client/meta/social/screens/ClubScreenDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the player's own club and what their role allows, and lets them leave the club.
class CurrentClubDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _notices, _playerInfos);

    void Initialize() override {
        _record = _currentGroups->CurrentGroupInfo();
        if (!_record) return;
        Larkhill::Subscribe<&CurrentClubDataProvider::OnRecordChanged>(_record->PropertyChanged, this);
        Larkhill::Subscribe<&CurrentClubDataProvider::OnPlayersUpdated>(_playerInfos->DataUpdated(), this);
        Larkhill::Subscribe<&CurrentClubDataProvider::FetchClub>(_groups->Events().GroupEditSucceeded, this);
        Larkhill::Subscribe<&CurrentClubDataProvider::FetchJoinRequests>(_notices->OnJoinRequested, this);
        Larkhill::Subscribe<&CurrentClubDataProvider::FetchJoinRequests>(_notices->OnRequestRejected, this);
        // Fetch the requests again after each fetch of the members. The last fetch may have failed, or have
        // dropped the request of a removed member who still counted as a member.
        Larkhill::Subscribe<&CurrentClubDataProvider::FetchJoinRequests>(_groups->OnFetchUserGroupsSucceeded,
                                                                         this);
        ReportFailures<ClientErrorCode::ClubsLeaveClubFailed>(_groups->Events().GroupLeaveFailed);
        AddActionListener<&CurrentClubDataProvider::OnLeave>("LeaveClub", this);
        OnRecordChanged({});
        OnPlayersUpdated({});
    }

    // Fetches the club again, because an old handle may not show later changes.
    void FetchClub() { _groups->FetchGroupMembersWithDetails(_currentGroups->CurrentClub()); }

    void FetchJoinRequests() {
        if (_canViewPetitions->AsBool()) _groups->FetchJoinRequests(_currentGroups->CurrentClub());
    }

    void OnRecordChanged(std::string_view) {
        _club->SetValue(_record->DetailedGroup);
        _club->SetMemberCount(_record->MemberIds().size());
        _joinRequestCount->SetValue(_record->JoinRequests().size());
    }

    void OnPlayersUpdated(const std::vector<std::string>&) {
        const PlayerInfoPtr local = _playerInfos->TryGetLocalPlayerInfo();
        const ClubRoles::ClubRoleDefinition& role = local ? local->ClubRoleDefinition() : ClubRoles::Member;
        if (role.CanViewPetitions && !_canViewPetitions->AsBool())
            _groups->FetchJoinRequests(_currentGroups->CurrentClub());
        _role->SetValue(role.LocKey);
        _canEdit->SetValue(role.CanUpdateName && role.CanSetAttributes);
        _canViewPetitions->SetValue(role.CanViewPetitions);
    }

    void OnLeave() {
        const auto leave = [this] {
            // LeaveCurrentClub does nothing while clubs are disabled, so no answer would arrive.
            if (!_groups->IsEnabled()) return;
            WaitForClubChange();
            _groups->LeaveCurrentClub();
        };
        const PlayerInfoPtr local = _playerInfos->TryGetLocalPlayerInfo();
        const bool hasRank = local && local->ClubRoleDefinition().Role > ClubRole::Member;
        const bool isLast = _record->MemberIds().size() == 1;
        Ask({.Title = "CLUBS_LEAVE_TITLE",
             .Message = isLast    ? "CLUBS_LEAVE_LAST_QUESTION"
                        : hasRank ? "CLUBS_LEAVE_QUESTION"
                                  : "CLUBS_LEAVE_MEMBER_QUESTION"},
            {{.ButtonText = "CLUBS_LEAVE", .ButtonCallback = {this, leave}, .IsLoss = true}, {"CLUBS_STAY"}});
    }

    KestrelGroupNotificationServiceWrapper* _notices = nullptr;
    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    GroupInfoPtr _record;
    ModelRef<ClubModel> _club = AddModel(NewModel<ClubModel>("CurrentClub", nullptr));
    ModelRef<StringModel> _role = AddModel(StringModel::Create("OwnClubRole", "", true));
    ModelRef<BoolModel> _canEdit = AddModel(BoolModel::Create("CanEditClub"));
    ModelRef<BoolModel> _canViewPetitions = AddModel(BoolModel::Create("CanViewJoinRequests"));
    ModelRef<IntModel> _joinRequestCount = AddModel(IntModel::Create("JoinRequestCount"));
};
AUTHORED(CurrentClubDataProvider, UIDataProviderBase);

// Provides the requests to join the player's club. The name of each row is the user's id. An answered request
// keeps its row until the page closes, because otherwise the next row would move under the player's finger.
class ClubJoinRequestsDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _playerInfos);

    void Initialize() override {
        _record = _currentGroups->CurrentGroupInfo();
        if (!_record) return;
        GroupEvents& events = _groups->Events();
        Larkhill::Subscribe<&ClubJoinRequestsDataProvider::OnFetched>(events.GroupFetchJoinRequestsSucceeded,
                                                                      this);
        Larkhill::Subscribe<&ClubJoinRequestsDataProvider::OnRecordChanged>(_record->PropertyChanged, this);
        Larkhill::Subscribe<&ClubJoinRequestsDataProvider::OnPlayersUpdated>(_playerInfos->DataUpdated(),
                                                                             this);
        ReportFailures<ClientErrorCode::ClubsFetchJoinRequestsFailed>(events.GroupFetchJoinRequestsFailed);
        ReportFailures<ClientErrorCode::ClubsApproveJoinRequestFailed>(events.GroupApproveJoinRequestsFailed);
        ReportFailures<ClientErrorCode::ClubsDenyJoinRequestFailed>(events.GroupDenyJoinRequestsFailed);
        AddDataActionListener<&ClubJoinRequestsDataProvider::OnApprove>("ApproveJoinRequest", this);
        AddDataActionListener<&ClubJoinRequestsDataProvider::OnDeny>("DenyJoinRequest", this);
        ShowRequests();
        _groups->FetchJoinRequests(_record->DetailedGroup);
    }

    void OnFetched(const GroupHandle&) {
        _state->SetValue(ClubListState::Known);
        ShowRequests();
    }
    void Report(ClientErrorCode code, const KestrelErrorHandle& error) override {
        const bool isFetch = code == ClientErrorCode::ClubsFetchJoinRequestsFailed;
        // Report only the failure of the first fetch. Later fetches only update the page.
        if (isFetch && _state->Get() != ClubListState::Loading) return;
        if (isFetch) _state->SetValue(ClubListState::Failed);
        // If approving or denying has failed, the request may no longer be open. So fetch the requests again.
        if (!isFetch) _groups->FetchJoinRequests(_record->DetailedGroup);
        ClubScreenDataProvider::Report(code, error);
    }
    void OnRecordChanged(std::string_view) { ShowRequests(); }
    void OnPlayersUpdated(const std::vector<std::string>&) {
        const PlayerInfoPtr local = _playerInfos->TryGetLocalPlayerInfo();
        if (local && !local->ClubRoleDefinition().CanViewPetitions) Navigate("back");
    }
    void OnApprove(GroupMemberModel& row) { _groups->ApproveJoinRequest(_record->DetailedGroup, row.Name()); }
    void OnDeny(GroupMemberModel& row) { _groups->DenyJoinRequest(_record->DetailedGroup, row.Name()); }

    void ShowRequests() {
        for (const std::string& userId : _record->JoinRequests())
            if (!_rows.contains(userId))
                _rows[userId] = _requests->Add(NewModel<GroupMemberModel>(userId, GroupMemberInfo()));
        for (const auto& [userId, row] : _rows)
            row->SetValue({_playerInfos->GameNameOf(userId), AnswerTo(userId)});
    }

    // Returns the icon that shows how the request was answered, or an empty text if it is still open.
    const char* AnswerTo(const std::string& userId) const {
        if (_record->HasMember(userId)) return "atlas.ui.tick";
        return std::ranges::count(_record->JoinRequests(), userId) > 0 ? "" : "atlas.ui.close";
    }

    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    GroupInfoPtr _record;
    std::map<std::string, ModelRef<GroupMemberModel>> _rows;
    ModelRef<ListModelCollection> _requests = AddModel(ListModelCollection::Create("JoinRequests"));
    ModelRef<EnumModel<ClubListState>> _state =
        AddModel(EnumModel<ClubListState>::Create("JoinRequestsState", ClubListState::Loading));
};
AUTHORED(ClubJoinRequestsDataProvider, UIDataProviderBase);

}  // namespace Tallow

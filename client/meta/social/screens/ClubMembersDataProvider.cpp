#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/social/models/ClubMemberModel.h"
#include "client/meta/social/screens/ClubScreenDataProvider.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the members of the player's club, and what the player may do to them.
class ClubMembersDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _playerInfos, _seeds);

    static constexpr const char* kSortModeTexts[] = {"CLUBS_SORT_ROLE", "CLUBS_SORT_BRINDLES",
                                                     "CLUBS_SORT_LEVEL", "CLUBS_SORT_LAST_LOGIN",
                                                     "CLUBS_SORT_TROPHIES"};

    void Initialize() override {
        AddActionListener<&ClubMembersDataProvider::CloseAllActions>("CloseMemberActions", this);
        _record = _currentGroups->CurrentGroupInfo();
        if (!_record) return;
        GroupEvents& events = _groups->Events();
        // Approving a request adds the member to _record at once, but the data managers announce the member
        // only after the next fetch. So subscribe to the record itself.
        Larkhill::Subscribe<&ClubMembersDataProvider::OnRecordChanged>(_record->PropertyChanged, this);
        Larkhill::Subscribe<&ClubMembersDataProvider::OnPlayersUpdated>(_playerInfos->DataUpdated(), this);
        Larkhill::Subscribe<&ClubMembersDataProvider::OnApproved>(events.GroupApproveJoinRequestsSucceeded,
                                                                  this);
        Larkhill::Subscribe<&ClubMembersDataProvider::FetchMembers>(_groups->OnNeedRefreshCurrentRole, this);
        Larkhill::Subscribe<&ClubMembersDataProvider::OnGiven>(_seeds->GiveSeedsSucceeded, this);
        ReportFailures<ClientErrorCode::ClubsRosterActionFailed>(events.GroupPromoteMemberFailed);
        ReportFailures<ClientErrorCode::ClubsRosterActionFailed>(events.GroupDemoteMemberFailed);
        ReportFailures<ClientErrorCode::ClubsRosterActionFailed>(events.GroupKickMemberFailed);

        AddActionListener<&ClubMembersDataProvider::OnNextSortMode>("NextMemberSortMode", this);
        AddDataActionListener<&ClubMembersDataProvider::OnToggleActions>("ToggleMemberActions", this);
        AddDataActionListener<&ClubMembersDataProvider::OnPromote>("PromoteMember", this);
        AddDataActionListener<&ClubMembersDataProvider::OnDemote>("DemoteMember", this);
        AddDataActionListener<&ClubMembersDataProvider::OnKick>("KickMember", this);
        AddDataActionListener<&ClubMembersDataProvider::OnProfile>("ShowMemberProfile", this);
        AddDataActionListener<&ClubMembersDataProvider::OnReport>("ReportMember", this);
        ShowMembers();
        FetchMembers();
    }

    void FetchMembers() { _groups->FetchGroupMembersWithDetails(_currentGroups->CurrentClub()); }
    void OnApproved(const GroupHandle&, const std::string&) { FetchMembers(); }
    // Giving seeds earns Brindles, which the player's own row shows.
    void OnGiven(int32_t) { FetchMembers(); }
    void OnPlayersUpdated(const std::vector<std::string>&) { ShowMembers(); }
    void OnRecordChanged(std::string_view) { ShowMembers(); }

    // Updates the list: removes the rows of players who have left the club, and adds a row for each new
    // member. A new member's row appears as soon as there is a record of that player.
    void ShowMembers() {
        std::erase_if(_rows, [this](const auto& row) {
            return !_record->HasMember(row.first) && _members->Remove(row.second);
        });
        for (const std::string& memberId : _record->MemberIds())
            if (!_rows.contains(memberId) && _playerInfos->Find(memberId))
                _rows[memberId] = _members->Add(NewModel<ClubMemberModel>(memberId));
        for (const auto& [memberId, row] : _rows)
            row->SetSortMode(_sortMode);
        _members->Sort(ClubMemberComparer(_sortMode));
        _sortModeText->SetValue(kSortModeTexts[static_cast<size_t>(_sortMode)]);
    }

    // Goes on to the next sort mode. Leaves out sorting by trophies if no member has any, because then the
    // rows don't show trophies.
    void OnNextSortMode() {
        const bool hasTrophies = std::ranges::any_of(_rows, [](const auto& row) {
            const PublicPlayerInfo* profile = row.second->PublicPlayerInfo();
            return profile && profile->PvPTrophies > 0;
        });
        const size_t modes = std::size(kSortModeTexts) - !hasTrophies;
        _sortMode = static_cast<ClubMemberSortMode>((static_cast<size_t>(_sortMode) + 1) % modes);
        ShowMembers();
        _membersPosition->ForceSetValue(1);  // scrolls to the top
    }

    void OnToggleActions(ClubMemberModel& member) {
        const bool opens = !member.MemberActionsListReady();
        for (const auto& [memberId, row] : _rows)
            row->SetMemberActionsListReady(opens && row == &member);
    }

    static const char* GroupsRoleOf(ClubRole role) {
        return ClubRoles::GetClubRoleDefinition(role).GroupsRole;
    }

    // Returns false if the member's buttons were already closed, so that a double tap acts only once.
    static bool CloseActions(ClubMemberModel& member) {
        const bool wereOpen = member.MemberActionsListReady();
        member.SetMemberActionsListReady(false);
        return wereOpen;
    }

    void CloseAllActions() {
        for (const auto& [memberId, row] : _rows)
            CloseActions(*row);
    }

    void OnPromote(ClubMemberModel& member) {
        if (member.CanLocalPlayerPromote() && CloseActions(member))
            _groups->PromoteMember(member.Group(), member.MemberId, GroupsRoleOf(member.WouldPromoteTo()),
                                   false);
    }

    void OnDemote(ClubMemberModel& member) {
        if (member.CanLocalPlayerDemote() && CloseActions(member))
            _groups->DemoteMember(member.Group(), member.MemberId, GroupsRoleOf(member.WouldDemoteTo()),
                                  true);
    }

    void OnKick(ClubMemberModel& member) {
        if (!member.CanLocalPlayerKick()) return;
        const auto kick = [this, club = member.Group(), memberId = member.MemberId] {
            _groups->KickMember(club, memberId);
        };
        const auto& texts = Larkhill::Service<ILocalizationManager>();
        Ask({.Title = "CLUBS_KICK_TITLE",
             .Message = texts.Translate("CLUBS_KICK_QUESTION", {member.ShownName()}),
             .ShouldLocalizeMessage = false,
             .QuotesPlayers = true},
            {{.ButtonText = "CLUBS_KICK", .ButtonCallback = {this, kick}, .IsLoss = true}, {"CLUBS_KEEP"}});
    }

    void OnProfile(ClubMemberModel& member) {
        _dataTransfer->GiveData(PlayerUniqueId{member.MemberId});
        Navigate("public_profile");
    }

    void OnReport(ClubMemberModel& member) {
        _dataTransfer->GiveData(ModelRef<ClubMemberModel>(&member));
        Navigate("enter_report");
    }

    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    SeedDonationApiV2* _seeds = nullptr;
    GroupInfoPtr _record;
    ClubMemberSortMode _sortMode = ClubMemberSortMode::Role;
    std::map<std::string, ModelRef<ClubMemberModel>> _rows;
    ModelRef<ListModelCollection> _members = AddModel(ListModelCollection::Create("ClubMembers"));
    ModelRef<FloatModel> _membersPosition = AddModel(FloatModel::Create("ClubMembersPosition", 1));
    ModelRef<StringModel> _sortModeText = AddModel(StringModel::Create("MemberSortMode", "", true));
};
AUTHORED(ClubMembersDataProvider, UIDataProviderBase);

}  // namespace Tallow

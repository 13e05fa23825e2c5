#include "client/foundation/text/StringUtils.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/social/models/ClubListState.h"
#include "client/meta/social/models/ClubMemberModel.h"
#include "client/meta/social/models/ClubModel.h"
#include "client/meta/social/screens/ClubScreenDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the clubs whose names contain what the player has typed. If the field is empty, provides
// recommended clubs.
class ClubSearchDataProvider final : public ClubScreenDataProvider {
    void Initialize() override {
        GroupEvents& events = _groups->Events();
        Larkhill::Subscribe<&ClubSearchDataProvider::ShowClubs>(events.GroupSearchSucceeded, this);
        Larkhill::Subscribe<&ClubSearchDataProvider::ShowClubs>(events.GroupRecommendationsSucceeded, this);
        ReportFailures<ClientErrorCode::ClubsGroupSearchFailed>(events.GroupSearchFailed);
        ReportFailures<ClientErrorCode::ClubsGroupRecommendationsFailed>(events.GroupRecommendationsFailed);
        Larkhill::Subscribe<&ClubSearchDataProvider::OnClubGone>(
            _groups->OnGroupFetchMembersWithDetailsFailed, this);
        Larkhill::Subscribe<&ClubSearchDataProvider::OnJoinFailed>(events.GroupJoinFailed, this);
        Subscribe<&ClubSearchDataProvider::OnTyped>(_text->PropertyChangedImmediate, this);
        AddActionListener<&ClubSearchDataProvider::OnSearch>("SearchClubs", this);
        AddActionListener<&ClubSearchDataProvider::OnSearch>("FetchGroups", this);
        AddDataActionListener<&ClubSearchDataProvider::OnShowClub>("ShowClub", this);
        _groups->FetchOwnJoinRequests();
        _groups->FetchCurrentGroups();  // a request may have been approved since the last fetch
        Search();
    }

    void OnClubGone(const std::string&, const KestrelErrorHandle&) { Search(); }
    void OnJoinFailed(const KestrelErrorHandle& error) {
        if (KestrelGroupsApi::IsRefusal(error)) Search();  // the club may have filled up or closed
    }

    std::string TypedName() const { return std::string(Larkhill::StringUtils::Trim(_text->Value())); }

    void OnTyped(std::string_view) { RefreshCanSearch(); }
    void OnSearch() {
        if (_canSearch->AsBool()) Search();
    }

    void SetState(ClubListState state) {
        _state->SetValue(state);
        RefreshCanSearch();
    }

    // While the clubs load, the player can search only for another name.
    void RefreshCanSearch() {
        _canSearch->SetValue(_state->Get() != ClubListState::Loading || TypedName() != _searched);
    }

    void Search() {
        _searched = TypedName();
        SetState(ClubListState::Loading);
        if (_searched.empty())
            _groups->FetchGroupRecommendations(GroupsController::kClubGroupType, "");
        else
            _groups->SearchForGroups(_searched, GroupsController::kClubGroupType, false, 1, {});
    }

    void ShowClubs(const GroupEvents::Groups& clubs) {
        SetState(ClubListState::Known);
        _heading->SetValue(_searched.empty() ? "CLUBS_SEARCH_RECOMMENDED" : "CLUBS_SEARCH_RESULTS");
        _clubs->Clear();
        for (const DetailedGroupHandle& club : clubs)
            _clubs->Add(NewModel<ClubModel>(club->GetGroupId(), club));
        _clubsPosition->ForceSetValue(1);  // scrolls to the top
    }

    void Report(ClientErrorCode code, const KestrelErrorHandle& error) override {
        SetState(ClubListState::Failed);
        _clubs->Clear();  // they belong to an earlier search
        ClubScreenDataProvider::Report(code, error);
    }

    void OnShowClub(ClubModel& row) {
        _dataTransfer->GiveData(row.Club());
        Navigate("enter_club_details");
    }

    std::string _searched;  // the name in the latest search; empty if it asked for recommendations
    ModelRef<StringModel> _text = AddModel(StringModel::Create("ClubSearchText"));
    ModelRef<StringModel> _heading =
        AddModel(StringModel::Create("ClubSearchHeading", "CLUBS_SEARCH_RECOMMENDED", true));
    ModelRef<ListModelCollection> _clubs = AddModel(ListModelCollection::Create("FoundClubs"));
    ModelRef<FloatModel> _clubsPosition = AddModel(FloatModel::Create("FoundClubsPosition", 1));
    ModelRef<EnumModel<ClubListState>> _state =
        AddModel(EnumModel<ClubListState>::Create("FoundClubsState", ClubListState::Loading));
    ModelRef<BoolModel> _canSearch = AddModel(BoolModel::Create("CanSearchClubs"));
};
AUTHORED(ClubSearchDataProvider, UIDataProviderBase);

// Provides a club that the player looks at, with its members and the way to join it.
class ClubDetailsDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _viewedGroups);

    void Initialize() override {
        _club = AddModel(NewModel<ClubModel>(
            "ViewedClub", _dataTransfer->ReceiveData<DetailedGroupHandle>().value_or(nullptr)));
        if (!_club->Club()) return Report(ClientErrorCode::ClubsGroupModelUnavailable, nullptr);

        Larkhill::Subscribe<&ClubDetailsDataProvider::OnMembersFetched>(
            _groups->OnGroupFetchMembersWithDetailsSucceeded, this);
        Larkhill::Subscribe<&ClubDetailsDataProvider::OnJoined>(_groups->OnGroupJoinSucceeded, this);
        Larkhill::Subscribe<&ClubDetailsDataProvider::OnJoinRequested>(
            _groups->Events().GroupJoinRequestSucceeded, this);
        Larkhill::Subscribe<&ClubDetailsDataProvider::OnRequestsKnown>(
            _groups->Events().OwnJoinRequestsFetched, this);
        ReportFailures<ClientErrorCode::ClubsGroupModelUnavailable>(
            _groups->OnGroupFetchMembersWithDetailsFailed);
        ReportFailures<ClientErrorCode::ClubsJoinFailed>(_groups->Events().GroupJoinFailed);
        AddActionListener<&ClubDetailsDataProvider::OnJoin>("JoinClub", this);
        _canJoin->SetValue(HasRoom());
        RefreshHasAsked();
        _groups->FetchOwnJoinRequests();  // the request to this club may have been denied meanwhile
        _groups->FetchGroupMembersWithDetails(_club->Club());
    }

    bool HasRoom() const {
        if (!_club->Club()) return false;
        const KestrelBridge_GroupsGroupDetails details = _club->Club()->GetDetails();
        return details.size < details.maxSize;
    }

    void OnMembersFetched(const std::string& clubId) {
        // A join normally closes this screen. If it is still open, the leader has already removed the player.
        if (_hasJoined) StopWaiting();
        if (clubId != _club->Club()->GetGroupId()) return;
        const GroupInfoPtr record = _viewedGroups->Get(clubId);
        _club->SetValue(record->DetailedGroup);
        _membersState->SetValue(ClubListState::Known);
        _members->Clear();
        for (const std::string& memberId : record->MemberIds())
            _members->Add(NewModel<ClubMemberModel>(memberId));
        _members->Sort<ClubMemberModel>(
            [](const ClubMemberModel& x, const ClubMemberModel& y) { return x.Role() > y.Role(); });
    }

    void OnJoin() {
        if (!_canJoin->AsBool()) return;
        _canJoin->SetValue(false);
        if (_club->Club()->GetDetails().isFreeJoin) WaitForClubChange();
        _groups->JoinClub(_club->Club());
    }

    void OnJoined(const GroupHandle&) { _hasJoined = true; }

    // Ignores the given group: the player may have sent the request from the screen of an earlier club.
    void OnJoinRequested(const GroupHandle&) {
        StopWaiting();  // needed if a leader has cleared isFreeJoin since this screen opened
        RefreshHasAsked();
        _canJoin->SetValue(HasRoom());  // the player can ask again if the request is denied
    }
    void OnRequestsKnown(const GroupEvents::Groups&) { RefreshHasAsked(); }
    void RefreshHasAsked() { _hasAsked->SetValue(_groups->HasAskedToJoin(_club->Club()->GetGroupId())); }

    void Report(ClientErrorCode code, const KestrelErrorHandle& error) override {
        const bool isGone = KestrelGroupsApi::IsUnknownGroup(error);
        if (code == ClientErrorCode::ClubsGroupModelUnavailable)
            _membersState->SetValue(isGone ? ClubListState::Known : ClubListState::Failed);
        // If the player has joined, but the club could not be fetched, another tap on "joinClub" opens it.
        _canJoin->SetValue(_hasJoined || (!isGone && HasRoom()));
        // The club may have filled up since this screen opened.
        if (code == ClientErrorCode::ClubsJoinFailed && KestrelGroupsApi::IsRefusal(error) && !isGone)
            _groups->FetchGroupMembersWithDetails(_club->Club());
        ClubScreenDataProvider::Report(code, error);
    }

    GroupsViewedCacheDataManager* _viewedGroups = nullptr;
    bool _hasJoined = false;
    ModelRef<ClubModel> _club;
    ModelRef<ListModelCollection> _members = AddModel(ListModelCollection::Create("ViewedClubMembers"));
    ModelRef<EnumModel<ClubListState>> _membersState =
        AddModel(EnumModel<ClubListState>::Create("ViewedClubMembersState", ClubListState::Loading));
    ModelRef<BoolModel> _canJoin = AddModel(BoolModel::Create("CanJoinClub"));
    ModelRef<BoolModel> _hasAsked = AddModel(BoolModel::Create("HasAskedToJoin"));
};
AUTHORED(ClubDetailsDataProvider, UIDataProviderBase);

}  // namespace Tallow

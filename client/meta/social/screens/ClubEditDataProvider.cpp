#include "client/foundation/text/PlayersText.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/social/models/ClubModel.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/screens/ClubScreenDataProvider.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the form with which players change their club, or found a club if they have none.
class ClubEditDataProvider final : public ClubScreenDataProvider {
    INJECTABLE(ClubScreenDataProvider, _playerInfos);

    void Initialize() override {
        _club = _currentGroups->CurrentClub();
        if (_club) {
            const KestrelBridge_GroupsGroupDetails details = _club->GetDetails();
            _clubName->SetValue(_club->GetGroupName());
            _description->SetValue(details.Attribute(ClubAttributes::kDescription));
            _isFreeJoin->SetValue(details.isFreeJoin);
            _emblem = ClubEmblem::Of(details);
        }
        _emblemModel = AddModel(
            NewModel<ClubEmblemModel>("ClubFormEmblem", _emblem.BackgroundInfo(), _emblem.ForegroundInfo()));
        AddModel(
            StringModel::Create("ClubFormTitle", _club ? "CLUBS_EDIT_TITLE" : "CLUBS_FOUND_TITLE", true));
        AddModel(StringModel::Create("ClubFormVerb", _club ? "CLUBS_EDIT_SAVE" : "CLUBS_FOUND", true));

        Subscribe<&ClubEditDataProvider::RefreshCanSave>(_clubName->PropertyChanged, this);
        Larkhill::Subscribe<&ClubEditDataProvider::OnPlayersUpdated>(_playerInfos->DataUpdated(), this);
        Larkhill::Subscribe<&ClubEditDataProvider::OnEdited>(_groups->Events().GroupEditSucceeded, this);
        Larkhill::Subscribe<&ClubEditDataProvider::OnFetched>(
            _groups->OnGroupFetchMembersWithDetailsSucceeded, this);
        ReportFailures<ClientErrorCode::ClubsClubEditFailed>(_groups->Events().GroupEditFailed);
        ReportFailures<ClientErrorCode::ClubsGroupCreateFailed>(_groups->Events().GroupCreateFailed);
        ReportFailures<ClientErrorCode::ClubsGroupModelUnavailable>(
            _groups->OnGroupFetchMembersWithDetailsFailed);
        AddActionListener<&ClubEditDataProvider::OnNext<0>>("NextEmblemBackground", this);
        AddActionListener<&ClubEditDataProvider::OnNext<1>>("NextEmblemForeground", this);
        AddActionListener<&ClubEditDataProvider::OnNext<2>>("NextEmblemColor", this);
        AddActionListener<&ClubEditDataProvider::OnSave>("SaveClub", this);
        RefreshCanSave();
    }

    template <int index>
    void OnNext() {
        const ClubEmblem::Choice& choice = ClubEmblem::kChoices[index];
        _emblem.*choice.number = _emblem.*choice.number % choice.count + 1;
        _emblemModel->SetValue(_emblem);
    }

    std::string TypedName() const { return PlayersText::OwnName(_clubName->Value()); }
    void RefreshCanSave() { _canSave->SetValue(!TypedName().empty()); }

    void OnSave() {
        if (TypedName().empty()) return;
        WaitForClubChange();
        KestrelTextMap attributes;
        attributes.insert_or_assign(ClubAttributes::kDescription,
                                    std::string(Larkhill::StringUtils::Trim(_description->Value())));
        _emblem.WriteTo(attributes);
        if (_club) return _groups->EditGroup(_club, TypedName(), _isFreeJoin->AsBool(), attributes);
        _groups->CreateGroup(TypedName(), GroupsController::kClubGroupType, _isFreeJoin->AsBool(),
                             attributes);
    }

    // The club's page behind this form fetches the club again after a change. The form closes after that, so
    // that the player doesn't see the old club.
    void OnEdited() { _isEdited = true; }
    void OnFetched(const std::string&) {
        if (_isEdited) Navigate("back");
        // A new club usually opens now, which closes this form. But if the list of members lacks the founder,
        // the form stays open, so end the wait.
        if (!_club) StopWaiting();
    }
    void Report(ClientErrorCode code, const KestrelErrorHandle& error) override {
        _isEdited = false;  // or else the next fetch would close the form while the player types
        ClubScreenDataProvider::Report(code, error);
    }
    void OnPlayersUpdated(const std::vector<std::string>&) {
        const PlayerInfoPtr local = _playerInfos->TryGetLocalPlayerInfo();
        if (_club && local && !local->ClubRoleDefinition().CanUpdateName) Navigate("back");
    }

    TallowPlayerInfoDataManager* _playerInfos = nullptr;
    DetailedGroupHandle _club;
    ClubEmblem _emblem;
    bool _isEdited = false;
    ModelRef<ClubEmblemModel> _emblemModel;
    ModelRef<StringModel> _clubName = AddModel(StringModel::Create("ClubFormName"));
    ModelRef<StringModel> _description = AddModel(StringModel::Create("ClubFormDescription"));
    ModelRef<BoolModel> _isFreeJoin = AddModel(BoolModel::Create("ClubFormIsFreeJoin", true));
    ModelRef<BoolModel> _canSave = AddModel(BoolModel::Create("CanSaveClub"));
};
AUTHORED(ClubEditDataProvider, UIDataProviderBase);

}  // namespace Tallow

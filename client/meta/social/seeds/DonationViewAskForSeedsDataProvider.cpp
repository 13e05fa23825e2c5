#include "client/foundation/injection/New.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/social/models/ClubListState.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/seeds/AskForSeedsModel.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/social/seeds/SeedRequestBadge.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/models/DictionaryDataPropagatorListModelSync.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Provides the requests for seeds in the player's club. The club's members must have been fetched before this
// provider starts.
class DonationViewAskForSeedsDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _requests, _api, _plants, _identity, _badge, _dataTransfer);

    using Self = DonationViewAskForSeedsDataProvider;
    using Sync = DictionaryDataPropagatorListModelSync<std::string, SeedRequestPtr, AskForSeedsModel>;

    void Initialize() override;
    void OnDispose() override;

    bool IsListed(const SeedRequestPtr& request) const;
    ModelRef<AskForSeedsModel> CreateRow(const std::string& askerId);
    void OnRequestsUpdated(const std::vector<std::string>&);
    void OnFailed();
    void OnPlantsUpdated(const std::vector<const PlantInfo*>& plants);
    void RefreshOwnRequest();
    void OnEnterList();
    void OnLeaveList() { _isListInSight = false; }
    void OnRefresh() { _api->ConsumeGiveSeeds(false); }
    void OnDonate(ModelBase& row);
    void OnExpired(ModelBase&);

    AskForSeedsInfoDataManager* _requests = nullptr;
    SeedDonationApiV2* _api = nullptr;
    PlantDataManager* _plants = nullptr;
    const IIdentityProvider* _identity = nullptr;
    SeedRequestBadge* _badge = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;

    std::unique_ptr<Sync> _sync;
    ModelRef<ListModelCollection> _rows = AddModel(ListModelCollection::Create("SeedRequests"));
    ModelRef<EnumModel<ClubListState>> _state =
        AddModel(EnumModel<ClubListState>::Create("SeedRequestsState", ClubListState::Loading));
    ModelRef<BoolModel> _hasOwnRequest = AddModel(BoolModel::Create("HasOwnSeedRequest"));
    ModelRef<AskForSeedsModel> _ownRow;
    bool _isListInSight = false;
    bool _isAsking = false;  // true while OnExpired waits for the server's answer
};

AUTHORED(DonationViewAskForSeedsDataProvider, UIDataProviderBase);

void DonationViewAskForSeedsDataProvider::Initialize() {
    Larkhill::Subscribe<&Self::OnPlantsUpdated>(_plants->DataUpdated(), this);
    AddActionListener<&Self::OnEnterList>("EnterAskForSeedList", this);
    AddActionListener<&Self::OnLeaveList>("LeaveAskForSeedList", this);
    AddActionListener<&Self::OnRefresh>("RefreshAskForSeedList", this);
    AddDataActionListener<&Self::OnDonate>("DonateSeed", this);
    AddDataActionListener<&Self::OnExpired>("AskForSeedsExpired", this);

    const auto create = [this](const std::string& askerId, const SeedRequestPtr&) {
        return CreateRow(askerId);
    };
    const auto update = [](const std::string&, const SeedRequestPtr& request, AskForSeedsModel& row) {
        row.SetValue(request);
    };
    const auto filter = [this](const std::string&, const SeedRequestPtr& request) {
        return IsListed(request);
    };
    // The player's own request comes first, so that it can be seen as soon as it is sent.
    const auto sort = [this](ListModelCollection& rows) {
        const auto rank = [ownId = _identity->CurrentPersonaId()](const AskForSeedsModel& row) {
            const AskForSeedsInfo& request = *row.AskForSeedsInfo();
            const std::string_view asker = request.AskerPersonaId;
            return std::tuple(asker != ownId, request.Expiration, asker);
        };
        rows.Sort<AskForSeedsModel>(
            [&](const AskForSeedsModel& x, const AskForSeedsModel& y) { return rank(x) < rank(y); });
    };
    _sync = std::make_unique<Sync>(*_requests, *_rows, create, update, filter, sort);
    if (_rows->Count() > 0) _state->SetValue(ClubListState::Known);  // shows the known requests at once
    Larkhill::Subscribe<&Self::OnRequestsUpdated>(_requests->DataUpdated(), this);
    Larkhill::Subscribe<&Self::OnFailed>(_api->ConsumeGiveSeedsFailed, this);
    RefreshOwnRequest();
}

void DonationViewAskForSeedsDataProvider::OnDispose() {
    _sync.reset();
    UIDataProvider::OnDispose();
}

bool DonationViewAskForSeedsDataProvider::IsListed(const SeedRequestPtr& request) const {
    return _badge->IsOpen(*request) && (request->AskerPersonaId == _identity->CurrentPersonaId() ||
                                        request->ReceivedCount < request->RequestedCount);
}

ModelRef<AskForSeedsModel> DonationViewAskForSeedsDataProvider::CreateRow(const std::string& askerId) {
    if (askerId != _identity->CurrentPersonaId()) return NewModel<AskForSeedsModel>(askerId, false);
    return _ownRow = ReplaceModel(_ownRow, NewModel<AskForSeedsModel>("YourAskForSeeds", true));
}

void DonationViewAskForSeedsDataProvider::OnRequestsUpdated(const std::vector<std::string>&) {
    _isAsking = false;
    _state->SetValue(ClubListState::Known);
    if (_isListInSight)
        _badge->MarkSeen();
    else
        _badge->Count();
    RefreshOwnRequest();
}

void DonationViewAskForSeedsDataProvider::OnFailed() {
    _isAsking = false;
    if (_state->Get() == ClubListState::Loading) _state->SetValue(ClubListState::Failed);
}

void DonationViewAskForSeedsDataProvider::OnEnterList() {
    _isListInSight = true;
    _badge->MarkSeen();
}

void DonationViewAskForSeedsDataProvider::RefreshOwnRequest() {
    const SeedRequestPtr own = _requests->Find(_identity->CurrentPersonaId());
    _hasOwnRequest->SetValue(own && IsListed(own));
}

void DonationViewAskForSeedsDataProvider::OnPlantsUpdated(const std::vector<const PlantInfo*>& plants) {
    for (int index = 0; index < _rows->Count(); ++index)
        _rows->ItemAs<AskForSeedsModel>(index)->UpdatePlantInfo(plants);
}

void DonationViewAskForSeedsDataProvider::OnDonate(ModelBase& row) {
    if (const auto* request = row.Cast<AskForSeedsModel>())
        _dataTransfer->GiveData(request->AskForSeedsInfo());
}

// Asks the server which requests are open now. Other members may have sent new ones since its last answer.
void DonationViewAskForSeedsDataProvider::OnExpired(ModelBase&) {
    if (!std::exchange(_isAsking, true)) _api->ConsumeGiveSeeds();
}

}  // namespace Tallow

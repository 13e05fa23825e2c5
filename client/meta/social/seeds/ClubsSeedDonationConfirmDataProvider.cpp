#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/social/seeds/DonationRewardFlyer.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"
#include "client/network/calls/ServerClock.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Lets the player choose how many seeds to give. The list of requests passes the selected request through the
// IGlobalDataTransfer.
class ClubsSeedDonationConfirmDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _requests, _api, _rewardFlyer, _plants, _configuration, _playerInfos,
               _identity, _serverClock, _dataTransfer, _navigation);

    using Self = ClubsSeedDonationConfirmDataProvider;

    void Initialize() override;
    void SetCount(int32_t count);
    void SetPending(bool isPending);
    void OnIncrease() { SetCount(std::min(_count->AsInt() + 1, _most)); }
    void OnDecrease() { SetCount(std::max(_count->AsInt() - 1, std::min(1, _most))); }
    void OnMax() { SetCount(_most); }
    void OnConfirm();
    void OnFailed(const TallowError&) { SetPending(false); }
    void OnRequestsUpdated(const std::vector<std::string>&);

    AskForSeedsInfoDataManager* _requests = nullptr;
    SeedDonationApiV2* _api = nullptr;
    DonationRewardFlyer* _rewardFlyer = nullptr;
    PlantDataManager* _plants = nullptr;
    const ClubsConfigurationProvider* _configuration = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const IServerClock* _serverClock = nullptr;
    IGlobalDataTransfer* _dataTransfer = nullptr;
    INavigationService* _navigation = nullptr;

    SeedRequestPtr _request;
    int32_t _most = 0;
    ModelRef<IntModel> _count, _brindles;
    ModelRef<BoolModel> _isPending, _canConfirm, _canGiveMore, _canGiveFewer;
    int32_t _brindlesPerSeed = 0;
};

AUTHORED(ClubsSeedDonationConfirmDataProvider, UIDataProviderBase);

void ClubsSeedDonationConfirmDataProvider::Initialize() {
    _request = _dataTransfer->ReceiveData<SeedRequestPtr>().value_or(nullptr);
    if (!_request) return TallowLog::Error(LogCategory::Ui, "Missing ISeedRequest in GlobalDataTransfer.");

    const PlantInfo* plant = _plants->GetPlantInfoBySeedItemAlias(_request->SeedItemId);
    if (plant) {
        _most =
            _request->MostToGive(_identity->CurrentPersonaId(),
                                 _configuration->GetMaxGiveCountPerAsk(plant->Rarity()), plant->SeedCount);
        _brindlesPerSeed = _configuration->GetBrindlesPerDonation(plant->Rarity());
    } else {
        TallowLog::Error(LogCategory::Ui, "There is no plant for the seed " + _request->SeedItemId);
    }
    AddModel(StringModel::Create("AskerName", _playerInfos->GameNameOf(_request->AskerPersonaId)));
    AddModel(IntModel::Create("MinDonateSeedCount", 1));
    AddModel(IntModel::Create("MaxDonateSeedCount", _most));
    AddModel(NewModel<PlantModel>("Plant", plant, true));
    _count = AddModel(IntModel::Create("CurrentDonateSeedCount"));
    _brindles = AddModel(IntModel::Create("BrindlesForDonation"));
    _isPending = AddModel(BoolModel::Create("IsPendingDonation"));
    _canConfirm = AddModel(BoolModel::Create("CanConfirmDonation"));
    _canGiveMore = AddModel(BoolModel::Create("CanGiveMore"));
    _canGiveFewer = AddModel(BoolModel::Create("CanGiveFewer"));
    SetCount(_most);

    Larkhill::Subscribe<&Self::OnRequestsUpdated>(_requests->DataUpdated(), this);
    Larkhill::Subscribe<&Self::OnFailed>(_api->GiveSeedsFailed, this);
    AddActionListener<&Self::OnIncrease>("IncreaseDonateSeed", this);
    AddActionListener<&Self::OnDecrease>("DecreaseDonateSeed", this);
    AddActionListener<&Self::OnMax>("MaxDonateSeed", this);
    AddActionListener<&Self::OnConfirm>("ConfirmDonateSeed", this);
}

void ClubsSeedDonationConfirmDataProvider::SetCount(int32_t count) {
    _count->SetValue(count);
    _brindles->SetValue(count * _brindlesPerSeed);
    SetPending(_isPending->AsBool());
}

void ClubsSeedDonationConfirmDataProvider::SetPending(bool isPending) {
    const int32_t count = _count->AsInt();
    _isPending->SetValue(isPending);
    _canConfirm->SetValue(!isPending && count >= 1);
    _canGiveMore->SetValue(!isPending && count < _most);
    _canGiveFewer->SetValue(!isPending && count > 1);
}

void ClubsSeedDonationConfirmDataProvider::OnConfirm() {
    if (!_canConfirm->AsBool()) return;
    SetPending(true);
    _rewardFlyer->AwaitResult();
    _api->GiveSeeds(_request->AskerPersonaId, _request->SeedItemId, _count->AsInt());
}

void ClubsSeedDonationConfirmDataProvider::OnRequestsUpdated(const std::vector<std::string>&) {
    // Each response with the state of the clubs announces all requests, even those that are still the same.
    const SeedRequestPtr request = _requests->Find(_request->AskerPersonaId);
    if (request && *request == *_request && request->Expiration > _serverClock->ToTimestampSeconds()) return;
    // Either the donation has arrived, or there is nothing left to give to.
    SetPending(false);
    _navigation->HandleNavigationRequest("back");
}

}  // namespace Tallow

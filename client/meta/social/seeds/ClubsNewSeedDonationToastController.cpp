#include "client/meta/social/seeds/ClubsNewSeedDonationToastController.h"

#include <algorithm>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/seeds/SeedDonationApiV2.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

class SeedDonationToastModel final : public ToastModel {
  public:
    SeedDonationToastModel(const ToastInfo& toast, const SeedDonationToastData& data) : ToastModel(toast) {
        AddModel(NewModel<PlantModel>("Plant", data.Plant, false));
        AddModel(StringModel::Create("PlayerName", data.PlayerName));
    }
};

ModelRef<ToastModel> SeedDonationToastData::CreateModel(const ToastInfo& toast) const {
    return NewModel<SeedDonationToastModel>(toast, *this);
}

INJECT_FIELDS(ClubsNewSeedDonationToastController, Larkhill::Object, _requests, _donations, _api, _identity,
              _plants, _playerInfos, _toasts, _gameEvents)

void ClubsNewSeedDonationToastController::Initialize(Larkhill::Callback<> onInitialized) {
    Larkhill::Subscribe<&ClubsNewSeedDonationToastController::OnRequestsUpdated>(_requests->DataUpdated(),
                                                                                 this);
    Subscribe<&ClubsNewSeedDonationToastController::OnInAClubEntry>(_gameEvents,
                                                                    GameEvents::Social::InAClubEntry, this);
    onInitialized();
}

void ClubsNewSeedDonationToastController::OnInAClubEntry() { _api->ConsumeGiveSeeds(); }

void ClubsNewSeedDonationToastController::OnRequestsUpdated(const std::vector<std::string>& askerIds) {
    const std::string ownId = _identity->CurrentPersonaId();
    const SeedRequestPtr own = _requests->Find(ownId);
    if (!own || !std::ranges::count(askerIds, ownId)) return;
    if (std::exchange(_seedIdAskedFor, own->SeedItemId) != own->SeedItemId) {
        _toasts->RemoveAllToastsOfType(ToastType::SeedsDonated);
        _giversNotifiedAbout.clear();
    }
    const PlantInfo* const plant = _plants->GetPlantInfoBySeedItemAlias(own->SeedItemId);
    for (const auto& [giverId, gift] : _donations->DataDictionary())
        if (_giversNotifiedAbout.insert(giverId).second) AddToast(gift, plant);
}

void ClubsNewSeedDonationToastController::AddToast(const GiveSeedsInfo& gift, const PlantInfo* plant) {
    const auto data = std::make_shared<SeedDonationToastData>(
        _playerInfos->GameNameOf(gift.GiverPersonaId, gift.GiverName), plant);
    _toasts->RemoveToastsOfType(ToastType::SeedsDonated, [&](const ToastInfo& toast) {
        const auto* queued = TryGetSpecificToastData<SeedDonationToastData>(toast);
        return queued && queued->PlayerName == data->PlayerName && queued->Plant == data->Plant;
    });
    _toasts->AddToast(ToastType::SeedsDonated, data);
}

}  // namespace Tallow

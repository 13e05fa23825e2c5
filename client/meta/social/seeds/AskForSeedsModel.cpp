#include "client/meta/social/seeds/AskForSeedsModel.h"

#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/meta/social/records/TallowPlayerInfo.h"
#include "client/meta/social/seeds/ClubsConfigurationProvider.h"
#include "client/meta/units/models/PlantModel.h"
#include "client/meta/units/plants/PlantDataManager.h"

namespace Tallow {

// The seeds that one member has given in answer to a request.
class GiveSeedsModel final : public TallowModelBase {
  public:
    GiveSeedsModel(const std::string& playerName, const PlantInfo* plant, int32_t count)
        : TallowModelBase("GiveSeeds") {
        AddModel(StringModel::Create("PlayerName", playerName));
        AddModel(NewModel<PlantModel>("Plant", plant, false));
        AddModel(IntModel::Create("GivenSeedCount", count));
    }
};

INJECT_FIELDS(AskForSeedsModel, TallowModelBase, _plants, _playerInfos, _identity, _configuration)

AskForSeedsModel::AskForSeedsModel(std::string_view name, bool isFromSelf)
    : TallowModelBase(name), _plant(AddModel(NewModel<PlantModel>("Plant", nullptr, false))) {
    AddModel(BoolModel::Create("IsFromSelf", isFromSelf));
}

void AskForSeedsModel::SetValue(const SeedRequestPtr& request) {
    _request = request;
    if (!request) return;
    _plantInfo = _plants->GetPlantInfoBySeedItemAlias(request->SeedItemId);
    _plant->SetValue(_plantInfo);
    _isPlantKnown->SetValue(_plantInfo != nullptr);
    _playerName->SetValue(_playerInfos->GameNameOf(request->AskerPersonaId));
    _receivedCount->SetValue(request->ReceivedCount);
    _requestedCount->SetValue(request->RequestedCount);
    _expiration->SetValue(request->Expiration);

    _seedGivers->Clear();
    for (const GiveSeedsInfo& gift : request->GiveSeedsInfos)
        _seedGivers->Add(NewModel<GiveSeedsModel>(
            _playerInfos->GameNameOf(gift.GiverPersonaId, gift.GiverName), _plantInfo, gift.Count));
    const int32_t given = request->CountGivenBy(_identity->CurrentPersonaId());
    _ownGiveCount->SetValue(given);
    _maxCanGiveCount->SetValue(
        _plantInfo ? std::max(0, _configuration->GetMaxGiveCountPerAsk(_plantInfo->Rarity()) - given) : 0);
    RefreshCanGive();
}

void AskForSeedsModel::UpdatePlantInfo(const std::vector<const PlantInfo*>& changedPlants) {
    if (std::ranges::count(changedPlants, _plantInfo) == 0) return;
    _plant->SetValue(_plantInfo);
    RefreshCanGive();
}

void AskForSeedsModel::RefreshCanGive() {
    _canGive->SetValue(_maxCanGiveCount->AsInt() > 0 && _plantInfo->SeedCount > 0);
}

}  // namespace Tallow

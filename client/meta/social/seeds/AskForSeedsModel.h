#pragma once

#include "client/meta/social/records/SeedDonationRecords.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

class ClubsConfigurationProvider;
class IIdentityProvider;
class PlantDataManager;
class PlantInfo;
class PlantModel;
class TallowPlayerInfoDataManager;

// The model of one request for seeds. The player or another member of the club has sent it.
class AskForSeedsModel final : public TallowModelBase {
    INJECTABLE();

  public:
    AskForSeedsModel(std::string_view name, bool isFromSelf);

    const SeedRequestPtr& AskForSeedsInfo() const { return _request; }
    void SetValue(const SeedRequestPtr& request);
    void UpdatePlantInfo(const std::vector<const PlantInfo*>& changedPlants);

  private:
    void RefreshCanGive();

    PlantDataManager* _plants = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    const IIdentityProvider* _identity = nullptr;
    const ClubsConfigurationProvider* _configuration = nullptr;

    SeedRequestPtr _request;
    const PlantInfo* _plantInfo = nullptr;  // null if the game doesn't know the seed
    ModelRef<PlantModel> _plant;
    ModelRef<StringModel> _playerName = AddModel(StringModel::Create("PlayerName"));
    ModelRef<IntModel> _receivedCount = AddModel(IntModel::Create("ReceivedCount"));
    ModelRef<IntModel> _requestedCount = AddModel(IntModel::Create("RequestedCount"));
    ModelRef<DateTimeModel> _expiration = AddModel(DateTimeModel::Create("Expiration"));
    ModelRef<ListModelCollection> _seedGivers = AddModel(ListModelCollection::Create("SeedGivers"));
    ModelRef<IntModel> _ownGiveCount = AddModel(IntModel::Create("OwnGiveCount"));
    ModelRef<IntModel> _maxCanGiveCount = AddModel(IntModel::Create("MaxCanGiveCount"));
    // True if the player may still give seeds for this request, and has seeds of this plant.
    ModelRef<BoolModel> _canGive = AddModel(BoolModel::Create("CanGive"));
    ModelRef<BoolModel> _isPlantKnown = AddModel(BoolModel::Create("IsPlantKnown"));
};

}  // namespace Tallow

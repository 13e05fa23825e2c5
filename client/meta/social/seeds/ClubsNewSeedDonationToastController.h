#pragma once

#include <set>

#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/meta/liveops/toasts/ToastModel.h"

namespace Tallow {

class AskForSeedsInfoDataManager;
class GameEventManager;
class IIdentityProvider;
class NewSeedDonationDataManager;
class PlantDataManager;
class PlantInfo;
class SeedDonationApiV2;
class TallowPlayerInfoDataManager;
struct GiveSeedsInfo;

struct SeedDonationToastData final : ISpecificToastData {
    SeedDonationToastData(std::string playerName, const PlantInfo* plant, int32_t count)
        : PlayerName(std::move(playerName)), Plant(plant), Count(count) {}
    ModelRef<ToastModel> CreateModel(const ToastInfo& toast) const override;

    // Players choose their own names, so never use this as markup or as a text id.
    const std::string PlayerName;
    const PlantInfo* const Plant;
    const int32_t Count;
};

// When the player enters their club, collects the seeds from the mailbox, and shows one toast for each giver.
class ClubsNewSeedDonationToastController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnInAClubEntry();
    void OnRequestsUpdated(const std::vector<std::string>& askerIds);
    void AddToast(const GiveSeedsInfo& gift);

    AskForSeedsInfoDataManager* _requests = nullptr;
    const NewSeedDonationDataManager* _donations = nullptr;
    SeedDonationApiV2* _api = nullptr;
    const IIdentityProvider* _identity = nullptr;
    PlantDataManager* _plants = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    ToastController* _toasts = nullptr;
    GameEventManager* _gameEvents = nullptr;

    int64_t _requestExpiration = 0;  // when the latest request of the player ends
    std::set<std::string> _giversNotifiedAbout;
};

}  // namespace Tallow

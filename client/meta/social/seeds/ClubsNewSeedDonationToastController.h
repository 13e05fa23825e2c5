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
    SeedDonationToastData(std::string playerName, const PlantInfo* plant)
        : PlayerName(std::move(playerName)), Plant(plant) {}
    ModelRef<ToastModel> CreateModel(const ToastInfo& toast) const override;

    // Players choose their own names, so never use this as markup or as a text id.
    const std::string PlayerName;
    const PlantInfo* const Plant;
};

// When the player enters their club, collects the seeds from the mailbox, and shows one toast for each member
// who has given seeds in answer to the player's open request.
class ClubsNewSeedDonationToastController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnInAClubEntry();
    void OnRequestsUpdated(const std::vector<std::string>& askerIds);
    void AddToast(const GiveSeedsInfo& gift, const PlantInfo* plant);

    AskForSeedsInfoDataManager* _requests = nullptr;
    const NewSeedDonationDataManager* _donations = nullptr;
    SeedDonationApiV2* _api = nullptr;
    const IIdentityProvider* _identity = nullptr;
    PlantDataManager* _plants = nullptr;
    const TallowPlayerInfoDataManager* _playerInfos = nullptr;
    ToastController* _toasts = nullptr;
    GameEventManager* _gameEvents = nullptr;

    std::string _seedIdAskedFor;  // the alias of the seed in the player's latest request
    std::set<std::string> _giversNotifiedAbout;
};

}  // namespace Tallow

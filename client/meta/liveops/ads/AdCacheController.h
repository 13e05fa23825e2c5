#pragma once

#include "client/meta/liveops/lagoon/LagoonDataManager.h"

namespace Tallow {

class AdControllerFactory;

// Has the videos that the triggers name fetched ahead of time: when their actions come, and when it is asked.
// The game event "CacheStatusChanged" tells how that goes.
class AdCacheController final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

    void PrefetchAd(PlacementLocation location) {
        PrefetchAds(_lagoonDataManager->GetTriggerInfosForPlacement(location));
    }
    void PrefetchAd(ServiceType type) {
        PrefetchAds(_lagoonDataManager->GetTriggerInfosForServiceType(type));
    }
    void PrefetchAds(const LagoonTriggerInfos& triggerInfos);

  private:
    const AdControllerFactory* _adControllerFactory = nullptr;
    LagoonDataManager* _lagoonDataManager = nullptr;
};

}  // namespace Tallow

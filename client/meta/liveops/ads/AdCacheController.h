#pragma once

#include "client/meta/liveops/triggers/LagoonDataManager.h"

namespace Tallow {

class AdControllerFactory;

// Fetches the video ads of live-ops triggers ahead of time: whenever a trigger gets new actions, and when
// PrefetchAd is called. The game event "CacheStatusChanged" reports the progress.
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

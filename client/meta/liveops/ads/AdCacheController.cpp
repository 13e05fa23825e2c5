#include "client/meta/liveops/ads/AdCacheController.h"

#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/VideoAdControllers.h"

namespace Tallow {

INJECT_FIELDS(AdCacheController, Larkhill::Object, _adControllerFactory, _lagoonDataManager)

void AdCacheController::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&AdCacheController::PrefetchAds>(_lagoonDataManager->DataUpdated(), this);
    onInitialized();
}

void AdCacheController::PrefetchAds(const LagoonTriggerInfos& triggerInfos) {
    auto* videos = _adControllerFactory->GetAdController<ThirdPartyRewardedVideoAdController>();
    for (const LagoonTriggerInfo* info : triggerInfos)
        for (const LagoonAction& action : info->Actions)
            if (!action.Offer.AdUnitData.empty()) videos->PreCacheAd(action.Offer.AdUnitData);
}

}  // namespace Tallow

#include "client/meta/liveops/ads/AdControllerFactory.h"

#include <algorithm>

#include "client/meta/liveops/ads/PictureControllers.h"
#include "client/meta/liveops/ads/VideoAdControllers.h"

namespace Tallow {

namespace {

struct ServiceRow {
    ServiceType Type;
    const std::type_info& Controller;
};

// ServiceType::ThirdPartyInterstitial is missing on purpose: no controller serves it.
const ServiceRow kServices[] = {
    {ServiceType::StaticInterstitial, typeid(StaticInterstitialController)},
    {ServiceType::ThirdPartyAdProvider, typeid(ThirdPartyRewardedVideoAdController)},
    {ServiceType::ThirdPartyRewardedAutoPlay, typeid(ThirdPartyRewardedAutoPlayController)},
    {ServiceType::OneClickPurchase, typeid(OneClickPurchaseController)},
    {ServiceType::DailyDealsRefresh, typeid(LagoonTrackingEventController)},
    {ServiceType::InGameMessage, typeid(LagoonTrackingEventController)},
    {ServiceType::InAppPurchase, typeid(LagoonTrackingEventController)},
    {ServiceType::Invalid, typeid(LagoonTrackingEventController)},
};

}  // namespace

void AdControllerFactory::Initialize(Larkhill::Callback<> onInitialized) {
    _controllers.push_back(Larkhill::New<StaticInterstitialController>());
    _controllers.push_back(Larkhill::New<ThirdPartyRewardedVideoAdController>());
    _controllers.push_back(Larkhill::New<ThirdPartyRewardedAutoPlayController>());
    _controllers.push_back(Larkhill::New<LagoonTrackingEventController>());
    _controllers.push_back(Larkhill::New<OneClickPurchaseController>());
    onInitialized();
}

AdControllerBase* AdControllerFactory::GetControllerForServiceType(const LagoonOfferData& offer) const {
    const bool isPaidByVideo = offer.ServiceType == ServiceType::DailyDealsRefresh && offer.CostsAnAd();
    const ServiceType type = isPaidByVideo ? ServiceType::ThirdPartyAdProvider : offer.ServiceType;
    const auto row = std::ranges::find(kServices, type, &ServiceRow::Type);
    return row == std::end(kServices) ? nullptr : Find(row->Controller);
}

AdControllerBase* AdControllerFactory::Find(const std::type_info& type) const {
    for (const auto& owned : _controllers) {
        AdControllerBase* controller = owned.Get();
        if (typeid(*controller) == type) return controller;
    }
    return nullptr;
}

}  // namespace Tallow

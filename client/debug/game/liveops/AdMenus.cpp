/*
 * Plays video ads from the debug menu in two ways. LagoonServiceDebugMenu calls the rewarded video
 * controller directly with a fixed ad unit, and also switches the live-ops service on and off.
 * WatchAdDebugMenu sends a request for a placement through that service; when the ad state becomes
 * Completed, it grants the reward through a store transaction or an energy purchase.
 */
#include "client/debug/game/liveops/AdMenus.h"

#include "client/debug/paths/DebugMenuPaths.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/economy/energy/EnergyController.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/VideoAdControllers.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/liveops/lagoon/LagoonUtils.h"
#include "client/meta/liveops/triggers/LagoonDataManager.h"
#include "client/meta/liveops/watchad/WatchAdDataManager.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/flow/TransactionController.h"
#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"

namespace Tallow {

namespace {

constexpr const char* kVideoAdapters[] = {"Vungle_Rewarded_Video", "Facebook_Rewarded_Video",
                                          "Engine_Rewarded_Video", "AppLovin_Rewarded_Video",
                                          "IronSource_Rewarded_Video"};
constexpr const char* kRewardedVideoLiveId = "grove_siege_rewarded_video";

// Last part of the adapters' ad unit paths. It is empty on platforms other than Android and iOS.
std::string PlatformWord() {
    const Larkhill::Platform platform = Larkhill::Service<IPlatformProvider>().GetPlatform();
    return platform == Larkhill::Platform::Android ? "Android"
           : platform == Larkhill::Platform::iOS   ? "iOS"
                                                   : "";
}

std::string GetAdvertisementId() {
    using namespace KestrelBridge_ApplicationEnvironment;
    // Shows an empty text if the environment has no advertising id.
    return GetParameter(KESTREL_PARAMETER_ADVERTISING_ID).value_or("");
}

}  // namespace

INJECT_FIELDS(LagoonServiceDebugMenu, Larkhill::Object, _lagoonServiceController, _adControllerFactory)

void LagoonServiceDebugMenu::SetUp() {
    namespace Paths = TallowDebugMenuPaths::LagoonService;
    Register(this, Paths::EnableLagoonService, [this] { _lagoonServiceController->IsEnable = true; });
    Register(this, Paths::DisableLagoonService, [this] { _lagoonServiceController->IsEnable = false; });
    Register(this, Paths::AdvertisementId, GetAdvertisementId);

    // Looks the controller up anew on each call, because there may be none; callers test the
    // result before they use it. The callbacks below capture this lambda by value, since it is a
    // local of SetUp.
    auto videos = [this] {
        return _adControllerFactory->GetAdController<ThirdPartyRewardedVideoAdController>();
    };
    Register(this, Paths::UnitId, [=] { return videos() ? videos()->GetAdUnitId() : ""; });
    Register(this, Paths::AdStatus, [=] { return videos() ? videos()->GetAdStatus() : ""; });
    auto addVideo = [=, this](const std::string& path, const std::string& adUnitId) {
        Register(this, path, [=] {
            if (videos()) videos()->LoadAndShowAd(adUnitId, {});
        });
    };
    // The loop variable is a std::string so that the + operators join text; two plain char
    // pointers can't be added. On Android the first ad unit is
    // "/220/Vungle_Rewarded_Video/Android".
    for (const std::string adapter : kVideoAdapters)
        addVideo(Paths::CheckAdapters + adapter, "/220/" + adapter + '/' + PlatformWord());
    // Here the id serves both as the end of the menu path and as the ad unit, without a platform.
    addVideo(Paths::CheckRewardedVideoLiveIds + kRewardedVideoLiveId, kRewardedVideoLiveId);
}

INJECT_FIELDS(WatchAdDebugMenu, Larkhill::Object, _lagoonServiceController, _lagoonDataManager,
              _watchAdDataManager)

void WatchAdDebugMenu::SetUp() {
    using enum PlacementLocation;
    for (const PlacementLocation location :
         {Breakout, DailyDealRefresh, ArenaDealRefresh, MovieTheater, PvpEnergy, BossmawTowerEnergy}) {
        Register(this,
                 TallowDebugMenuPaths::WatchAd::CheckAdPlacements + Larkhill::EnumUtil::ToString(location),
                 [this, location] { PlayVideoForPlacement(location); });
    }
}

// Requests the ad and reacts to two separate callbacks: onComplete only handles a failed request,
// while onAdStateChanged grants the reward. A placement without info is requested with an empty
// trigger id.
void WatchAdDebugMenu::PlayVideoForPlacement(PlacementLocation location) {
    const WatchAdPlacementInfo* info = _watchAdDataManager->GetWatchAdPlacementInfo(location);
    auto onComplete = [location](LagoonServiceState state) {
        if (LagoonUtils::HasRequestServiceFailed(state))
            Larkhill::Service<LagoonErrorHandler>().HandleWatchAdError(state, location, true);
    };
    // Captures this, so the menu must outlive the request. States other than Completed grant
    // nothing.
    auto onAdStateChanged = [this, location](AdState state) {
        if (state == AdState::Completed) Grant(location);
    };
    _lagoonServiceController->RequestService(
        _lagoonDataManager->GetTriggerInfoForId(info ? info->TriggerId : ""), onComplete, onAdStateChanged,
        true);
}

// Chooses the reward by location. DailyDealRefresh and MovieTheater buy the placement's store
// offer and differ only in the transaction source; the two energy placements purchase energy with
// the AdWatch method. Breakout and ArenaDealRefresh match no branch, so their ads play without a
// reward here.
void WatchAdDebugMenu::Grant(PlacementLocation location) const {
    // Capturing by reference is fine because the lambda runs only before Grant returns. If the
    // alias leads to no offer, there is no transaction.
    auto buyOffer = [&](TransactionSource source) {
        const WatchAdPlacementInfo* info = _watchAdDataManager->GetWatchAdPlacementInfo(location);
        const auto offer =
            Larkhill::Service<StoreDataManager>().GetOfferInfoByAlias(info ? info->StoreOfferAlias : "");
        if (offer) Larkhill::Service<TransactionController>().ProcessTransaction(offer, source);
    };
    auto buyEnergy = [](const char* type) {
        Larkhill::Service<EnergyController>().PurchaseEnergy(type, EnergyPurchaseMethod::AdWatch);
    };
    if (location == PlacementLocation::DailyDealRefresh) buyOffer(TransactionSource::Store);
    if (location == PlacementLocation::MovieTheater) buyOffer(TransactionSource::MovieTheater);
    if (location == PlacementLocation::BossmawTowerEnergy)
        buyEnergy(EnergyController::BossmawTowerEnergyAlias);
    if (location == PlacementLocation::PvpEnergy) buyEnergy(EnergyController::PvpEnergyAlias);
}

}  // namespace Tallow

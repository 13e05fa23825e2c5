/*
 * Works out for each placement location whether its video ad can be watched, and reports the
 * locations whose result has changed. Each evaluation goes through all locations and reads the
 * current state of the services, so it doesn't matter which of them a change affects.
 * EvaluateOffer judges the location's own video and store offer, then Evaluate lets general
 * obstacles, such as a missing network, override that status. Cache statuses are collected from
 * events and kept here by ad unit.
 */
#include "client/meta/liveops/watchad/WatchAdDataManager.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"

namespace Tallow {

namespace {

// Returns the first video that names an ad unit; videos without one are passed over. The pointer
// leads into the trigger's actions, which the next live-ops update replaces, so use it at once and
// don't store it.
const LagoonOfferData* FindVideoOffer(const LagoonTriggerInfos& triggers) {
    for (const LagoonTriggerInfo* trigger : triggers) {
        for (const auto& [native, offer] : trigger->Actions) {
            const bool isVideo = offer.ServiceType == ServiceType::ThirdPartyAdProvider ||
                                 offer.ServiceType == ServiceType::DailyDealsRefresh;
            if (isVideo && !offer.AdUnitData.empty()) return &offer;
        }
    }
    return nullptr;
}

}  // namespace

INJECT_FIELDS(WatchAdDataManager, DataPropagator, _lagoonDataManager, _lagoonServiceController,
              _storeDataManager, _gameEventManager, _namedValueService, _connectivityMonitor)

void WatchAdDataManager::OnInitialize() {
    // Deduces the type of each event's argument, so that one handler template can serve events
    // with different arguments.
    const auto follow = [this]<class Change>(Larkhill::Event<Change>& event) {
        Larkhill::Subscribe<&WatchAdDataManager::OnChange<Change>>(event, this);
    };
    follow(_connectivityMonitor->NetworkStatusChanged);
    follow(_lagoonDataManager->DataUpdated());
    follow(_lagoonServiceController->LagoonServiceStateChanged);
    follow(_storeDataManager->DataUpdated());
    Subscribe<&WatchAdDataManager::OnCacheStatusChanged>(_gameEventManager,
                                                         GameEvents::VideoAd::CacheStatusChanged, this);
    // Fills `_infos` right away instead of waiting for the first event.
    EvaluateAll();
}

const WatchAdPlacementInfo* WatchAdDataManager::GetWatchAdPlacementInfo(PlacementLocation location) const {
    const auto found = _infos.find(location);
    return found == _infos.end() ? nullptr : &found->second;
}

const WatchAdPlacementInfo* WatchAdDataManager::GetWatchAdPlacementInfoForOfferAlias(
    std::string_view offerAlias) const {
    // Locations without a usable store offer have an empty alias, so an empty `offerAlias` must
    // not match them.
    for (const auto& [location, info] : _infos)
        if (!offerAlias.empty() && info.StoreOfferAlias == offerAlias) return &info;
    return nullptr;
}

void WatchAdDataManager::OnCacheStatusChanged(const VideoAdCacheStatusEventParams& params) {
    // Has to be stored before the evaluation, which looks the status up by ad unit.
    _cacheStatusByAdUnit[params.AdUnitId] = params.Status;
    EvaluateAll();
}

void WatchAdDataManager::EvaluateAll() {
    for (PlacementLocation location : Larkhill::EnumUtil::GetValuesArray<PlacementLocation>()) {
        const WatchAdPlacementInfo info = Evaluate(location);
        // The exchange stores the new info and returns the old one, so a location is reported only
        // if something in its info differs.
        if (std::exchange(_infos[location], info) != info) AddUpdatedItem(location);
    }
}

WatchAdPlacementInfo WatchAdDataManager::Evaluate(PlacementLocation location) const {
    WatchAdPlacementInfo info{location};
    // Runs even if an obstacle below replaces the status, because it also fills in the trigger id,
    // the alias and the watch counts. Of the obstacles, the first that applies decides.
    info.Status = EvaluateOffer(info);
    if (!_connectivityMonitor->IsNetworkAvailable())
        info.Status = PlacementStatus::AdsNotAvailable;
    else if (_lagoonServiceController->State() != LagoonServiceState::AcceptingRequests)
        info.Status = PlacementStatus::LagoonServiceNotAcceptingRequests;
    else if (_namedValueService->IsDisabled(NamedThrottles::VideoAdsEnabled))
        info.Status = PlacementStatus::AdsNotAvailable;
    return info;
}

// Returns whether the location can offer its video now, and if not, why. Also fills in the other fields of
// `info`.
PlacementStatus WatchAdDataManager::EvaluateOffer(WatchAdPlacementInfo& info) const {
    const LagoonTriggerInfos triggers =
        _lagoonDataManager->GetTriggerInfosForPlacement(info.PlacementLocation);
    if (triggers.empty()) return PlacementStatus::LagoonPlacementNotAvailable;
    const LagoonOfferData* video = FindVideoOffer(triggers);
    if (!video) return PlacementStatus::LagoonVideoAdOfferNotAvailable;
    info.TriggerId = video->TriggerId;

    // The player may get a store offer for watching the video. If the store's offer is not of the type
    // `video->OfferType`, ignore it: the player can still watch the video, but doesn't get the offer.
    if (!video->OfferAlias.empty()) {
        const auto offer = _storeDataManager->GetOfferInfoByAlias(video->OfferAlias);
        // A missing store offer blocks the video only if the action names no offer type. If it
        // names one, the video stays available without the store offer.
        if (!offer && !video->OfferType) return PlacementStatus::StoreOfferNotAvailable;
        if (offer && offer->OfferType() == video->OfferType) {
            // Filled in before the status is checked, so a location that has reached its limit
            // still carries its counts, for example 3 of 3.
            info.StoreOfferAlias = video->OfferAlias;
            info.AdsWatchLimit = offer->AttributeInfo().PurchaseLimit;
            info.AdsWatchedCount = offer->AttributeInfo().PurchaseCount;
            // Has to come before the general check below, which would report a reached limit as an
            // unavailable store offer.
            if (offer->Status() == OfferStatus::PurchaseLimitReached)
                return PlacementStatus::AdsWatchLimitReached;
            if (offer->Status() != OfferStatus::Available) return PlacementStatus::StoreOfferNotAvailable;
        }
    }

    const auto cache = _cacheStatusByAdUnit.find(video->AdUnitData);
    // An ad unit with no cache event so far counts as available. Once there is a status, only a
    // completed cache does.
    if (cache == _cacheStatusByAdUnit.end() || cache->second == VideoAdCacheStatus::CacheCompleted)
        return PlacementStatus::Available;
    return cache->second == VideoAdCacheStatus::CacheStarted ? PlacementStatus::AdCacheInProgress
                                                             : PlacementStatus::AdsNotAvailable;
}

}  // namespace Tallow

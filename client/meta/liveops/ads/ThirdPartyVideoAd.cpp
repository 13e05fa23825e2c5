/*
 * Takes a video of one ad unit from fetch to close, and keeps one such object per ad unit in a
 * pool. PreCacheAd and LoadAd both lead to Fetch, and OnFetched records the result and answers a
 * waiting LoadAd. Show uses the video up, and OnClosed reports the outcome and starts the next
 * pre-cache.
 */
#include "client/meta/liveops/ads/ThirdPartyVideoAd.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/meta/liveops/ads/AdTelemetry.h"
#include "client/meta/liveops/ads/TestAdNetwork.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"

namespace Tallow {

INJECT_FIELDS(ThirdPartyVideoAd, Larkhill::Object, _network, _gameEventManager, _namedValueService,
              _requestTelemetryProvider)

void ThirdPartyVideoAd::PreCacheAd() {
    if (_namedValueService->IsEnabled(NamedThrottles::VideoAdsPreCachingEnabled)) Fetch();
}

void ThirdPartyVideoAd::LoadAd(LoadCallbackWrapper loadCallback, AdStateChangedDelegate onAdStateChanged) {
    _loadCallback = std::move(loadCallback);
    _adStateChanged = std::move(onAdStateChanged);
    // While a fetch is running, for example from a pre-cache, Fetch returns at once. The callbacks
    // stored above are then answered by OnFetched when that fetch ends.
    if (_adAvailable)
        AnswerLoad();
    else
        Fetch();
}

void ThirdPartyVideoAd::Fetch() {
    if (_adAvailable || _preCacheRunning) return;
    _preCacheRunning = true;
    _requestTelemetryProvider->GenerateAdRequestMessageId(_adUnitId);
    Announce(VideoAdCacheStatus::CacheStarted);
    _network->Load(_adUnitId, {this, &ThirdPartyVideoAd::OnFetched});
}

void ThirdPartyVideoAd::OnFetched(bool isLoaded) {
    _preCacheRunning = false;
    _adAvailable = isLoaded;
    Announce(isLoaded ? VideoAdCacheStatus::CacheCompleted : VideoAdCacheStatus::CacheFailed);
    // No callback is waiting after a plain pre-cache, so only the cache status is announced.
    if (_loadCallback) AnswerLoad();
}

void ThirdPartyVideoAd::AnswerLoad() {
    // The result and the callback are taken out before anything is called. A callback may show the
    // video at once, which clears _adAvailable, or call LoadAd again, which stores a new callback.
    const bool isLoaded = _adAvailable;
    const LoadCallbackWrapper loadCallback = std::exchange(_loadCallback, {});
    _adStateChanged(isLoaded ? AdState::Loaded : AdState::FailedToLoad);
    if (isLoaded)
        loadCallback(LagoonActionType::Loaded, LagoonError::None);
    else
        loadCallback(LagoonActionType::Failed, LagoonError::FailedToLoad);
}

void ThirdPartyVideoAd::Show(RunCallbackWrapper runCallback) {
    // The video counts as used from its start, so a fetch for the next one is possible while it
    // still plays.
    _adAvailable = false;
    _adStateChanged(AdState::Started);
    runCallback(LagoonActionType::Showed, LagoonError::None);
    _network->Show({this, [this, runCallback](bool wasWatched) { OnClosed(runCallback, wasWatched); }});
}

void ThirdPartyVideoAd::OnClosed(const RunCallbackWrapper& runCallback, bool wasWatched) {
    // The run callback already got Showed, and now gets the outcome. A watched video reports
    // Completed, Rewarded, Closed; one closed early reports Skipped, Closed.
    _adStateChanged(wasWatched ? AdState::Completed : AdState::Skipped);
    if (wasWatched) _adStateChanged(AdState::Rewarded);
    _adStateChanged(AdState::Closed);
    runCallback(wasWatched ? LagoonActionType::Completed : LagoonActionType::Cancelled, LagoonError::None);
    PreCacheAd();
}

void ThirdPartyVideoAd::Announce(VideoAdCacheStatus status) {
    _gameEventManager->Broadcast(GameEvents::VideoAd::CacheStatusChanged, {status, _adUnitId});
}

void ThirdPartyVideoAdPreCachedPool::LoadAd(const std::string& adUnitId, LoadCallbackWrapper loadCallback,
                                            AdStateChangedDelegate onAdStateChanged) {
    _loadedAd = &AdOf(adUnitId);
    _loadedAd->LoadAd(std::move(loadCallback), std::move(onAdStateChanged));
}

ThirdPartyVideoAd& ThirdPartyVideoAdPreCachedPool::AdOf(const std::string& adUnitId) {
    // The lookup inserts an empty entry for a new ad unit, which the next line fills. Entries are
    // not removed, so _loadedAd stays valid.
    Larkhill::Owned<ThirdPartyVideoAd>& ad = _ads[adUnitId];
    if (!ad) ad = Larkhill::New<ThirdPartyVideoAd>(adUnitId);
    return *ad;
}

}  // namespace Tallow

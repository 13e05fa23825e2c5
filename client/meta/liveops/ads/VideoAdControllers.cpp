/*
 * Connects live-ops actions to the video pool. The base controller loads and shows a video, and
 * passes each state of it through ProcessAdStateChanges to telemetry and then to the caller. The
 * autoplay controller overrides these steps and adds the player's answer, which arrives as a game
 * event. The video plays only when both that answer and the call of Show are there, in either
 * order.
 */
#include "client/meta/liveops/ads/VideoAdControllers.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/meta/liveops/ads/AdTelemetry.h"
#include "client/meta/liveops/ads/ThirdPartyVideoAd.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"

namespace Tallow {

namespace {

// The ad states that go into telemetry, and their names there.
constexpr std::pair<AdState, const char*> kReportedAdStates[] = {
    {AdState::Started, "started"},    {AdState::Skipped, "partial_view"}, {AdState::Closed, "closed"},
    {AdState::Completed, "complete"}, {AdState::Rewarded, "rewarded"},
};

}  // namespace

INJECT_FIELDS(ThirdPartyRewardedVideoAdController, AdControllerBase, _telemetryDispatcher, _pool,
              _requestTelemetryProvider)

bool ThirdPartyRewardedVideoAdController::IsVideoAdsEnabled() const {
    return _namedValueService->IsEnabled(NamedThrottles::VideoAdsEnabled);
}

void ThirdPartyRewardedVideoAdController::PreCacheAd(const std::string& adUnitId) {
    if (IsVideoAdsEnabled()) _pool->PreCacheAd(adUnitId);
}

void ThirdPartyRewardedVideoAdController::RefuseLoad(const LoadCallbackWrapper& loadCallback,
                                                     const AdStateChangedDelegate& onAdStateChanged) {
    loadCallback(LagoonActionType::Failed, LagoonError::FailedToLoad);
    onAdStateChanged(AdState::FailedToLoad);
}

void ThirdPartyRewardedVideoAdController::LoadAd(LoadCallbackWrapper loadCallback,
                                                 AdStateChangedDelegate onAdStateChanged) {
    if (!IsVideoAdsEnabled()) return RefuseLoad(loadCallback, onAdStateChanged);
    _adStateChanged = std::move(onAdStateChanged);
    _adUnitId = _currentOfferData.AdUnitData;
    // Without this, a late result of the previous load would still reach this controller and be
    // reported under the new action's ad unit.
    _load.End();
    _pool->LoadAd(_adUnitId, {_load.Of(this), std::move(loadCallback)},
                  {_load.Of(this), [this](AdState state) { ProcessAdStateChanges(state); }});
}

void ThirdPartyRewardedVideoAdController::LoadAndShowAd(const std::string& adUnitId,
                                                        AdStateChangedDelegate onAdStateChanged) {
    if (!IsVideoAdsEnabled()) return onAdStateChanged(AdState::FailedToLoad);
    // The arguments can be ignored, because after a failed load the pool has no cached video. The
    // states go straight to onAdStateChanged and not through ProcessAdStateChanges, so this path
    // logs no telemetry and leaves GetAdStatus as it was.
    const auto show = [this](LagoonActionType, LagoonError) {
        if (_pool->IsLoadedAdUnitCached()) _pool->Show({});
    };
    _pool->LoadAd(adUnitId, show, std::move(onAdStateChanged));
}

void ThirdPartyRewardedVideoAdController::Show(RunCallbackWrapper runCallback) {
    // The switch and the video are checked again, as both can have changed since LoadAd. The pool
    // shows the ad unit it loaded last.
    if (IsVideoAdsEnabled() && _pool->IsLoadedAdUnitCached()) return _pool->Show(std::move(runCallback));
    ProcessAdStateChanges(AdState::FailedToShow);
    runCallback(LagoonActionType::Failed, LagoonError::FailedToShow);
}

void ThirdPartyRewardedVideoAdController::ProcessAdStateChanges(AdState state) {
    _adStatus = Larkhill::EnumUtil::ToString(state);
    // The id is read once at the start and kept, so the later events of this video carry the same
    // id even if a pre-cache requests a new one meanwhile.
    if (state == AdState::Started) _requestId = _requestTelemetryProvider->GetAdRequestMessageId(_adUnitId);
    // States that are not in the table, such as Loaded, reach the caller but not telemetry. A
    // video watched to its end logs "started", "complete", "rewarded" and "closed"; one closed
    // early logs "started", "partial_view" and "closed".
    for (const auto& [reported, status] : kReportedAdStates)
        if (reported == state) LogThirdPartyAdEvent(TelemetryData(status));
    _adStateChanged(state);
}

ThirdPartyAdTelemetryData ThirdPartyRewardedVideoAdController::TelemetryData(std::string status) const {
    return {.Status = std::move(status), .Content = _currentOfferData.TriggerId, .RequestId = _requestId};
}

void ThirdPartyRewardedVideoAdController::LogThirdPartyAdEvent(ThirdPartyAdTelemetryData data) {
    _telemetryDispatcher->LogThirdPartyVideoAdEvent(data);
}

INJECT_FIELDS(ThirdPartyRewardedAutoPlayController, ThirdPartyRewardedVideoAdController, _gameEventManager)

bool ThirdPartyRewardedAutoPlayController::AreRewardedAutoPlayVideosEnabled() const {
    return _namedValueService->IsEnabled(NamedThrottles::RapEnabled);
}

bool ThirdPartyRewardedAutoPlayController::IsLoadedAdUnitCached() const {
    return _pool->IsLoadedAdUnitCached();
}

// Stops at the first check that fails, and logs the reason with the ActionId. The null check must
// stay first, because the other checks read the offer.
bool ThirdPartyRewardedAutoPlayController::IsOfferPurchasable(const std::string& offerAlias) const {
    const auto refuse = [this](const std::string& why) {
        TallowLog::Error(LogCategory::Kestrel,
                         "[RewardedAutoPlay] " + why + " for ActionId: " + _currentOfferData.ActionId);
        return false;
    };
    const auto offer = _storeDataManager->GetOfferInfoByAlias(offerAlias);
    if (!offer) return refuse("offerInfo not found");
    if (offer->OfferType() != _currentOfferData.OfferType)
        return refuse("Lagoon offerType doesn't match the market place offerType");
    if (offer->Status() != OfferStatus::Available)
        return refuse("offer not purchasable offerStatus: " + Larkhill::EnumUtil::ToString(offer->Status()));
    return true;
}

void ThirdPartyRewardedAutoPlayController::LoadAd(LoadCallbackWrapper loadCallback,
                                                  AdStateChangedDelegate onAdStateChanged) {
    if (!AreRewardedAutoPlayVideosEnabled() || !IsVideoAdsEnabled())
        return RefuseLoad(loadCallback, onAdStateChanged);
    _loadCallback = std::move(loadCallback);
    _runCallback = {};
    // The answer to an earlier countdown must not count for this load. All of this state is reset
    // before the base class loads, since a cached video is answered inside that call, and the
    // caller may then call Show right away.
    _wantsVideo.reset();
    _hasFailed = false;
    // Subscribed before the countdown is opened below, so that an answer sent at once is not
    // missed.
    Subscribe<&ThirdPartyRewardedAutoPlayController::ShowRapVideo>(
        _gameEventManager, GameEvents::RewardedAutoPlay::ShowRapVideo, this);
    // Empties _loadCallback before calling it, so a callback that starts another load does not
    // lose the one it has just stored.
    const auto answerLoad = [this](LagoonActionType type, LagoonError error) {
        std::exchange(_loadCallback, {})(type, error);
    };
    // Loading comes before the navigation event. If the video is cached or fails at once,
    // IsLoadedAdUnitCached and HasFailed are already right when the countdown opens.
    ThirdPartyRewardedVideoAdController::LoadAd(answerLoad, std::move(onAdStateChanged));
    _gameEventManager->Broadcast(GameEvents::RewardedAutoPlay::NavigateToRewardedAutoPlay,
                                 _currentOfferData.OfferAlias);
}

void ThirdPartyRewardedAutoPlayController::Show(RunCallbackWrapper runCallback) {
    _runCallback = std::move(runCallback);
    ActOnAnswer();
}

void ThirdPartyRewardedAutoPlayController::ShowRapVideo(bool showAutoPlayVideo) {
    // One answer is taken per load; the next LoadAd subscribes again.
    _gameEventManager->Unsubscribe(this);
    _wantsVideo = showAutoPlayVideo;
    if (!showAutoPlayVideo) {
        // Must come before the cancel, or a video that arrives later would answer the same load a
        // second time. The fetch itself goes on, and its video stays in the pool for a later load.
        AbandonLoad();
        std::exchange(_loadCallback, {})(LagoonActionType::Cancelled, LagoonError::None);
        ThirdPartyAdTelemetryData data = TelemetryData("canceled");
        data.Option = "cancel";
        LogThirdPartyAdEvent(data);
    }
    ActOnAnswer();
}

// Called by both Show and ShowRapVideo. The first of them finds the other half missing and
// returns, and the second one acts. Taking _runCallback out makes each Show act once.
void ThirdPartyRewardedAutoPlayController::ActOnAnswer() {
    if (!_runCallback || !_wantsVideo) return;
    const RunCallbackWrapper runCallback = std::exchange(_runCallback, {});
    // The base class must be named in this call. This class's own Show would store the callback
    // and call ActOnAnswer again, without end.
    if (*_wantsVideo)
        ThirdPartyRewardedVideoAdController::Show(runCallback);
    else
        runCallback(LagoonActionType::Cancelled, LagoonError::None);
}

void ThirdPartyRewardedAutoPlayController::ProcessAdStateChanges(AdState state) {
    // The base class runs first, so _adStatus and telemetry are up to date before listeners hear
    // of the state.
    ThirdPartyRewardedVideoAdController::ProcessAdStateChanges(state);
    _hasFailed = state == AdState::FailedToLoad || state == AdState::FailedToShow;
    if (_hasFailed) _gameEventManager->Unsubscribe(this);
    // Raised after _hasFailed is set, so a listener that calls HasFailed gets the value for this
    // state.
    RewardedAdStateChanged(state);
}

void ThirdPartyRewardedAutoPlayController::LogThirdPartyAdEvent(ThirdPartyAdTelemetryData data) {
    // The events that the base class logs for a playing video have no option and count as "yes".
    // ShowRapVideo sets "cancel" itself before it calls this.
    if (data.Option.empty()) data.Option = "yes";
    _telemetryDispatcher->LogThirdPartyRewardedAutoPlayEvent(data);
}

}  // namespace Tallow

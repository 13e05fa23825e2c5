#include "client/meta/liveops/watchad/WatchAdPlacementModel.h"

#include "client/meta/deeplinks/DeeplinkHandler.h"
#include "client/meta/liveops/lagoon/LagoonServiceController.h"
#include "client/meta/liveops/lagoon/LagoonUtils.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/stately/INavigationService.h"

namespace Tallow {

namespace {

const char* LabelOf(PlacementStatus status) {
    switch (status) {
        case PlacementStatus::Available:
            return "WATCH_AD";
        case PlacementStatus::AdCacheInProgress:
        case PlacementStatus::LagoonServiceNotAcceptingRequests:
            return "WATCH_AD_LOADING";
        case PlacementStatus::AdsWatchLimitReached:
            return "WATCH_AD_LIMIT";
        default:
            return "WATCH_AD_NONE";
    }
}

}  // namespace

INJECT_FIELDS(WatchAdPlacementModel, TallowModelBase, _lagoonServiceController, _lagoonDataManager,
              _watchAdDataManager, _errorHandler, _waitScreen, _navigationService, _criticalGameState)

void WatchAdPlacementModel::PostConstruct() {
    Subscribe<&WatchAdPlacementModel::OnPlacementsUpdated>(_watchAdDataManager->DataUpdated(), this);
    Subscribe<&WatchAdPlacementModel::OnNavTransitionBegin>(_navigationService->NavTransitionBegin, this);
    Refresh();
}

void WatchAdPlacementModel::SetValue(PlacementLocation location) {
    _location = location;
    _offerAlias.clear();
    Refresh();
}

void WatchAdPlacementModel::SetValue(const std::string& offerAlias) {
    if (offerAlias.empty()) return;
    _offerAlias = offerAlias;
    Refresh();
}

void WatchAdPlacementModel::OverrideStatus(PlacementStatus status) {
    _overrideStatus = status;
    Refresh();
}

void WatchAdPlacementModel::UpdateTransactionProgressModel(bool isInProgress) {
    _transactionInProgress->SetValue(isInProgress);
    Refresh();
}

const WatchAdPlacementInfo* WatchAdPlacementModel::FindInfo() const {
    return _offerAlias.empty() ? _watchAdDataManager->GetWatchAdPlacementInfo(_location)
                               : _watchAdDataManager->GetWatchAdPlacementInfoForOfferAlias(_offerAlias);
}

void WatchAdPlacementModel::Refresh() {
    const WatchAdPlacementInfo info = FindInfo() ? *FindInfo() : WatchAdPlacementInfo();
    if (!_offerAlias.empty()) _location = info.PlacementLocation;
    const PlacementStatus status =
        _overrideStatus == PlacementStatus::Available ? info.Status : _overrideStatus;
    if (status != _status->Get()) _status->SetValue(status);
    _adsWatchedCount->SetValue(info.AdsWatchedCount);
    _adsWatchLimit->SetValue(info.AdsWatchLimit);
    _canWatch->SetValue(status == PlacementStatus::Available && !TransactionInProgress());
    _label->SetValue(LabelOf(TransactionInProgress() ? PlacementStatus::AdCacheInProgress : status));
}

void WatchAdPlacementModel::HandleWatchAdButtonClick() {
    _awaitsOutcome = true;
    _waiting = _waitScreen->Hold("WatchAd");
    UpdateTransactionProgressModel(true);
    const WatchAdPlacementInfo* info = FindInfo();
    const LagoonTriggerInfo* trigger =
        info ? _lagoonDataManager->GetTriggerInfoForId(info->TriggerId) : nullptr;
    _lagoonServiceController->RequestService(
        trigger, {_request.Of(this), [this](LagoonServiceState state) { OnRequestComplete(state); }},
        {_request.Of(this), [this](AdState state) { OnAdStateChanged(state); }}, true);
}

// Ends the request if the player leaves the screen while the video is loading. Otherwise the video would play
// although nobody grants its reward any more.
void WatchAdPlacementModel::OnNavTransitionBegin(std::string_view) {
    if (_isAdPlaying->AsBool()) return;
    _request.End();
    Finish(false);
}

// Calls Finish even if OnAdStateChanged has not done so: a request may succeed without playing a video, and
// the button would then stay blocked.
void WatchAdPlacementModel::OnRequestComplete(LagoonServiceState state) {
    if (LagoonUtils::HasRequestServiceFailed(state))
        _errorHandler->HandleWatchAdError(state, _location, false);
    Finish(false);
}

void WatchAdPlacementModel::OnAdStateChanged(AdState state) {
    if (state == AdState::Started) {
        SetAdPlayingStatus(true);
        _withoutLinks = _criticalGameState->Hold("CriticalStateWatchAd");
    }
    if (state == AdState::Skipped || state == AdState::Completed) Finish(state == AdState::Completed);
}

void WatchAdPlacementModel::Finish(bool isComplete) {
    SetAdPlayingStatus(false);
    if (!std::exchange(_awaitsOutcome, false)) return;
    _waiting.Release();
    _withoutLinks.Release();
    UpdateTransactionProgressModel(false);
    OnWatchAdStatusUpdated(isComplete);
}

}  // namespace Tallow

#include "client/meta/liveops/ads/RewardedAutoPlay.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/meta/liveops/ads/AdControllerFactory.h"
#include "client/meta/liveops/ads/VideoAdControllers.h"
#include "client/meta/store/data/StoreDataManager.h"
#include "client/meta/store/models/OfferPurchaseDataProvider.h"
#include "client/meta/store/models/StoreOfferModel.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/binders/TimeModels.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

INJECT_FIELDS(RewardedAutoPlayNavigationHandler, Larkhill::Object, _navigationService, _gameEventManager,
              _globalDataTransfer)

void RewardedAutoPlayNavigationHandler::Initialize(Larkhill::Callback<> onInitialized) {
    Subscribe<&RewardedAutoPlayNavigationHandler::NavigateToRewardedAutoPlay>(
        _gameEventManager, GameEvents::RewardedAutoPlay::NavigateToRewardedAutoPlay, this);
    onInitialized();
}

void RewardedAutoPlayNavigationHandler::NavigateToRewardedAutoPlay(std::string_view offerAlias) {
    _globalDataTransfer->GiveData(RewardedAutoPlayUiData{std::string(offerAlias)});
    _navigationService->HandleNavigationRequest("open_rewarded_autoplay");
}

// Provides the countdown to a video ad, which the player can cancel. When the player has watched the video to
// its end, this provider buys the offer that the video pays for.
class RewardedAutoPlayDataProvider final : public OfferPurchaseDataProvider {
    INJECTABLE(OfferPurchaseDataProvider, _adControllerFactory, _namedValueService, _popupService,
               _serverClock, _frames);
    using Self = RewardedAutoPlayDataProvider;

    void Initialize() override;
    void OnDispose() override;
    void OnApplicationPaused(bool isPaused);
    void OnCountDownTimerExpired();
    void OnCloseButtonClick();
    void OnAdStateChanged(AdState state);
    void Answer(bool showVideo);
    void Close() { _navigationService->HandleNavigationRequest("close_rewarded_autoplay"); }
    void OnTransactionFinished() override { Close(); }

    const AdControllerFactory* _adControllerFactory = nullptr;
    const INamedValueService* _namedValueService = nullptr;
    IUIPopupService* _popupService = nullptr;
    const IServerClock* _serverClock = nullptr;
    IFrameEventNotifierSystem* _frames = nullptr;

    // Null if the store doesn't have the offer `_offerAlias`.
    ThirdPartyRewardedAutoPlayController* _controller = nullptr;
    std::string _offerAlias;
    ModelRef<DateTimeModel> _countDownEnd;
    ModelRef<BoolModel> _isCountDownTimerExpired;
    std::optional<TimeSpan> _timeLeftAtPause;
    bool _hasAnswered = false;
};
AUTHORED(RewardedAutoPlayDataProvider, UIDataProviderBase);

void RewardedAutoPlayDataProvider::Initialize() {
    _offerAlias = _globalDataTransfer->ReceiveData<RewardedAutoPlayUiData>()
                      .value_or(RewardedAutoPlayUiData())
                      .OfferAlias;
    const StoreOfferInfoPtr offer = _storeDataManager->GetOfferInfoByAlias(_offerAlias);
    const TimeSpan countDown =
        TimeSpan::FromSeconds(_namedValueService->IntValue(NamedInts::CountDownSecondsForRewardedAutoPlay));
    AddModel(NewModel<StoreOfferModel>("RAPStoreOffer", offer));
    _countDownEnd = AddModel(DateTimeModel::Create("RAPCountDownTimer", _serverClock->Now() + countDown));
    _isCountDownTimerExpired = AddModel(BoolModel::Create("IsCountDownTimerExpired"));
    if (!offer) {
        TallowLog::Error(LogCategory::Ui,
                         "RewardedAutoPlayDataProvider did not receive valid RewardedAutoPlayUiData data.");
        return OnCloseButtonClick();
    }

    _controller = _adControllerFactory->GetAdController<ThirdPartyRewardedAutoPlayController>();
    AddActionListener<&Self::OnCountDownTimerExpired>("OnCountDownTimerExpired", this);
    AddActionListener<&Self::OnCloseButtonClick>("CloseRewardedAutoPlay", this);
    Subscribe<&Self::OnApplicationPaused>(_frames->OnApplicationPaused, this);
    Subscribe<&Self::OnAdStateChanged>(_controller->RewardedAdStateChanged, this);
    if (_controller->HasFailed()) OnAdStateChanged(AdState::FailedToLoad);
}

// If the player has not answered yet, tells the controller not to show the video. Without an answer, the
// controller would wait for ever.
void RewardedAutoPlayDataProvider::OnDispose() {
    Answer(false);
    OfferPurchaseDataProvider::OnDispose();
}

void RewardedAutoPlayDataProvider::OnApplicationPaused(bool isPaused) {
    if (isPaused)
        _timeLeftAtPause = _countDownEnd->AsDateTime() - _serverClock->Now();
    else if (const auto timeLeft = std::exchange(_timeLeftAtPause, std::nullopt))
        _countDownEnd->SetValue(_serverClock->Now() + *timeLeft);
}

void RewardedAutoPlayDataProvider::OnCountDownTimerExpired() {
    // Just after a pause of the app, the timer may expire too early, because it doesn't know the new end of
    // the countdown yet. Ignore that.
    if (_countDownEnd->AsDateTime() - _serverClock->Now() > TimeSpan::FromSeconds(1)) return;
    _isCountDownTimerExpired->SetValue(true);
    if (_controller->IsLoadedAdUnitCached()) Answer(true);
}

void RewardedAutoPlayDataProvider::OnCloseButtonClick() {
    if (_isCountDownTimerExpired->AsBool()) return;
    Answer(false);
    Close();
}

void RewardedAutoPlayDataProvider::OnAdStateChanged(AdState state) {
    switch (state) {
        case AdState::Loaded:
            if (_isCountDownTimerExpired->AsBool()) Answer(true);
            break;
        case AdState::FailedToLoad:
        case AdState::FailedToShow:
            _popupService->DisplaySystemDialog(
                {.Title = "GENERIC_NO_ADS_AVAILABLE", .Message = "GENERIC_RETURN_LATER"}, {{"GENERIC_OK"}});
            Close();
            break;
        case AdState::Skipped:
            Close();
            break;
        case AdState::Rewarded:
            StartTransaction({TransactionSource::RewardedAutoPlay, _offerAlias});
            break;
        default:
            break;
    }
}

void RewardedAutoPlayDataProvider::Answer(bool showVideo) {
    if (!std::exchange(_hasAnswered, true))
        _gameEventManager->Broadcast(GameEvents::RewardedAutoPlay::ShowRapVideo, showVideo);
}

}  // namespace Tallow

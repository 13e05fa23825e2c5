#include "client/meta/liveops/rating/RateMyAppService.h"

#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/frame/RoutineCreator.h"
#include "client/meta/liveops/rating/RateMyAppTelemetryDispatcher.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/namedvalues/NamedValueKeys.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/popups/IUIPopupService.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

namespace {

constexpr UILayerType kRatingLayer = UILayerType::GlobalPopupLayer;

}  // namespace

INJECT_FIELDS(RateMyAppService, Larkhill::Object, _namedValueService, _popupService, _openUrlHelper,
              _routineCreator, _telemetryDispatcher)

void RateMyAppService::ShowRateMyAppPromptIfPossible(Larkhill::Callback<> onComplete) {
    _onComplete = std::move(onComplete);
    if (_namedValueService->BoolValue(NamedBools::TurnOffAppRatingFlow)) return _onComplete();
    InitiatePromptSequence();
}

void RateMyAppService::InitiatePromptSequence() {
    _awaitsRatingAnswer = false;
    ClosePopup();  // the popup of an earlier call may still be open
    _popupHandle = _popupService->ActivatePopup("prefab.ui_Ratings_SentimentCheck", kRatingLayer);
}

void RateMyAppService::PlayerLikesGameHandler() {
    _telemetryDispatcher->DispatchSentimentCheckTelemetryEvent(true);
    ClosePopup();
    RequestToShowAppRatingPrompt();
}

void RateMyAppService::PlayerDislikesGameHandler() {
    _telemetryDispatcher->DispatchSentimentCheckTelemetryEvent(false);
    ClosePopup();
    _popupHandle = _popupService->ActivatePopup("prefab.ui_Ratings_FeedbackPrompt", kRatingLayer);
}

void RateMyAppService::PlayerRequestsToGiveFeedbackHandler() {
    ClosePopup();
    _openUrlHelper->OpenUrl(_namedValueService->StringValue(NamedStrings::AppRatingFeedbackUrl));
    _onComplete();
}

void RateMyAppService::PlayerDeniesRequestForFeedbackHandler() {
    ClosePopup();
    _onComplete();
}

void RateMyAppService::RequestToShowAppRatingPrompt() {
    auto details = std::make_shared<PopupInitializationDetails>();
    details->DefaultAction = [this] { AnswerRatingPrompt(true); };
    details->CloseAction = [this] { AnswerRatingPrompt(false); };
    _awaitsRatingAnswer = true;
    _popupHandle = _popupService->ActivatePopup("prefab.ui_Ratings_RatingsPrompt", kRatingLayer, details);
}

// Handles the player's answer in the rating popup. This is called twice if the player wants to rate, because
// the popup runs its CloseAction after its DefaultAction.
void RateMyAppService::AnswerRatingPrompt(bool wantsToRate) {
    if (!std::exchange(_awaitsRatingAnswer, false)) return;
    _telemetryDispatcher->DispatchFeedbackRequestTelemetryEvent(wantsToRate);
    if (wantsToRate)
        _routineCreator->DelayActionEndOfFrame([this] {
            _openUrlHelper->OpenUrl(_namedValueService->StringValue(NamedStrings::AppRatingAndroidStoreUrl));
        });
    ClosePopup();
    _onComplete();
}

void RateMyAppService::ClosePopup() {
    if (const auto handle = std::exchange(_popupHandle, std::nullopt))
        _popupService->DeactivatePopup(kRatingLayer, *handle);
}

INJECT_FIELDS(RateMyAppPromptMoment, InterstitialMoment, _rateMyAppService)

void RateMyAppPromptMoment::Execute(InterstitialPlacementId) {
    _rateMyAppService->ShowRateMyAppPromptIfPossible({this, [this] { OnComplete(false); }});
}

// Passes the player's answers in the first two popups to the RateMyAppService.
class RateMyAppDataProvider final : public UIDataProvider {
    INJECTABLE(UIDataProvider, _service);

    void Initialize() override {
        AddActionListener<&RateMyAppService::PlayerLikesGameHandler>("PlayerLikesGame", _service);
        AddActionListener<&RateMyAppService::PlayerDislikesGameHandler>("PlayerDislikesGame", _service);
        AddActionListener<&RateMyAppService::PlayerRequestsToGiveFeedbackHandler>("PlayerRequestsFeedback",
                                                                                  _service);
        AddActionListener<&RateMyAppService::PlayerDeniesRequestForFeedbackHandler>(
            "PlayerDeniesFeedbackRequest", _service);
    }

    RateMyAppService* _service = nullptr;
};
AUTHORED(RateMyAppDataProvider, UIDataProviderBase);

}  // namespace Tallow

#pragma once

#include <optional>

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class IOpenUrlHelper;
class IUIPopupService;
class RateMyAppTelemetryDispatcher;
class RoutineCreator;

// Asks whether the player enjoys the game, and then offers the store's page to rate it, or a page for
// feedback. When to ask is up to the caller: it keeps no count.
class RateMyAppService final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Calls back when the flow has ended; at once if it is switched off. A new start takes the callback's
    // place.
    void ShowRateMyAppPromptIfPossible(Larkhill::Callback<> onComplete);
    void InitiatePromptSequence();  // whatever the switch says

    void PlayerLikesGameHandler();
    void PlayerDislikesGameHandler();
    void PlayerRequestsToGiveFeedbackHandler();
    void PlayerDeniesRequestForFeedbackHandler();

  private:
    void RequestToShowAppRatingPrompt();
    void AnswerRatingPrompt(bool wantsToRate);
    void ClosePopup();

    const INamedValueService* _namedValueService = nullptr;
    IUIPopupService* _popupService = nullptr;
    IOpenUrlHelper* _openUrlHelper = nullptr;
    RoutineCreator* _routineCreator = nullptr;
    RateMyAppTelemetryDispatcher* _telemetryDispatcher = nullptr;

    Larkhill::Callback<> _onComplete;
    std::optional<int32_t> _popupHandle;
    bool _awaitsRatingAnswer = false;
};

// The flow as a moment. No placement runs it.
class RateMyAppPromptMoment final : public InterstitialMoment {
    INJECTABLE();

  public:
    RateMyAppPromptMoment() : InterstitialMoment(InterstitialMomentId::ShowRateMyAppPromptInterstitial) {}

    bool ShouldTrigger(InterstitialPlacementId) override { return true; }

  private:
    void Execute(InterstitialPlacementId) override;

    RateMyAppService* _rateMyAppService = nullptr;
};

}  // namespace Tallow

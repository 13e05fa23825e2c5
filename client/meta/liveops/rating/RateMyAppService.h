#pragma once

#include <optional>

#include "client/meta/liveops/interstitials/InterstitialMoment.h"

namespace Tallow {

class IOpenUrlHelper;
class IUIPopupService;
class RateMyAppTelemetryDispatcher;
class RoutineCreator;

// Asks whether the player enjoys the game, and then offers the store's page to rate it, or a page for
// feedback. The caller decides when to ask: this service does not limit how often.
class RateMyAppService final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Asks whether the player enjoys the game, and then for a rating or for feedback. Calls back when the
    // player has answered, or at once if the flow is switched off by "TurnOffAppRatingFlow". A second call
    // before the player's answer replaces the first callback, which is then never called.
    void ShowRateMyAppPromptIfPossible(Larkhill::Callback<> onComplete);
    void InitiatePromptSequence();  // works even if "TurnOffAppRatingFlow" is on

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

// Would ask the RateMyAppService's questions when the player enters a screen. But it never runs, because no
// placement contains it.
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

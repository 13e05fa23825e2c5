#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class CheckpointStateDataSource;
class ILocalizationManager;

// Reports the player's answers in the rating flow as surveys. Errors are only logged: the flow must go on.
class RateMyAppTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void DispatchSentimentCheckTelemetryEvent(bool isPositive) { LogSurvey("sentiment_check", isPositive); }
    void DispatchFeedbackRequestTelemetryEvent(bool wantsToRate) { LogSurvey("rating_prompt", wantsToRate); }

  private:
    void LogSurvey(const char* type, bool response);

    const CheckpointStateDataSource* _checkpointStateDataSource = nullptr;
    const ILocalizationManager* _localizationManager = nullptr;
};

}  // namespace Tallow

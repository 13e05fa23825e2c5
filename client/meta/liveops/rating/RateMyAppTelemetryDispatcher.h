#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class CheckpointStateDataSource;
class ILocalizationManager;

// Reports the answers of the rating flow as surveys. What goes wrong with one is logged, and the flow goes
// on.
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

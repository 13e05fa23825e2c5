#include "client/meta/liveops/rating/RateMyAppTelemetryDispatcher.h"

#include "client/content/localization/ILocalizationManager.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/checkpoints/CheckpointTelemetry.h"

namespace Tallow {

INJECT_FIELDS(RateMyAppTelemetryDispatcher, BaseTelemetryDispatcher, _checkpointStateDataSource,
              _localizationManager)

void RateMyAppTelemetryDispatcher::LogSurvey(const char* type, bool response) {
    TryLogEvent([&]() -> Tracking::BeaconEvent {
        const auto checkpoint = _checkpointStateDataSource->MainTrackCheckpoint();
        if (!checkpoint) throw std::logic_error("A survey needs a checkpoint on the main track");
        JsonNode answer = JsonNode::Object();
        answer.Set("properties", JsonNode::Object())
            .Set("map", CheckpointTelemetryDispatcher::MakeCheckpointStepAlias(checkpoint->CheckpointId));
        answer.Set("questionText", "");
        answer.Set("responses", response ? "yes" : "no");

        Tracking::BeaconSurveyEvent event(type, GuidGenerator().NewGuid(), "submitted");
        event.setLanguage(_localizationManager->CurrentLocale());
        event.addParameterAsJsonNode("json", answer);
        return event;
    });
}

}  // namespace Tallow

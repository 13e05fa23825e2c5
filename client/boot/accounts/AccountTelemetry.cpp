#include "client/boot/accounts/AccountTelemetry.h"

#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

void IdentityTelemetryDispatcher::DispatchConflictResolutionTelemetry(
    const std::string& personaID, const std::vector<std::string>& linkedPersonaIDs) {
    JsonNode disabledIds = JsonNode::Array();
    for (const std::string& id : linkedPersonaIDs)
        if (id != personaID) disabledIds.Add(id);
    JsonNode metadata = JsonNode::Object();
    metadata.Set("disabled_ids", disabledIds);
    metadata.Set("active_id", personaID);

    Tracking::BeaconAccountEvent event(Tracking::BeaconAccountEvent::Type::VALIDATE, "persona");
    event.setReason("conflict_resolution");
    event.setMetadata(metadata);
    LogEvent(std::move(event));
}

void VantorLoginTelemetryDispatcher::LogEvent(const std::string& domain, const std::string& status,
                                              const std::string& statusCode) {
    Tracking::BeaconRegistrationEvent event("mobile", status);
    event.setDomain(domain);
    event.setStatusCode(statusCode);
    BaseTelemetryDispatcher::LogEvent(std::move(event));
}

}  // namespace Tallow

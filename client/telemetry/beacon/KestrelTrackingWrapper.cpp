/*
 * Forwards tracking calls to the SDK's tracking service and keeps no tracking state here: the
 * enabled flag and the session id are read from the service on each call. Events take one extra
 * step, because automation may record them before they are sent.
 */
#include "client/telemetry/beacon/KestrelTrackingWrapper.h"

#include "client/diagnostics/automation/Automation.h"
#include "client/sdkbridge/tracking/KestrelBridge_TrackingService.h"
#include "client/telemetry/beacon/BeaconEvent.h"

namespace Tallow {

namespace Service = KestrelBridge_TrackingService;

INJECT_FIELDS(KestrelTrackingWrapper, Larkhill::Object, _automation)

bool KestrelTrackingWrapper::IsEnabled() const { return Service::IsEnabled(); }
void KestrelTrackingWrapper::SetEnabled(bool isEnabled) { Service::SetEnable(isEnabled); }
void KestrelTrackingWrapper::SetPostEnable(bool isEnabled) { Service::SetPostEnable(isEnabled); }
std::string KestrelTrackingWrapper::GetSessionId() const { return Service::GetSessionId(); }

std::shared_ptr<const IKestrelError> KestrelTrackingWrapper::LogEvent(const Tracking::BeaconEvent& event) {
    // Automation sees the event before the service does, so the record is made whatever error the
    // service then returns.
    AutomationLogBeaconEvent(event);
    return Service::LogEvent(event);
}

void KestrelTrackingWrapper::SetContextAttribute(const std::string& key, const JsonNode& value) {
    Service::SetContextAttribute(key, value);
}

void KestrelTrackingWrapper::AutomationLogBeaconEvent(const Tracking::BeaconEvent& event) {
    if (_automation->TelemetryCollectionEnabled) _automation->LogBeaconEvent(GetSessionId(), event);
}

}  // namespace Tallow

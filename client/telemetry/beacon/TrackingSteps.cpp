/*
 * Holds two startup steps for tracking. One sends a single event that describes the device; the
 * other listens for the service's results after events are posted and raises an error when the
 * counts disagree. Both call back before Initialize returns, so neither delays startup until an
 * answer arrives. The listener stays registered from Initialize until OnAppReset.
 */
#include "client/telemetry/beacon/TrackingSteps.h"

#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/util/DoNothingIgnorableObject.h"
#include "client/sdkbridge/core/MarshalUtility.h"
#include "client/sdkbridge/tracking/KestrelBridge_TrackingService.h"
#include "client/telemetry/beacon/BeaconHardwareProfileEvent.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "engine/platform/SystemInfo.h"

namespace Tallow {

INJECT_FIELDS(LogDeviceHardwareInitializable, Larkhill::Object, _kestrelTracking)

void LogDeviceHardwareInitializable::Initialize(Larkhill::Callback<> onInitialized) {
    // Leaves out "gpu", because the graphics start only with the first frame, and "gpu_mem", because the
    // graphics don't report their memory.
    Tracking::BeaconHardwareProfileEvent event;
    event.addParameterAsString("cpu", Engine::SystemInfo::ProcessorType());
    // The event takes text here, so the number of megabytes is sent as decimal digits.
    event.addParameterAsString("sys_mem", std::to_string(Engine::SystemInfo::MemoryInMegabytes()));
    // The returned error is ignored, so startup goes on even if the event couldn't be logged.
    _kestrelTracking->LogEvent(event);
    onInitialized();
}

INJECT_FIELDS(KestrelBeaconTelemetryValidationListener, Larkhill::Object, _errorRouter)

void KestrelBeaconTelemetryValidationListener::Initialize(Larkhill::Callback<> onInitialized) {
    // The callback is bound to this object, so the object must outlive the registration. The
    // handle is kept because OnAppReset needs the same one to unregister.
    _listener = std::make_shared<KestrelBridge_NotificationListener>(
        NotificationCallback(this, &KestrelBeaconTelemetryValidationListener::OnBeaconResponse));
    KestrelBridge_NotificationCenter::RegisterListener(
        KestrelBridge_TrackingService::KESTREL_NOTIFICATION_TRACKING2_POST_RESULTS, _listener);
    onInitialized();
}

void KestrelBeaconTelemetryValidationListener::OnAppReset() {
    // The exchange clears the field as it hands over the handle. A second reset, or one before
    // Initialize, therefore finds null and does nothing.
    if (_listener) KestrelBridge_NotificationCenter::UnregisterListener(std::exchange(_listener, nullptr));
}

void KestrelBeaconTelemetryValidationListener::OnBeaconResponse(const std::string& notice,
                                                                const KestrelDictionary& userData,
                                                                const NotificationListenerHandle&) {
    const JsonNode results = MarshalUtility::ConvertDictionaryToJson(userData);
    const JsonNode& parsed = results["totalEventsParsed"];
    const JsonNode& valid = results["totalValidEvents"];
    // The counts are compared as text. With 5 parsed and 5 valid nothing happens; with 5 and 3 an
    // error is raised. If either count is null there is nothing to compare, and the notice is
    // skipped.
    if (parsed.IsNull() || valid.IsNull() || parsed.ToString() == valid.ToString()) return;
    // The message includes the whole result as JSON, so its reader gets whatever details the
    // service supplied besides the two counts.
    _errorRouter->OnError(
        TallowError::Builder(ClientErrorCode::GenericKestrelError,
                             "BEACON Validation Failure (" + notice + "):\n" + results.ToString())
            .SetIgnorableObject(DoNothingIgnorableObject::Instance));
}

}  // namespace Tallow

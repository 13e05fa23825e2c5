/*
 * Turns calls from features into telemetry events: each method builds one event, fills in its
 * members and moves it into the inherited LogEvent. The funnel dispatcher is the one that carries
 * state between calls, namely the time of the previous step, so its results depend on the order
 * and timing of the calls.
 */
#include "client/telemetry/beacon/SmallDispatchers.h"

#include "client/foundation/time/TimeProviders.h"
#include "client/telemetry/beacon/BeaconEvents.h"

namespace Tallow {

using Tracking::BeaconMessageEvent;
using Tracking::BeaconSettingsEvent;

INJECT_FIELDS(FunnelTelemetryDispatcher, BaseTelemetryDispatcher, _engineTime)
INJECT_FIELDS(HyperlinkTelemetryDispatcher, BaseTelemetryDispatcher, _serverClock)

void FunnelTelemetryDispatcher::LogStep(const char* step, const char* objectId, const char* previousStep,
                                        const char* status) {
    const float now = _engineTime->RealtimeSinceStartup();
    // The exchange returns the previous step's time and stores this one. With steps at 4 and 10
    // seconds, the durations come from 4 - 0 and then 10 - 4 = 6. The clock is read once, so no
    // time is lost between two steps.
    const uint32_t duration = ToDuration(now - std::exchange(_funnelEnterTime, now));
    BeaconPathEvent event(step, "funnel", "boot_start", "initial_funnel", step, duration, 0);
    event.SetObjectId(objectId);
    // The install step has no predecessor and passes null, so its event goes out without this
    // member.
    if (previousStep) event.SetPreviousStep(previousStep);
    event.SetStatus(status);
    LogEvent(std::move(event));
}

void HyperlinkTelemetryDispatcher::LogOpenHyperlink(const std::string& link, const std::string& contentType,
                                                    const std::string& media, const std::string& segmentId) {
    BeaconMessageEvent event(BeaconMessageEvent::Type::IN_GAME, "lagoon", "clicked");
    event.setContent(link);
    event.setContentType(contentType);
    event.setCount(1);
    event.setMedia(media);
    // The id is the server clock's tick count as decimal text, so it differs between clicks only
    // if the clock has moved on.
    event.setMessageId(std::to_string(_serverClock->Now().Ticks));
    event.setSegmentId(segmentId);
    LogEvent(std::move(event));
}

void DeeplinkTelemetryDispatcher::LogDeeplinkClicked(const std::string& link, bool isInternal,
                                                     bool hasSucceeded) {
    using ClientState = BeaconMessageEvent::ClientState;
    BeaconMessageEvent event(BeaconMessageEvent::Type::IN_GAME, "deeplink",
                             hasSucceeded ? "success" : "fail");
    // A link from inside the game counts as FOREGROUND and one from outside as BACKGROUND; the
    // app's actual state isn't checked.
    event.setClientState(isInternal ? ClientState::FOREGROUND : ClientState::BACKGROUND);
    event.setContent(link);
    event.setFormat("deeplink");
    LogEvent(std::move(event));
}

void SettingsTelemetryDispatcher::DispatchPNSettingsTelemetry(const std::string& pushType, bool isEnabled) {
    BeaconSettingsEvent event(BeaconSettingsEvent::Type::OPT_IN_PN, isEnabled ? "on" : "off");
    // The push type travels as the status code, while the on or off state is already in the
    // constructor's second argument.
    event.addRequiredParameterAsString("status_code", pushType);
    LogEvent(std::move(event));
}

void SettingsTelemetryDispatcher::DispatchPrivacyTelemetry(const std::string& type, bool isEnabled) {
    // Audio settings come through here too, with the flag inverted by the caller: muted sound
    // arrives as false and is sent as "off".
    LogEvent(BeaconSettingsEvent(type, isEnabled ? "on" : "off"));
}

}  // namespace Tallow

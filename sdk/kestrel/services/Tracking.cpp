#include "sdk/backend/files/CappedFile.h"
#include "sdk/kestrel/Control.h"
#include "sdk/kestrel/core/Errors.h"
#include "sdk/kestrel/core/StateFile.h"
#include "sdk/kestrel/core/Values.h"

namespace Kestrel {

namespace {

constexpr size_t kMaxTrackingBytes = 256 << 10;
enum TrackerCall : int32_t { kOnLogEvent, kOnSetEnable, kOnSetPostEnable, kOnSetContextAttribute };

// The state of the tracking service, which writes events to a file and never sends them.
struct TrackingState {
    TrackingState() {
        StateFile::Load("tracking", [this](const nlohmann::json& kept) { isEnabled = kept.at("isEnabled"); });
    }
    void Save() const { StateFile::Save("tracking", {{"isEnabled", isEnabled}}); }

    bool isEnabled = true, isPostEnabled = true;
    const std::string sessionId = std::to_string(Started().unixMicroseconds());
    nlohmann::json context = nlohmann::json::object(), playerIds = nlohmann::json::object();
    Backend::CappedFile events{Started().folder + "/tracking.log", kMaxTrackingBytes};
    // The client's limit for each type of operational events. It has no effect, because the stand-in records
    // no such events.
    std::map<std::string, int32_t> maxOperationalEvents;
};

// The client's callback for tracking calls. Kestrel_Start does not reset it.
struct {
    KestrelTrackerCallback callback = nullptr;
    void* data = nullptr;
} tracker;

std::string TrackingText(const nlohmann::json& json) {
    return json.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}

void TellTracker(TrackerCall call, const std::string& text) {
    const auto lock = Lock();
    if (tracker.callback) Later([call, text] { tracker.callback(call, text.c_str(), tracker.data); });
}

KestrelNativeError* Track(const char* entry, const char* json) {
    if (KestrelNativeError* failure = TakeScriptedFailure(entry)) return failure;
    const auto event = nlohmann::json::parse(Text(json), nullptr, false);
    if (!event.is_object()) return NewError(kInvalidArgument, "The event is no JSON object");
    const auto tracking = Use<TrackingState>();
    if (!tracking->isEnabled) return nullptr;

    if (!Started().folder.empty())
        tracking->events.Append(TrackingText({{"event", event},
                                              {"context", tracking->context},
                                              {"playerIds", tracking->playerIds},
                                              {"session", tracking->sessionId}}));
    TellTracker(kOnLogEvent, json);
    if (tracking->isPostEnabled)
        PostNotice("kestrel.notification.tracking2.postresults",
                   R"({"totalEventsParsed":1,"totalValidEvents":1})");
    return nullptr;
}

}  // namespace

std::vector<std::string> Control::TrackedEvents() { return Use<TrackingState>()->events.Lines(); }

extern "C" {

KestrelNativeError* KestrelBridge_TrackingService_logEvent(const char* json) { return Track(__func__, json); }
KestrelNativeError* KestrelBridge_TrackingService_logFTEvent(const char* json) {
    return Track(__func__, json);
}

KestrelFlag8 KestrelBridge_TrackingService_isEnabled() { return Use<TrackingState>()->isEnabled; }

// Switches tracking on or off. Saves the choice, so that a player's refusal also holds after a restart.
void KestrelBridge_TrackingService_setEnable(KestrelFlag32 isEnabled) {
    const auto tracking = Use<TrackingState>();
    tracking->isEnabled = isEnabled;
    TryToSave(tracking.state);
    TellTracker(kOnSetEnable, isEnabled ? "1" : "0");
}

KestrelFlag8 KestrelBridge_TrackingService_isPostEnabled() { return Use<TrackingState>()->isPostEnabled; }

void KestrelBridge_TrackingService_setPostEnable(KestrelFlag32 isEnabled) {
    Use<TrackingState>()->isPostEnabled = isEnabled;
    TellTracker(kOnSetPostEnable, isEnabled ? "1" : "0");
}

char* KestrelBridge_TrackingService_getSessionId() { return NewText(Use<TrackingState>()->sessionId); }
char* KestrelBridge_TrackingService_getGameSessionId() {
    return NewText("game-" + Use<TrackingState>()->sessionId);
}

void KestrelBridge_TrackingService_setContextAttribute(const char* json) {
    auto attribute = nlohmann::json::parse(Text(json), nullptr, false);
    if (!attribute.is_object() || !attribute["k"].is_string())
        return Log(kLogError, "Tracking", "This is no context attribute: " + Text(json));
    Use<TrackingState>()->context[attribute["k"].get<std::string>()] = attribute["v"];
    TellTracker(kOnSetContextAttribute, TrackingText({{"key", attribute["k"]}, {"val", attribute["v"]}}));
}

void KestrelBridge_TrackingService_setPlayerId(const char* key, const char* value) {
    Use<TrackingState>()->playerIds[Text(key)] = Text(value);
}

void KestrelBridge_TrackingService_setEngineCallback(KestrelTrackerCallback callback, void* data) {
    const auto lock = Lock();
    if (tracker.callback) DisposeRemovedListener(tracker.data);
    tracker = {callback, data};
}

void KestrelBridge_OperationalTelemetryDispatch_setMaxEventCount(const char* type, int32_t count) {
    Use<TrackingState>()->maxOperationalEvents[Text(type)] = count;
}
int32_t KestrelBridge_OperationalTelemetryDispatch_getMaxEventCount(const char* type) {
    return Use<TrackingState>()->maxOperationalEvents[Text(type)];
}
}

}  // namespace Kestrel

/*
 * Connects the game with the tracking functions of sdk in both directions. The free functions send
 * events and settings out and turn what comes back into error handles or strings. In the other
 * direction, the engine's calls reach OnEngineTrackerCallback, which decodes them and passes them
 * through the matching method and ForEachTracker to the registered trackers. That path opens with
 * the first tracker that registerTracker accepts, and it stays open even if the list becomes empty
 * later.
 */
#include "client/sdkbridge/tracking/KestrelBridge_TrackingService.h"

#include <algorithm>

#include "client/sdkbridge/core/Receive.h"

namespace Tallow {

KestrelBridge_Tracker& KestrelBridge_Tracker::Get() {
    static KestrelBridge_Tracker s_instance;
    return s_instance;
}

void KestrelBridge_Tracker::registerTracker(IKestrelTracker* tracker) {
    if (!tracker || std::ranges::count(mTrackers, tracker) > 0) return;
    mTrackers.push_back(tracker);
    // The engine callback is set once, with the first tracker. Unregistering leaves the flag on,
    // so a tracker that comes back only needs its place in the list.
    if (std::exchange(m_trackerRegistered, true)) return;
    using Listener = std::function<void(FnType, const std::string&)>;
    Listener listener = [this](FnType fnType, const std::string& data) {
        OnEngineTrackerCallback(fnType, data);
    };
    // The listener is a local variable, so Keep must hold it beyond this call. It captures this,
    // which is sound because Get returns a static object.
    sdk.TrackingService_setEngineCallback(Receive<Listener>,
                                          Keep(listener, KestrelBridge_CallbackHelper::Lifetime::Process));
}

// Loops over a copy of the list, because a tracker may unregister itself or another tracker when it is
// called.
void KestrelBridge_Tracker::ForEachTracker(auto call) {
    // The second look at the live list skips a tracker that was removed during the loop. If A
    // unregisters B, the copy still holds B, but B is not called. A tracker added during the loop
    // has to wait for the next call.
    for (IKestrelTracker* tracker : std::vector(mTrackers))
        if (std::ranges::count(mTrackers, tracker) > 0) call(*tracker);
}

void KestrelBridge_Tracker::onSetDefaultEnableState(bool enable, bool postEnable) {
    ForEachTracker([&](IKestrelTracker& tracker) { tracker.onSetDefaultEnableState(enable, postEnable); });
}
void KestrelBridge_Tracker::onSetEnable(bool enable) {
    ForEachTracker([&](IKestrelTracker& tracker) { tracker.onSetEnable(enable); });
}
void KestrelBridge_Tracker::onSetPostEnable(bool enable) {
    ForEachTracker([&](IKestrelTracker& tracker) { tracker.onSetPostEnable(enable); });
}
void KestrelBridge_Tracker::onSetContextAttribute(const std::string& key, const JsonNode& value) {
    ForEachTracker([&](IKestrelTracker& tracker) { tracker.onSetContextAttribute(key, value); });
}
// Each tracker returns a text of its own, so there is no single result to pass on; the texts are
// dropped and the caller gets an empty string.
std::string KestrelBridge_Tracker::onLogEvent(const JsonNode& eventData) {
    ForEachTracker([&](IKestrelTracker& tracker) { tracker.onLogEvent(eventData); });
    return {};
}

// The cases depend on the order of FnType, from 0 for ON_LOG_EVENT to 3 for ON_SET_CONTEXT_ATTRIB.
// A number outside that range matches no case and is ignored.
void KestrelBridge_Tracker::OnEngineTrackerCallback(FnType fnType, const std::string& data) {
    const JsonNode json = JsonNode::Parse(data);
    switch (fnType) {
        case FnType::ON_LOG_EVENT:
            onLogEvent(json);
            break;
        case FnType::ON_SET_ENABLE:
            // A switch is compared as raw text, not read from the JSON: "1" means on, and any
            // other text means off.
            onSetEnable(data == "1");
            break;
        case FnType::ON_SET_POST_ENABLE:
            onSetPostEnable(data == "1");
            break;
        case FnType::ON_SET_CONTEXT_ATTRIB:
            onSetContextAttribute(json["key"].Value(), json["val"]);
            break;
    }
}

namespace KestrelBridge_TrackingService {

KestrelErrorHandle LogEvent(const std::string& eventData) {
    return KestrelBridge_Error::Wrap(sdk.TrackingService_logEvent(eventData.c_str()));
}
KestrelErrorHandle LogFTEvent(const std::string& eventData) {
    return KestrelBridge_Error::Wrap(sdk.TrackingService_logFTEvent(eventData.c_str()));
}
bool IsEnabled() { return sdk.TrackingService_isEnabled(); }
void SetEnable(bool enable) { sdk.TrackingService_setEnable(enable); }
bool IsPostEnabled() { return sdk.TrackingService_isPostEnabled(); }
void SetPostEnable(bool enable) { sdk.TrackingService_setPostEnable(enable); }
std::string GetSessionId() { return MarshalUtility::ReadText(sdk.TrackingService_getSessionId()); }
std::string GetGameSessionId() { return MarshalUtility::ReadText(sdk.TrackingService_getGameSessionId()); }
void SetContextAttribute(const std::string& key, const JsonNode& value) {
    JsonNode attribute = JsonNode::Object();
    attribute.Set("k", key);
    attribute.Set("v", value);
    // Key and value travel as one text, such as {"k":"lev","v":[1]}. The pointer from c_str is
    // valid only until this statement ends.
    sdk.TrackingService_setContextAttribute(attribute.ToString().c_str());
}
void SetPlayerId(const std::string& key, const std::string& value) {
    sdk.TrackingService_setPlayerId(key.c_str(), value.c_str());
}

}  // namespace KestrelBridge_TrackingService
}  // namespace Tallow

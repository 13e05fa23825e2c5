#pragma once

#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

namespace Tallow {

// Is notified of events and settings that the tracking service gets.
class IKestrelTracker {
  public:
    virtual void onSetDefaultEnableState(bool enable, bool postEnable) = 0;
    virtual void onSetEnable(bool enable) = 0;
    virtual void onSetPostEnable(bool enable) = 0;
    virtual void onSetContextAttribute(const std::string& key, const JsonNode& value) = 0;
    virtual std::string onLogEvent(const JsonNode& eventData) = 0;
};

// Passes the tracking service's calls on to all trackers, in the order of their registration. This object
// outlives soft reboots, so a tracker must unregister before it is destroyed.
class KestrelBridge_Tracker final : public IKestrelTracker {
  public:
    static KestrelBridge_Tracker& Get();

    // Does nothing if the tracker is null or already registered.
    void registerTracker(IKestrelTracker* tracker);
    void unregisterTracker(IKestrelTracker* tracker) { std::erase(mTrackers, tracker); }

    void onSetDefaultEnableState(bool enable, bool postEnable) override;
    void onSetEnable(bool enable) override;
    void onSetPostEnable(bool enable) override;
    void onSetContextAttribute(const std::string& key, const JsonNode& value) override;
    std::string onLogEvent(const JsonNode& eventData) override;

  private:
    enum class FnType : int32_t { ON_LOG_EVENT, ON_SET_ENABLE, ON_SET_POST_ENABLE, ON_SET_CONTEXT_ATTRIB };

    void OnEngineTrackerCallback(FnType fnType, const std::string& data);
    void ForEachTracker(auto call);

    bool m_trackerRegistered = false;
    std::vector<IKestrelTracker*> mTrackers;
};

namespace KestrelBridge_TrackingService {

inline constexpr char KESTREL_NOTIFICATION_TRACKING2_POST_RESULTS[] =
    "kestrel.notification.tracking2.postresults";
inline constexpr char KESTREL_NOTIFICATION_TRACKING2_ERRORS[] = "kestrel.notification.tracking2.errors";

KestrelErrorHandle LogEvent(const std::string& eventData);
KestrelErrorHandle LogFTEvent(const std::string& eventData);

// An event that LogEvent can send, for example the class Tracking::BeaconEvent. If its getError returns an
// error, the event is not sent, and LogEvent returns that error.
template <class Event>
concept BeaconEvent = requires(const Event& event) { event.getJsonString(); };

KestrelErrorHandle LogEvent(const BeaconEvent auto& event) {
    const KestrelErrorHandle error = event.getError();
    return error->IsNull() ? LogEvent(event.getJsonString()) : error;
}
KestrelErrorHandle LogFTEvent(const BeaconEvent auto& event) {
    const KestrelErrorHandle error = event.getError();
    return error->IsNull() ? LogFTEvent(event.getJsonString()) : error;
}

bool IsEnabled();
void SetEnable(bool enable);
bool IsPostEnabled();
void SetPostEnable(bool enable);
std::string GetSessionId();
std::string GetGameSessionId();
void SetContextAttribute(const std::string& key, const JsonNode& value);
void SetPlayerId(const std::string& key, const std::string& value);

}  // namespace KestrelBridge_TrackingService
}  // namespace Tallow

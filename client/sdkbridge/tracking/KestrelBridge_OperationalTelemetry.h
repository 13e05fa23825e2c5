#pragma once

#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/NativeHandle.h"

struct KestrelNativeOperationalEvent;

namespace Tallow {

class KestrelBridge_OperationalTelemetryEvent final : public NativeHandle<KestrelNativeOperationalEvent> {
  public:
    explicit KestrelBridge_OperationalTelemetryEvent(KestrelNativeOperationalEvent* pointer);

    std::string GetEventType() const;
    double GetLoggedTime() const;
    std::string GetEventDictionaryString() const;
    JsonNode GetEventDictionary() const { return JsonNode::Parse(GetEventDictionaryString()); }
};

// Returns the events that the SDK records about its own work, such as its network requests.
namespace KestrelBridge_OperationalTelemetryDispatch {

inline constexpr char EVENTTYPE_TRACKING_CORVANE_PAYLOADS[] = "com.vantor.kestrel.trackingimpl.corvane";
inline constexpr char EVENTTYPE_NETWORK_METRICS[] = "com.vantor.kestrel.network";
inline constexpr char NOTIFICATION_OT_EVENT_THRESHOLD_WARNING[] =
    "kestrel.notification.ot.eventthresholdwarning";

std::vector<std::shared_ptr<KestrelBridge_OperationalTelemetryEvent>> GetEvents(const std::string& type);
void SetMaxEventCount(const std::string& type, int32_t count);
int32_t GetMaxEventCount(const std::string& type);

}  // namespace KestrelBridge_OperationalTelemetryDispatch
}  // namespace Tallow

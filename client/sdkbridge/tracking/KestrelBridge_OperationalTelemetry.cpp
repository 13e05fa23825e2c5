#include "client/sdkbridge/tracking/KestrelBridge_OperationalTelemetry.h"

#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/core/MarshalUtility.h"

namespace Tallow {

KestrelBridge_OperationalTelemetryEvent::KestrelBridge_OperationalTelemetryEvent(
    KestrelNativeOperationalEvent* pointer)
    : NativeHandle(pointer, sdk.OperationalTelemetryEvent_Dispose) {}

std::string KestrelBridge_OperationalTelemetryEvent::GetEventType() const {
    return MarshalUtility::ReadText(sdk.OperationalTelemetryEvent_getEventType(Hold(*this)));
}
double KestrelBridge_OperationalTelemetryEvent::GetLoggedTime() const {
    return sdk.OperationalTelemetryEvent_getLoggedTime(Hold(*this));
}
std::string KestrelBridge_OperationalTelemetryEvent::GetEventDictionaryString() const {
    return MarshalUtility::ReadText(sdk.OperationalTelemetryEvent_getEventDictionary(Hold(*this)));
}

namespace KestrelBridge_OperationalTelemetryDispatch {

std::vector<std::shared_ptr<KestrelBridge_OperationalTelemetryEvent>> GetEvents(const std::string& type) {
    return MarshalUtility::ConvertPtrToArray<KestrelBridge_OperationalTelemetryEvent>(
        sdk.OperationalTelemetryDispatch_getEvents(type.c_str()));
}
void SetMaxEventCount(const std::string& type, int32_t count) {
    sdk.OperationalTelemetryDispatch_setMaxEventCount(type.c_str(), count);
}
int32_t GetMaxEventCount(const std::string& type) {
    return sdk.OperationalTelemetryDispatch_getMaxEventCount(type.c_str());
}

}  // namespace KestrelBridge_OperationalTelemetryDispatch
}  // namespace Tallow

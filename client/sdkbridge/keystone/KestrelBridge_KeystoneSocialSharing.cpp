#include "client/sdkbridge/keystone/KestrelBridge_KeystoneSocialSharing.h"

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_KeystoneSocialSharing {

AttributionUpdateListener AddAttributionUpdateListener(AttributionUpdateCallback callback) {
    return {sdk.KeystoneSocialSharing_addAttributionUpdateListener(Receive<AttributionUpdateCallback>,
                                                                   Keep(callback))};
}
void RemoveAttributionUpdateListener(AttributionUpdateListener& listener) {
    if (auto* native = std::exchange(listener.listener, nullptr))
        sdk.KeystoneSocialSharing_removeAttributionUpdateListener(native);
}
void RequestURL(const std::string& targetApp, const std::string& data, RequestCallback callback) {
    sdk.KeystoneSocialSharing_requestURL(targetApp.c_str(), data.c_str(), Receive<RequestCallback>,
                                         Keep(callback));
}
std::string GetAttributionData() {
    return MarshalUtility::ReadText(sdk.KeystoneSocialSharing_getAttributionData());
}
void ClearAttributionData() { sdk.KeystoneSocialSharing_clearAttributionData(); }

}  // namespace Tallow::KestrelBridge_KeystoneSocialSharing

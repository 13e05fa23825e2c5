#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

struct KestrelNativeAttributionListener;

// Links to share, and the data that came with the link by which the player arrived.
namespace Tallow::KestrelBridge_KeystoneSocialSharing {

struct AttributionUpdateListener {
    KestrelNativeAttributionListener* listener = nullptr;
};

using AttributionUpdateCallback = Larkhill::Action<const std::string&>;
using RequestCallback = Larkhill::Callback<const std::string&, const KestrelErrorHandle&>;

AttributionUpdateListener AddAttributionUpdateListener(AttributionUpdateCallback callback);
void RemoveAttributionUpdateListener(AttributionUpdateListener& listener);  // also twice
void RequestURL(const std::string& targetApp, const std::string& data, RequestCallback callback);
std::string GetAttributionData();
void ClearAttributionData();

}  // namespace Tallow::KestrelBridge_KeystoneSocialSharing

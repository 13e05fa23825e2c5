#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

struct KestrelNativeAttributionListener;

// Creates links that players can share, and returns the data of the link through which this player came to
// the game.
namespace Tallow::KestrelBridge_KeystoneSocialSharing {

struct AttributionUpdateListener {
    KestrelNativeAttributionListener* listener = nullptr;
};

using AttributionUpdateCallback = Larkhill::Action<const std::string&>;
using RequestCallback = Larkhill::Callback<const std::string&, const KestrelErrorHandle&>;

AttributionUpdateListener AddAttributionUpdateListener(AttributionUpdateCallback callback);
void RemoveAttributionUpdateListener(AttributionUpdateListener& listener);  // may be called twice
void RequestURL(const std::string& targetApp, const std::string& data, RequestCallback callback);
std::string GetAttributionData();
void ClearAttributionData();

}  // namespace Tallow::KestrelBridge_KeystoneSocialSharing

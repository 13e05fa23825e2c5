/*
 * Passes network questions on to the SDK through `sdk`; the status comes back as a number, so the
 * enum's order must match the SDK's.
 */
#include "client/sdkbridge/environment/KestrelBridge_Network.h"

#include "client/sdkbridge/core/Entries.h"

namespace Tallow::KestrelBridge_Network {

void ForceRedetectNetworkStatus() { sdk.Network_forceRedetectNetworkStatus(); }
KestrelBridge_Network_Status GetNetworkStatus() {
    return KestrelBridge_Network_Status(sdk.Network_getNetworkStatus());
}
bool IsNetworkWifi() { return sdk.Network_isNetworkWifi(); }

}  // namespace Tallow::KestrelBridge_Network

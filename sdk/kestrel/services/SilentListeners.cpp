#include "sdk/kestrel/core/StandIn.h"

// Listeners for what never happens here. Each is named by its callback data.
namespace Kestrel {
extern "C" {

KestrelNativeAttributionListener* KestrelBridge_KeystoneSocialSharing_addAttributionUpdateListener(
    KestrelAttributionCallback, void* data) {
    return static_cast<KestrelNativeAttributionListener*>(data);
}
void KestrelBridge_KeystoneSocialSharing_removeAttributionUpdateListener(
    KestrelNativeAttributionListener* listener) {
    DisposeRemovedListener(listener);
}
}
}  // namespace Kestrel

#include "sdk/kestrel/core/StandIn.h"

// Functions that add and remove listeners for events which never happen here. They create no listener: in
// place of a listener, the client gets its own `data` pointer back.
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

KestrelNativeSocialListener* KestrelBridge_PresenceService_addPresenceUpdatedListener(
    KestrelPresenceStatusCallback, void* data) {
    return static_cast<KestrelNativeSocialListener*>(data);
}
void KestrelBridge_PresenceService_removePresenceUpdatedListener(KestrelNativeSocialListener* listener) {
    DisposeRemovedListener(listener);
}

KestrelNativeSocialListener* KestrelBridge_PresenceService_addPresenceErrorListener(
    KestrelPresenceErrorCallback, void* data) {
    return static_cast<KestrelNativeSocialListener*>(data);
}
void KestrelBridge_PresenceService_removePresenceErrorListener(KestrelNativeSocialListener* listener) {
    DisposeRemovedListener(listener);
}

KestrelNativeSocialListener* KestrelBridge_PresenceService_addPresenceDisconnectedListener(
    KestrelDisconnectedCallback, void* data) {
    return static_cast<KestrelNativeSocialListener*>(data);
}
void KestrelBridge_PresenceService_removePresenceDisconnectedListener(KestrelNativeSocialListener* listener) {
    DisposeRemovedListener(listener);
}
}
}  // namespace Kestrel

/*
 * Passes the player's status and presence subscriptions to the native SDK and brings back the
 * status changes of others. Connect answers through a callback, whereas updating the status,
 * subscribing and unsubscribing return their error handle at once. Changes, errors and disconnects
 * come through three kinds of listeners, each removed with the handle that adding it returned.
 */
#include "client/sdkbridge/social/KestrelBridge_PresenceService.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow::KestrelBridge_PresenceService {

// Copies both texts and takes over the timestamp as the number it is.
static PresenceStatusUpdate FromNative(As<PresenceStatusUpdate>, NativePresenceUpdate native) {
    return {CopyPlayersText(native.personaId), CopyPlayersText(native.status), native.timestamp};
}

PresenceUpdatedListener AddPresenceUpdatedListener(PresenceStatusCallback callback) {
    return {sdk.PresenceService_addPresenceUpdatedListener(Receive<PresenceStatusCallback>, Keep(callback))};
}
void RemovePresenceUpdatedListener(PresenceUpdatedListener& listener) {
    RemoveSocialListener(listener, sdk.PresenceService_removePresenceUpdatedListener);
}
// This callback gets a string besides the error handle, unlike the other error callbacks of the
// social services.
PresenceErrorListener AddPresenceerrorListener(PresenceErrorCallback callback) {
    return {sdk.PresenceService_addPresenceErrorListener(Receive<PresenceErrorCallback>, Keep(callback))};
}
// Takes the handle from AddPresenceerrorListener.
void RemovePresenceErrorListener(PresenceErrorListener& listener) {
    RemoveSocialListener(listener, sdk.PresenceService_removePresenceErrorListener);
}
PresenceDisconnectedListener AddPresenceDisconnectedListener(PresenceDisconnectedCallback callback) {
    return {sdk.PresenceService_addPresenceDisconnectedListener(Receive<PresenceDisconnectedCallback>,
                                                                Keep(callback))};
}
void RemovePresenceDisconnectedListener(PresenceDisconnectedListener& listener) {
    RemoveSocialListener(listener, sdk.PresenceService_removePresenceDisconnectedListener);
}

// The callback reports how connecting went; the listeners above are added separately.
void Connect(PresenceCallback callback) {
    sdk.PresenceService_connect(Receive<PresenceCallback>, Keep(callback));
}
void Disconnect() { sdk.PresenceService_disconnect(); }
void Attach() { sdk.PresenceService_attach(); }
void Detach() { sdk.PresenceService_detach(); }
// There is no callback, so the returned handle is what tells the caller how the call went and
// should not be dropped.
KestrelErrorHandle UpdateStatus(const std::string& status) {
    return KestrelBridge_Error::Wrap(sdk.PresenceService_updateStatus(status.c_str()));
}
// Takes a list, so one call can cover several players, and one error handle stands for the whole
// list.
KestrelErrorHandle Subscribe(const std::vector<std::string>& personaIds) {
    return KestrelBridge_Error::Wrap(
        sdk.PresenceService_subscribe(MarshalUtility::ConvertArrayToPtr(personaIds)));
}
// Takes the ids again, as nothing here remembers what was passed to Subscribe.
KestrelErrorHandle Unsubscribe(const std::vector<std::string>& personaIds) {
    return KestrelBridge_Error::Wrap(
        sdk.PresenceService_unsubscribe(MarshalUtility::ConvertArrayToPtr(personaIds)));
}

}  // namespace Tallow::KestrelBridge_PresenceService

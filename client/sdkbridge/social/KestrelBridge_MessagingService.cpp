/*
 * Carries the chat session, the connection below it and their listeners between the game and the
 * native SDK. Requests and added listeners go out as a Receive function with the data from Keep,
 * and the FromNative overloads describe the C++ form of what comes back. Adding a listener returns
 * a small handle around the SDK's pointer, and the matching remove function needs that handle.
 * Only KestrelBridge_MessagingService::Connect builds its own native functions, because its
 * listener object has two methods to call.
 */
#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

// The channel gets a new wrapper, while the member ids go through the FromNative overload for
// lists of strings.
static auto FromNative(As<KestrelBridge_MessagingService::ChatInvitation>, NativeChatInvitation native) {
    return KestrelBridge_MessagingService::ChatInvitation{
        std::make_shared<KestrelBridge_MessagingChannel>(native.channelWrapper),
        CopyPlayersText(native.fromUserId), FromNative(As<std::vector<std::string>>(), native.memberArray)};
}

// The native struct contains the session record itself, so the inner braces build the
// ConnectedSession in place. Its three strings must stay in the order of that struct's fields.
static auto FromNative(As<KestrelBridge_MessagingService::SessionNotification>,
                       const NativeSessionNotification& native) {
    using namespace KestrelBridge_MessagingService;
    const NativeConnectedSessions& session = native.connectedSession;
    // The type is cast by number, for example 1 to FORCE_DISCONNECT and 2 to USER_LOGGED_IN. A
    // number beyond the enum is kept as it is and does not become DEFAULT.
    return SessionNotification{static_cast<SessionNotificationType>(native.type),
                               CopyPlayersText(native.message),
                               native.sessionLimitRemaining,
                               {CopyPlayersText(session.sessionKey), CopyPlayersText(session.clientVersion),
                                CopyPlayersText(session.timestamp)}};
}

// Registers two separate things in one native call: the callback for the answer with the channel
// list, and the listener for connection errors and disconnects. Each has its own callback data.
void KestrelBridge_MessagingService::Connect(
    ConnectCallback callback, std::shared_ptr<KestrelBridge_MessagingNotificationListener> listener) {
    using Listener = KestrelBridge_MessagingNotificationListener;
    using namespace KestrelBridge_CallbackHelper;
    // Does not use Receive, because the two functions below share the same callback data.
    const auto onError = [](KestrelNativeError* native, void* data) {
        // The native error is wrapped here, before the work moves to the main thread, so the
        // queued function carries the handle and not the native pointer. The lambda itself
        // captures nothing, which lets it convert to a plain function pointer; the listener can
        // therefore only come in through data.
        RunOnMainThread(data, [error = KestrelBridge_Error::Wrap(native)](void* kept) {
            static_cast<Listener*>(kept)->OnConnectionError(error);
        });
    };
    const auto onDisconnected = [](int32_t reason, void* data) {
        // The number is captured by value and becomes an enum only on the main thread, for example
        // 3 as CONNECTION_ERROR.
        RunOnMainThread(data, [reason](void* kept) {
            static_cast<Listener*>(kept)->OnDisconnect(static_cast<DisconnectionReason>(reason));
        });
    };
    // As a statement of its own, this runs before MakeCallbackData below. Inside one call the
    // order of the arguments would be unspecified.
    void* const answer = Keep(callback);
    // The listener is moved into the callback data, so the parameter is empty afterwards and must
    // not be used below this call.
    sdk.MessagingService_connect(Receive<ConnectCallback>, answer,
                                 {onError, onDisconnected, MakeCallbackData(std::move(listener))});
}

// Uses the same callback type as Connect, so one handler can take the channel list from both.
void KestrelBridge_MessagingService::FetchChannelList(ConnectCallback callback) {
    sdk.MessagingService_fetchChannelList(Receive<ConnectCallback>, Keep(callback));
}

void KestrelBridge_MessagingService::Disconnect() { sdk.MessagingService_disconnect(); }
void KestrelBridge_MessagingService::Attach() { sdk.MessagingService_attach(); }
void KestrelBridge_MessagingService::Detach() { sdk.MessagingService_detach(); }

// The braces put the SDK's pointer into the returned handle. A caller who drops the handle has
// nothing left to pass to the remove function.
auto KestrelBridge_MessagingService::AddChatInvitationReceivedListener(
    ChatInvitationReceivedCallback callback) -> ChatInvitationReceivedListener {
    return {sdk.MessagingService_addChatInvitationReceivedListener(Receive<ChatInvitationReceivedCallback>,
                                                                   Keep(callback))};
}

// The handle is a non-const reference, so the result of the add function has to be stored in a
// variable first; a temporary does not compile.
void KestrelBridge_MessagingService::RemoveChatInvitationReceivedListener(
    ChatInvitationReceivedListener& listener) {
    RemoveSocialListener(listener, sdk.MessagingService_removeChatInvitationReceivedListener);
}

auto KestrelBridge_MessagingService::AddMessageReceivedListener(MessageReceivedCallback callback)
    -> MessageReceivedListener {
    return {
        sdk.MessagingService_addMessageReceivedListener(Receive<MessageReceivedCallback>, Keep(callback))};
}

void KestrelBridge_MessagingService::RemoveMessageReceivedListener(MessageReceivedListener& listener) {
    RemoveSocialListener(listener, sdk.MessagingService_removeMessageReceivedListener);
}

auto KestrelBridge_MessagingService::AddSessionNotificationReceivedListener(
    SessionNotificationReceivedCallback callback) -> SessionNotificationReceivedListener {
    return {sdk.MessagingService_addSessionNotificationReceivedListener(
        Receive<SessionNotificationReceivedCallback>, Keep(callback))};
}

// The remove function of the SDK must belong to the same event as the add function above. The tag
// in the handle's type checks the caller's side of this, but not the name chosen here.
void KestrelBridge_MessagingService::RemoveSessionNotificationReceivedListener(
    SessionNotificationReceivedListener& listener) {
    RemoveSocialListener(listener, sdk.MessagingService_removeSessionNotificationReceivedListener);
}

// Unlike the Connect of the messaging service, this one answers with an error handle alone and
// takes no listener object. Disconnects are reported through AddDisconnectedListener.
void KestrelBridge_MessagingConnectionService::Connect(ConnectCallback callback) {
    sdk.MessagingConnectionService_connect(Receive<ConnectCallback>, Keep(callback));
}

void KestrelBridge_MessagingConnectionService::Reconnect(ConnectCallback callback) {
    sdk.MessagingConnectionService_reconnect(Receive<ConnectCallback>, Keep(callback));
}

void KestrelBridge_MessagingConnectionService::Disconnect() { sdk.MessagingConnectionService_disconnect(); }

// Receive is typed by DisconnectedCallback, so the handler gets a DisconnectionReason and not the
// raw number.
auto KestrelBridge_MessagingConnectionService::AddDisconnectedListener(DisconnectedCallback callback)
    -> DisconnectedListener {
    return {sdk.MessagingConnectionService_addDisconnectedListener(Receive<DisconnectedCallback>,
                                                                   Keep(callback))};
}

void KestrelBridge_MessagingConnectionService::RemoveDisconnectedListener(DisconnectedListener& listener) {
    RemoveSocialListener(listener, sdk.MessagingConnectionService_removeDisconnectedListener);
}

}  // namespace Tallow

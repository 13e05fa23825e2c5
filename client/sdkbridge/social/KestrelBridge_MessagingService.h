/*
 * Declares how the game connects to chat, receives messages, invitations and session notices, and
 * learns why a connection ended. The connection service comes first, then the messaging service's
 * Connect, which delivers the channels. Events arrive in two ways: through callbacks that are
 * added and removed with typed handles, or through the listener object given to Connect. The
 * handle template and DisconnectionReason are also used by the group, friends and presence
 * services, so a change to them reaches those too.
 */
#pragma once

#include "client/foundation/events/Action.h"
#include "client/sdkbridge/social/KestrelBridge_MessagingChannel.h"

// Declared outside the Tallow namespace and never defined here. The handles below store only a
// pointer to it, for which an incomplete type is enough.
struct KestrelNativeSocialListener;

namespace Tallow {

// Declared early because Connect mentions it, while the class itself needs the DisconnectionReason
// that is defined in between.
class KestrelBridge_MessagingNotificationListener;

// Identifies a listener that was added, so that it can be removed. Destroying this object removes nothing.
template <class Tag>
struct AddedSocialListener {
    // Null until an add function fills it in. Copies of the handle point to the same native
    // listener, so remove it through one of them only.
    KestrelNativeSocialListener* listener = nullptr;
};

namespace KestrelBridge_MessagingError {
inline constexpr char ERROR_DOMAIN[] = "MessagingError";
// Only the first code has a written number and the rest count up from it, so
// SOCKET_CONNECTION_ERROR is 107 and the last one is 117. A new entry in the middle would shift
// all codes after it.
enum class Code : int32_t {
    IDENTITY_SERVICE_NOT_READY = 100,
    ENVIRONMENT_SERVICE_NOT_READY,
    ENVIRONMENT_CONFIGURATION_MISSING,
    INVALID_CONNECT_REQUEST,
    MESSAGING_SERVICE_NOT_CONNECTED,
    INVALID_SEND_MESSAGE_DATA,
    INVALID_MUTE_USER_TARGET,
    SOCKET_CONNECTION_ERROR,
    SOCKET_REQUEST_TIMEOUT,
    INVALID_SOCKET_SERVER_RESPONSE,
    SOCKET_SERVER_REQUEST_FAILURE,
    UNEXPECTED_MUTE_USER_SERVER_ERROR,
    UNAUTHORIZED_MUTE_USER_REQUEST,
    PRESENCE_UPDATE_ERROR,
    PRESENCE_SUBSCRIBE_ERROR,
    PRESENCE_SERVICE_NOT_CONNECTED,
    SESSION_NOT_FOUND_ERROR,
    UNSUPPORTED_OPERATION_FOR_CHANNEL_TYPE,
};
}  // namespace KestrelBridge_MessagingError

// Opens and closes the player's chat session, and passes on the messages that arrive. Connect through the
// KestrelBridge_MessagingConnectionService first.
namespace KestrelBridge_MessagingService {

// Made by casting the SDK's number, so the order is part of the contract: EXPLICIT_DISCONNECT is 0
// and CONNECTION_ERROR is 3.
enum class DisconnectionReason : int32_t {
    EXPLICIT_DISCONNECT,
    APP_SUSPENDED,
    USER_ID_CHANGE,
    CONNECTION_ERROR
};
// Also cast from a native number, so entries must not be reordered.
enum class SessionNotificationType : int32_t { DEFAULT, FORCE_DISCONNECT, USER_LOGGED_IN, USER_LOGGED_OUT };

struct ChatInvitation {
    ChannelHandle channel;
    std::string fromUserId;
    std::vector<std::string> members;
};

// The timestamp is text here, unlike the integer in the presence updates, so the two cannot be
// compared directly.
struct ConnectedSession {
    std::string sessionKey, clientVersion, timestamp;
};

// The connectedSession is held by value and has empty strings until it is filled in.
struct SessionNotification {
    SessionNotificationType type = SessionNotificationType::DEFAULT;
    std::string message;
    int32_t sessionLimitRemaining = 0;
    ConnectedSession connectedSession;
};

using ConnectCallback = Larkhill::Callback<const std::vector<ChannelHandle>&, const KestrelErrorHandle&>;
using ChatInvitationReceivedCallback = Larkhill::Action<const ChatInvitation&>;
using MessageReceivedCallback = Larkhill::Action<const MessageHandle&>;  // gets null for an unknown type
using SessionNotificationReceivedCallback = Larkhill::Action<const SessionNotification&>;

// The callback gets the channel list and an error handle. The listener is told separately about
// connection errors and disconnects.
void Connect(ConnectCallback callback, std::shared_ptr<KestrelBridge_MessagingNotificationListener> listener);
void FetchChannelList(ConnectCallback callback);

void Disconnect();
void Attach();
void Detach();

using ChatInvitationReceivedListener = AddedSocialListener<struct ChatInvitationReceivedListenerTag>;
using MessageReceivedListener = AddedSocialListener<struct MessageReceivedListenerTag>;
using SessionNotificationReceivedListener =
    AddedSocialListener<struct SessionNotificationReceivedListenerTag>;

// The tag makes each kind of handle a type of its own, so passing this one to
// RemoveMessageReceivedListener is a compile error although both hold the same sort of pointer.
ChatInvitationReceivedListener AddChatInvitationReceivedListener(ChatInvitationReceivedCallback callback);
void RemoveChatInvitationReceivedListener(ChatInvitationReceivedListener& listener);
MessageReceivedListener AddMessageReceivedListener(MessageReceivedCallback callback);
void RemoveMessageReceivedListener(MessageReceivedListener& listener);
SessionNotificationReceivedListener AddSessionNotificationReceivedListener(
    SessionNotificationReceivedCallback callback);
void RemoveSessionNotificationReceivedListener(SessionNotificationReceivedListener& listener);

}  // namespace KestrelBridge_MessagingService

// Implemented by the game and passed to Connect. Both methods must be overridden, and both are
// called on the main thread.
class KestrelBridge_MessagingNotificationListener {
  public:
    virtual void OnConnectionError(const KestrelErrorHandle& error) = 0;
    virtual void OnDisconnect(KestrelBridge_MessagingService::DisconnectionReason reason) = 0;
};

// Opens and closes the connection to the chat's servers, which the KestrelBridge_MessagingService needs.
namespace KestrelBridge_MessagingConnectionService {

using ConnectCallback = Larkhill::Callback<const KestrelErrorHandle&>;
using DisconnectedCallback = Larkhill::Action<KestrelBridge_MessagingService::DisconnectionReason>;

void Connect(ConnectCallback callback);
void Reconnect(ConnectCallback callback);

void Disconnect();

using DisconnectedListener = AddedSocialListener<struct DisconnectedListenerTag>;

// This handle belongs to the connection service. The group and friends services have handles of
// the same name, but with tags from their own namespaces, so they are different types.
DisconnectedListener AddDisconnectedListener(DisconnectedCallback callback);
void RemoveDisconnectedListener(DisconnectedListener& listener);

}  // namespace KestrelBridge_MessagingConnectionService

}  // namespace Tallow

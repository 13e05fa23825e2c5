/*
 * Declares the group and friends notification services, two namespaces that follow one pattern.
 * Connect answers with an error handle, and what happens arrives through added callbacks, one kind
 * for notifications and one for disconnects. Many names exist in both namespaces with different
 * meanings, so code that uses both services should qualify them.
 */
#pragma once

#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"

namespace Tallow {

// Notifies the game about groups, for example when somebody asks to join one.
namespace KestrelBridge_GroupNotificationService {

// Cast from the SDK's number, so the order must stay: GROUP_JOIN_REQUEST_SENT is 0 and UNDEFINED
// is 9. A number above 9 is not turned into UNDEFINED, so a switch also needs a default case.
enum class NotificationType : int32_t {
    GROUP_JOIN_REQUEST_SENT,
    GROUP_JOIN_REQUEST_ACCEPTED,
    GROUP_JOIN_REQUEST_REJECTED,
    GROUP_INVITATION_SENT,
    GROUP_MEMBER_KICKED,
    GROUP_MEMBER_ADDED,
    MEMBER_ROLE_CHANGED,
    GROUP_USER_MUTED,
    GROUP_USER_UNMUTED,
    UNDEFINED,
};

// The fields are filled by position, so their order must match the FromNative overload for this
// struct.
struct GroupNotification {
    std::string fromPersonaId, fromDisplayName, fromNickName, groupId, groupDisplayName, newRole;
    // UNDEFINED marks a notification that was created but not filled in.
    NotificationType type = NotificationType::UNDEFINED;
};

using ConnectCallback = Larkhill::Callback<const KestrelErrorHandle&>;
using NotificationCallback = Larkhill::Action<const GroupNotification&>;
using DisconnectedCallback = Larkhill::Action<KestrelBridge_MessagingService::DisconnectionReason>;

void Connect(ConnectCallback callback);

void Disconnect();
void Attach();
void Detach();

using NotificationListener = AddedSocialListener<struct NotificationListenerTag>;
using DisconnectedListener = AddedSocialListener<struct DisconnectedListenerTag>;

// Keep the returned handle, as destroying it leaves the listener in place.
NotificationListener AddGroupNotificationListener(NotificationCallback callback);
void RemoveGroupNotificationListener(NotificationListener& listener);
DisconnectedListener AddGroupDisconnectedListener(DisconnectedCallback callback);
void RemoveGroupDisconnectedListener(DisconnectedListener& listener);

}  // namespace KestrelBridge_GroupNotificationService

// Notifies the game about friends, for example when another player sends an invitation.
namespace KestrelBridge_FriendsNotificationService {

// Separate from the group enum although it has the same name. The numbers run from 0 for
// FRIEND_INVITE to 5 for UNDEFINED, and the SDK's number is cast to them directly.
enum class NotificationType : int32_t {
    FRIEND_INVITE,
    ACCEPT_FRIEND_INVITE,
    REJECT_FRIEND_INVITE,
    CANCEL_FRIEND_INVITE,
    REMOVE_FRIEND,
    UNDEFINED,
};

// Holds only the sender and the type, so the receiver has to look up anything else by
// fromPersonaId.
struct FriendsNotification {
    std::string fromPersonaId, fromDisplayName, fromNickName;
    NotificationType type = NotificationType::UNDEFINED;
};

using ConnectCallback = Larkhill::Callback<const KestrelErrorHandle&>;
using NotificationCallback = Larkhill::Action<const FriendsNotification&>;
using DisconnectedCallback = Larkhill::Action<KestrelBridge_MessagingService::DisconnectionReason>;

void Connect(ConnectCallback callback);

void Disconnect();
void Attach();
void Detach();

using NotificationListener = AddedSocialListener<struct NotificationListenerTag>;
using DisconnectedListener = AddedSocialListener<struct DisconnectedListenerTag>;

// Pair it with RemoveFriendsNotificationListener; the group service's remove function does not
// accept this handle.
NotificationListener AddFriendsNotificationListener(NotificationCallback callback);
void RemoveFriendsNotificationListener(NotificationListener& listener);
DisconnectedListener AddFriendsDisconnectedListener(DisconnectedCallback callback);
void RemoveFriendsDisconnectedListener(DisconnectedListener& listener);

}  // namespace KestrelBridge_FriendsNotificationService

}  // namespace Tallow

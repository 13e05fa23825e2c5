/*
 * Connects the game to the SDK's group and friends notifications, which are two separate services
 * with the same shape. For each, a FromNative overload copies a native notification into a C++
 * struct, and listeners are added with Receive and Keep and removed through the handle that adding
 * returned. Names that players see pass through PlayersText on the way, while ids do not. Being
 * connected to one service does nothing for the other, as each has its own native calls.
 */
#include "client/sdkbridge/social/KestrelBridge_NotificationServices.h"

#include "client/sdkbridge/social/SocialMarshal.h"

namespace Tallow {

// Takes the native struct by reference and builds a new one field by field. The using directive
// stays inside the function because both services define a NotificationType, and opening both
// namespaces for the whole file would make that name ambiguous.
static auto FromNative(As<KestrelBridge_GroupNotificationService::GroupNotification>,
                       const NativeGroupNotification& native) {
    using namespace KestrelBridge_GroupNotificationService;
    // The first six fields are all strings and are matched by position, so a changed order in the
    // struct would compile and put texts in the wrong fields. The sender's display name goes
    // through DisplayName, while the nickname and the group's name go through Name. The ids and
    // the role are copied without either step.
    return GroupNotification{CopyPlayersText(native.fromPersonaId),
                             PlayersText::DisplayName(CopyPlayersText(native.fromDisplayName)),
                             PlayersText::Name(CopyPlayersText(native.fromNickName)),
                             CopyPlayersText(native.groupId),
                             PlayersText::Name(CopyPlayersText(native.groupDisplayName)),
                             CopyPlayersText(native.newRole),
                             static_cast<NotificationType>(native.type)};
}

// The answer is an error handle alone; notifications come only through the listeners added below.
void KestrelBridge_GroupNotificationService::Connect(ConnectCallback callback) {
    sdk.GroupNotificationService_connect(Receive<ConnectCallback>, Keep(callback));
}

void KestrelBridge_GroupNotificationService::Disconnect() { sdk.GroupNotificationService_disconnect(); }
void KestrelBridge_GroupNotificationService::Attach() { sdk.GroupNotificationService_attach(); }
void KestrelBridge_GroupNotificationService::Detach() { sdk.GroupNotificationService_detach(); }

// The returned handle is the only link to the added listener that this function gives out, so the
// caller must keep it to be able to remove the listener.
auto KestrelBridge_GroupNotificationService::AddGroupNotificationListener(NotificationCallback callback)
    -> NotificationListener {
    return {sdk.GroupNotificationService_addGroupNotificationListener(Receive<NotificationCallback>,
                                                                      Keep(callback))};
}

// Needs the handle from AddGroupNotificationListener. The handle for disconnects has another type
// and is rejected by the compiler.
void KestrelBridge_GroupNotificationService::RemoveGroupNotificationListener(NotificationListener& listener) {
    RemoveSocialListener(listener, sdk.GroupNotificationService_removeGroupNotificationListener);
}

// Disconnects have a listener of their own, so a game that needs both adds and removes two.
auto KestrelBridge_GroupNotificationService::AddGroupDisconnectedListener(DisconnectedCallback callback)
    -> DisconnectedListener {
    return {sdk.GroupNotificationService_addGroupDisconnectedListener(Receive<DisconnectedCallback>,
                                                                      Keep(callback))};
}

void KestrelBridge_GroupNotificationService::RemoveGroupDisconnectedListener(DisconnectedListener& listener) {
    RemoveSocialListener(listener, sdk.GroupNotificationService_removeGroupDisconnectedListener);
}

// Works like the group version, but a friends notification has no group or role, so only the three
// texts about the sender and the type are left.
static auto FromNative(As<KestrelBridge_FriendsNotificationService::FriendsNotification>,
                       const NativeFriendsNotification& native) {
    using namespace KestrelBridge_FriendsNotificationService;
    // The type is cast by number to this service's own enum: 4 means REMOVE_FRIEND here, but
    // GROUP_MEMBER_KICKED in the group service.
    return FriendsNotification{CopyPlayersText(native.fromPersonaId),
                               PlayersText::DisplayName(CopyPlayersText(native.fromDisplayName)),
                               PlayersText::Name(CopyPlayersText(native.fromNickName)),
                               static_cast<NotificationType>(native.type)};
}

// Uses the friends service's own ConnectCallback, which has the same form as the group one, so the
// same handler fits both.
void KestrelBridge_FriendsNotificationService::Connect(ConnectCallback callback) {
    sdk.FriendsNotificationService_connect(Receive<ConnectCallback>, Keep(callback));
}

void KestrelBridge_FriendsNotificationService::Disconnect() { sdk.FriendsNotificationService_disconnect(); }
void KestrelBridge_FriendsNotificationService::Attach() { sdk.FriendsNotificationService_attach(); }
void KestrelBridge_FriendsNotificationService::Detach() { sdk.FriendsNotificationService_detach(); }

// The NotificationListener returned here has a different tag from the group service's type of that
// name, so the handles of the two services cannot be mixed up.
auto KestrelBridge_FriendsNotificationService::AddFriendsNotificationListener(NotificationCallback callback)
    -> NotificationListener {
    return {sdk.FriendsNotificationService_addFriendsNotificationListener(Receive<NotificationCallback>,
                                                                          Keep(callback))};
}

void KestrelBridge_FriendsNotificationService::RemoveFriendsNotificationListener(
    NotificationListener& listener) {
    RemoveSocialListener(listener, sdk.FriendsNotificationService_removeFriendsNotificationListener);
}

auto KestrelBridge_FriendsNotificationService::AddFriendsDisconnectedListener(DisconnectedCallback callback)
    -> DisconnectedListener {
    return {sdk.FriendsNotificationService_addFriendsDisconnectedListener(Receive<DisconnectedCallback>,
                                                                          Keep(callback))};
}

// Takes the handle from AddFriendsDisconnectedListener as a non-const reference, so it must be a
// variable.
void KestrelBridge_FriendsNotificationService::RemoveFriendsDisconnectedListener(
    DisconnectedListener& listener) {
    RemoveSocialListener(listener, sdk.FriendsNotificationService_removeFriendsDisconnectedListener);
}

}  // namespace Tallow

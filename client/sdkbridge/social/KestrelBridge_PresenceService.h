/*
 * Declares the presence service: the player connects, sets a status and subscribes to others by
 * persona id, and their changes arrive at the added listeners. It borrows the listener handles and
 * the DisconnectionReason from the messaging service's header.
 */
#pragma once

#include "client/sdkbridge/social/KestrelBridge_MessagingService.h"

// Sets the player's own status text, and notifies the game when the status texts of other players change.
namespace Tallow::KestrelBridge_PresenceService {

// One status change of one player. Both strings are filled by position, so personaId must stay
// first.
struct PresenceStatusUpdate {
    std::string personaId, status;
    int64_t timestamp = 0;
};

using PresenceStatusCallback = Larkhill::Action<const PresenceStatusUpdate&>;
using PresenceErrorCallback = Larkhill::Action<const KestrelErrorHandle&, const std::string&>;
using PresenceDisconnectedCallback = Larkhill::Action<KestrelBridge_MessagingService::DisconnectionReason>;
using PresenceCallback = Larkhill::Callback<const KestrelErrorHandle&>;

using PresenceUpdatedListener = AddedSocialListener<struct PresenceUpdatedListenerTag>;
using PresenceErrorListener = AddedSocialListener<struct PresenceErrorListenerTag>;
using PresenceDisconnectedListener = AddedSocialListener<struct PresenceDisconnectedListenerTag>;

PresenceUpdatedListener AddPresenceUpdatedListener(PresenceStatusCallback callback);
void RemovePresenceUpdatedListener(PresenceUpdatedListener& listener);
// Reports errors that come as events, apart from the handles that the functions below return.
PresenceErrorListener AddPresenceerrorListener(PresenceErrorCallback callback);
void RemovePresenceErrorListener(PresenceErrorListener& listener);
PresenceDisconnectedListener AddPresenceDisconnectedListener(PresenceDisconnectedCallback callback);
void RemovePresenceDisconnectedListener(PresenceDisconnectedListener& listener);

void Connect(PresenceCallback callback);
void Disconnect();
void Attach();
void Detach();
// Returns its error directly, as Subscribe and Unsubscribe do, while Connect reports through its
// callback.
KestrelErrorHandle UpdateStatus(const std::string& status);
KestrelErrorHandle Subscribe(const std::vector<std::string>& personaIds);
KestrelErrorHandle Unsubscribe(const std::vector<std::string>& personaIds);

}  // namespace Tallow::KestrelBridge_PresenceService

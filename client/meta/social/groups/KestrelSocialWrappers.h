#pragma once

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_FriendsService.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

struct PersonaInfo;

// Raises events for the notifications that the SDK sends about the player's group.
class KestrelGroupNotificationServiceWrapper final : public Larkhill::Object {
  public:
    KestrelGroupNotificationServiceWrapper();

    Larkhill::Event<> OnRoleChanged;
    Larkhill::Event<> OnJoinRequested;  // somebody has asked to join the player's group
    // Raised for any player's request to join, including this player's.
    Larkhill::Event<> OnRequestAccepted, OnRequestRejected;
};

// Functions that fetch the player's friends, and invite other players. Failures are logged.
namespace KestrelFriendsWrapper {

using Friends = std::vector<KestrelBridge_KestrelConsolidatedFriend>;

void FetchConsolidatedFriends(const std::vector<std::string>& platforms,
                              Larkhill::Callback<const Friends&> handler, Larkhill::Callback<> onFailed);
void FetchInboundInvitations();
void SendInvite(const std::string& personaId, Larkhill::Callback<bool /* wasSent */> onAnswer);

}  // namespace KestrelFriendsWrapper

// Combines a member of a group with the member's persona, which may be set later.
class KestrelGroupsUserWrapper {
  public:
    explicit KestrelGroupsUserWrapper(KestrelBridge_GroupsGroupUser user) : _user(std::move(user)) {}

    const std::string& UserId() const { return _user.userId; }
    const std::shared_ptr<const PersonaInfo>& Persona() const { return _persona; }
    void SetPersona(std::shared_ptr<const PersonaInfo> persona);

    Larkhill::Event<> PersonaChanged;

  private:
    KestrelBridge_GroupsGroupUser _user;
    std::shared_ptr<const PersonaInfo> _persona;
};

}  // namespace Tallow

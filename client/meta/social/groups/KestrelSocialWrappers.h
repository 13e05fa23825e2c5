#pragma once

#include "client/foundation/events/Event.h"
#include "client/sdkbridge/social/KestrelBridge_FriendsService.h"
#include "client/sdkbridge/social/KestrelBridge_GroupsGroup.h"

namespace Tallow {

struct PersonaInfo;

// What the SDK tells about the player's group without being asked.
class KestrelGroupNotificationServiceWrapper final : public Larkhill::Object {
  public:
    KestrelGroupNotificationServiceWrapper();

    Larkhill::Event<> OnRoleChanged;
    Larkhill::Event<> OnJoinRequested;    // by somebody else
    Larkhill::Event<> OnRequestAccepted;  // anybody's, the player's own too
};

// The player's friends. Failures are only logged.
namespace KestrelFriendsWrapper {

using Friends = std::vector<KestrelBridge_KestrelConsolidatedFriend>;

void FetchConsolidatedFriends(const std::vector<std::string>& platforms,
                              Larkhill::Callback<const Friends&> handler);
void FetchInboundInvitations();
void SendInvite(const std::string& personaId, Larkhill::Callback<bool> onAnswer);  // whether it was sent

}  // namespace KestrelFriendsWrapper

// A member whose persona may come later.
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

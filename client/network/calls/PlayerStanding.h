#pragma once

#include <string>

class BannedPlayer;

// Interfaces through which the calls to the game server ask about the player. Services in higher libraries
// implement and bind them. Each interface is optional, and its comment says what happens if it is not bound.
namespace Tallow {

enum class GDPRKey { UsageSharing, VantorOptOut, ThirdPartyOptOut };

// Returns the player's choices about privacy, such as whether data about the use of the game may be shared.
// If no module binds this interface, calls to the game server have no headers about these choices, and
// analytics events are sent.
class IGDPRConsent {
  public:
    virtual bool IsEnabled(GDPRKey key) const = 0;
};

// Knows the player's age. If no module binds this interface, every player counts as under age.
class IDeclaredAge {
  public:
    virtual bool IsKnownToBeOfAge() const = 0;
    virtual std::string BirthdayForTracking() const = 0;  // "yyyy-MM", or "unknown"
};

// Shows and enforces bans. If no module binds this interface, a ban is a failure like any other.
class IBanEnforcement {
  public:
    virtual void HandleBanEnforcement(const BannedPlayer& ban) = 0;
    virtual bool IsPlayerBanned() const = 0;
};

// Knows whether the player is in a battle. If no module binds this interface, the answer is always no.
class ICombatPresence {
  public:
    virtual bool IsInAnyCombat() const = 0;  // also true in the first battle of a new player
};

}  // namespace Tallow

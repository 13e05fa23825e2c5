#pragma once

#include <string>

class BannedPlayer;

// What calls need to know about the player from services above the network. Those services bind themselves to
// these interfaces. Each interface is optional, and its comment says what happens without it.
namespace Tallow {

enum class GDPRKey { UsageSharing, VantorOptOut, ThirdPartyOptOut };

// Knows what the player has consented to. If no module binds this interface, the headers about consent are
// left out, and analytics are sent.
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

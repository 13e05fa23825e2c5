#pragma once

#include <string>

class BannedPlayer;

// What calls need to know of the player from services that stand above the network. Each of those binds
// itself under its interface here as well; a program without one goes on as its comment says.
namespace Tallow {

enum class GDPRKey { UsageSharing, VantorOptOut, ThirdPartyOptOut };

// Without it the headers of consent are left out, and analytics are sent.
class IGDPRConsent {
  public:
    virtual bool IsEnabled(GDPRKey key) const = 0;
};

// Without it the age is unknown, which counts as under age.
class IDeclaredAge {
  public:
    virtual bool IsKnownToBeOfAge() const = 0;
    virtual std::string BirthdayForTracking() const = 0;  // "yyyy-MM", or "unknown"
};

// Without it a ban is a failure like any other.
class IBanEnforcement {
  public:
    virtual void HandleBanEnforcement(const BannedPlayer& ban) = 0;
    virtual bool IsPlayerBanned() const = 0;
};

// Without it there is no battle.
class ICombatPresence {
  public:
    virtual bool IsInAnyCombat() const = 0;  // also in the first battle of a new player
};

}  // namespace Tallow

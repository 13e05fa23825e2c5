#pragma once

#include <optional>
#include <string>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

enum class AgeComplianceStatus : int32_t { Unknown, UnderAge, OfAge };

// Knows the player's age. Only the age gate of the full boot asks for it, so in the shipped boot the status
// stays Unknown.
class IAgeCompliance {
  public:
    virtual void Initialize() = 0;  // finds out the status, and broadcasts "AgeComplianceStatusChanged"
    virtual bool HasPassedAgeGate() const = 0;
    // True if the player is old enough. A player who was never asked for their age counts as old enough,
    // unless "AgeGateEnabled" is on.
    virtual bool IsOfAge() const = 0;
    virtual AgeComplianceStatus GetStatus() const = 0;

    virtual std::optional<DateTime> GetBirthday() const = 0;
    virtual std::string GetBirthdayForTracking() const = 0;  // "yyyy-MM", or "unknown"
    virtual void SetBirthday(int32_t age) = 0;               // assumes a birth date `age` years ago
    virtual int32_t GetAge() const = 0;                      // 0 without a birth date

    // Asks for the legal requirements about age. The answer also tells in which country the player is.
    virtual void RequestRequirements(Larkhill::Callback<bool /* succeeded */> callback) = 0;
};

}  // namespace Tallow

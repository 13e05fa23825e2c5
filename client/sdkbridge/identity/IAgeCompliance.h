#pragma once

#include <optional>
#include <string>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"

namespace Tallow {

enum class AgeComplianceStatus : int32_t { Unknown, UnderAge, OfAge };

// How old the player is. Only the age gate of the older boot finds that out: else the status stays Unknown.
class IAgeCompliance {
  public:
    virtual void Initialize() = 0;  // "AgeComplianceStatusChanged" tells what came of it
    virtual bool HasPassedAgeGate() const = 0;
    virtual bool IsOfAge() const = 0;  // who was never asked is while "AgeGateEnabled" is off
    virtual AgeComplianceStatus GetStatus() const = 0;

    virtual std::optional<DateTime> GetBirthday() const = 0;
    virtual std::string GetBirthdayForTracking() const = 0;  // "yyyy-MM", or "unknown"
    virtual void SetBirthday(int32_t age) = 0;               // so many years ago today
    virtual int32_t GetAge() const = 0;                      // 0 without a birth date

    // Finds out in which country the player is.
    virtual void RequestRequirements(Larkhill::Callback<bool /* succeeded */> callback) = 0;
};

}  // namespace Tallow

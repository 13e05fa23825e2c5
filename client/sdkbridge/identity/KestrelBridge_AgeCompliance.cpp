#include "client/sdkbridge/identity/KestrelBridge_AgeCompliance.h"

#include <cmath>

#include "client/sdkbridge/core/Receive.h"

namespace Tallow::KestrelBridge_AgeCompliance {

using MarshalUtility::DateTimeToUnixTimeStamp;

void SetBirthdate(DateTime birthdate) { sdk.AgeCompliance_setBirthdate(DateTimeToUnixTimeStamp(birthdate)); }

std::optional<DateTime> GetBirthdate() {
    constexpr double kNone = INT32_MIN;
    const double seconds = sdk.AgeCompliance_getBirthdate();
    if (std::nearbyint(seconds) == kNone) return std::nullopt;
    return MarshalUtility::UnixTimeStampToDateTime(seconds);
}

ComplianceStatus GetComplianceStatus() { return ComplianceStatus(sdk.AgeCompliance_getComplianceStatus()); }

RequestHandle CheckCompliance(CheckComplianceCallback callback) {
    return sdk.AgeCompliance_checkAgeCompliance(Receive<CheckComplianceCallback>, Keep(callback));
}

RequestHandle CheckCompliance(DateTime birthdate, CheckComplianceCallback callback) {
    return sdk.AgeCompliance_checkAgeComplianceWithBirthdate(
        DateTimeToUnixTimeStamp(birthdate), Receive<CheckComplianceCallback>, Keep(callback));
}

RequestHandle RequestRequirements(RequestRequirementsCallback callback) {
    return sdk.AgeCompliance_requestRequirements(Receive<RequestRequirementsCallback>, Keep(callback));
}

}  // namespace Tallow::KestrelBridge_AgeCompliance

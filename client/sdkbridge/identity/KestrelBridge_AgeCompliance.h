#pragma once

#include <optional>

#include "client/foundation/events/Callback.h"
#include "client/foundation/time/DateTime.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelBridge_Error.h"

struct KestrelNativeRequest;

// Stores the player's birth date in the SDK, and asks whether the player is old enough where they live.
namespace Tallow::KestrelBridge_AgeCompliance {

enum class ComplianceStatus : int32_t {
    AGE_REQUIREMENTS_NOT_AVAILABLE,
    USER_DOB_NOT_AVAILABLE,
    NOT_COMPLIANT,
    COMPLIANT,
};

using CheckComplianceCallback = Larkhill::Callback<bool /* isCompliant */, const KestrelErrorHandle&>;
using RequestRequirementsCallback = Larkhill::Callback<const JsonNode&, const KestrelErrorHandle&>;
using RequestHandle = const KestrelNativeRequest*;  // identifies a request, and has no other use

void SetBirthdate(DateTime birthdate);
std::optional<DateTime> GetBirthdate();  // in local time
ComplianceStatus GetComplianceStatus();

RequestHandle CheckCompliance(CheckComplianceCallback callback);  // checks the stored birth date
RequestHandle CheckCompliance(DateTime birthdate, CheckComplianceCallback callback);
// Asks in which country the player is. The answer is the member "country" of the JSON.
RequestHandle RequestRequirements(RequestRequirementsCallback callback);

}  // namespace Tallow::KestrelBridge_AgeCompliance

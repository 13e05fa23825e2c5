/*
 * Declares getters for two player ids, and Login and Logout, which report failure through a
 * KestrelErrorHandle. It also holds the names of two notifications and the error codes of this
 * part of the SDK.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/sdkbridge/core/KestrelBridge_Error.h"

// Returns and changes the id by which the SDK's servers know the player.
namespace Tallow::KestrelBridge_CorvaneIdManager {

inline constexpr const char* NOTIFICATION_CORVANE_ID_CHANGED =
    "kestrel.corvaneidmanager.notification.corvane_id_changed";
inline constexpr const char* NOTIFICATION_ANONYMOUS_CORVANE_ID_CHANGED =
    "kestrel.corvaneidmanager.notification.anonymous_corvane_id_changed";

std::string GetCorvaneId();
std::string GetAnonymousCorvaneId();
KestrelErrorHandle Login(const std::string& userCorvaneId, const std::string& authenticatorIdentifier);
KestrelErrorHandle Logout(const std::string& authenticatorIdentifier);

}  // namespace Tallow::KestrelBridge_CorvaneIdManager

namespace Tallow::KestrelBridge_CorvaneIdManagerError {

// The numbers are written out because they start at 5000. Give a new code an unused number, since
// the compiler accepts duplicates.
enum class Code : int32_t {
    AUTHENTICATOR_CONFLICT = 5000,
    UNEXPECTED_LOGIN_STATE = 5001,
    INVALID_ID = 5002,
    MISSING_AUTHENTICATOR = 5003,
};

}

#pragma once

#include <optional>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// The claims of an id token. Only the server checks its signature.
struct BackendToken {
    DateTime ExpiresAt, IssuedAt, AuthenticationTime;
    std::string Audience, Issuer, Subject;

    static std::optional<BackendToken> Parse(std::string_view token);  // logs an error if it is invalid
};

}  // namespace Tallow

#pragma once

#include <optional>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

// What an id token says of itself. Its signature is the server's to check.
struct BackendToken {
    DateTime ExpiresAt, IssuedAt, AuthenticationTime;
    std::string Audience, Issuer, Subject;

    static std::optional<BackendToken> Parse(std::string_view token);  // logs what is no token
};

}  // namespace Tallow

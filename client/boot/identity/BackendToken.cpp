/*
 * Reads the claims of an id token. Parse takes the part after the first dot, decodes it from
 * base64url to JSON and converts the time claims. Only a missing or unreadable expiry makes it
 * fail; the other times fall back to a default DateTime.
 */
#include "client/boot/identity/BackendToken.h"

#include <google/protobuf/stubs/strutil.h>

#include <charconv>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeConversion.h"
#include "client/sdkbridge/core/JsonNode.h"

namespace Tallow {

namespace {

JsonNode ClaimsOf(std::string_view token) {
    const size_t dot = token.find('.');
    if (dot == token.npos) return {};
    // In "a.e30.c" the dots are at 1 and 5, so this takes 3 characters from position 2. Without a
    // second dot, it takes the rest of the text.
    const std::string payload(token.substr(dot + 1, token.find('.', dot + 1) - dot - 1));
    std::string json;
    return google::protobuf::WebSafeBase64Unescape(payload, &json) ? JsonNode::Parse(json) : JsonNode();
}

std::optional<DateTime> TimeOfClaim(const JsonNode& claim) {
    const std::string& digits = claim.Value();
    uint32_t seconds = 0;
    // Reads the leading digits, so "4600.5" gives 4600. An empty text or a number above 4294967295
    // gives nullopt.
    if (std::from_chars(digits.data(), digits.data() + digits.size(), seconds).ec != std::errc()) return {};
    return TimeConversion::FromTimestampToDateTime(int64_t{seconds});
}

}  // namespace

std::optional<BackendToken> BackendToken::Parse(std::string_view token) {
    const JsonNode claims = ClaimsOf(token);
    const std::optional<DateTime> expiry = TimeOfClaim(claims["exp"]);
    if (!expiry) {
        TallowLog::Error(LogCategory::System, "Failed to parse Backend Token");
        return std::nullopt;
    }
    return BackendToken{.ExpiresAt = *expiry,
                        .IssuedAt = TimeOfClaim(claims["iat"]).value_or(DateTime()),
                        .AuthenticationTime = TimeOfClaim(claims["auth_time"]).value_or(DateTime()),
                        .Audience = claims["aud"].Value(),
                        .Issuer = claims["iss"].Value(),
                        .Subject = claims["sub"].Value()};
}

}  // namespace Tallow

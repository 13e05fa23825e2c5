#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The JSON web token by which a user proves to the game server who they are. Times are seconds since 1970.
namespace Backend::IdToken {

inline constexpr int64_t kLifetime = 3600;

std::string Issue(const std::string& userId, int64_t signedInAt, int64_t now, const std::string& key);

// Returns the user's id; nullopt if the token has expired or was not signed with this key.
std::optional<std::string> Verify(const std::string& token, int64_t now, const std::string& key);

}  // namespace Backend::IdToken

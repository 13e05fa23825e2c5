#pragma once

#include <array>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace Tallow {

class ILocalizationManager;

namespace ElapsedTime {

// The ids of four texts: for days ("3 days 4 hours"), hours, minutes, and less than a minute.
using Texts = std::array<const char*, 4>;

inline constexpr Texts kLastLogin = {"CLUBS_MEMBERS_LAST_LOGIN_DAYS", "CLUBS_MEMBERS_LAST_LOGIN_HOURS",
                                     "CLUBS_MEMBERS_LAST_LOGIN_MINUTES",
                                     "CLUBS_MEMBERS_LAST_LOGIN_UNDER_A_MINUTE"};
inline constexpr Texts kChatLine = {
    "CLUBS_CHAT_MESSAGE_TIMESTAMP_DELTA_DAYS", "CLUBS_CHAT_MESSAGE_TIMESTAMP_DELTA_HOURS",
    "CLUBS_CHAT_MESSAGE_TIMESTAMP_DELTA_MINUTES", "CLUBS_CHAT_MESSAGE_TIMESTAMP_DELTA_UNDER_A_MINUTE"};

// Returns `elapsed` as a text in the player's language, such as "3 days 4 hours". A negative time counts as 0
// seconds.
std::string Format(const ILocalizationManager& localization, const Texts& texts, TimeSpan elapsed);

}  // namespace ElapsedTime

}  // namespace Tallow

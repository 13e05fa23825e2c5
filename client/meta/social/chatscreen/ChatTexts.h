#pragma once

#include <optional>

#include "client/meta/social/chat/MessagingMessages.h"

namespace Tallow {

// Functions for the text that the player types, and for the text that a report quotes.
namespace ChatTexts {

inline constexpr int32_t CHAT_MAX_CHAR_COUNT = 280;  // in UTF-16 code units

// Returns the text trimmed, cut to the maximum length, and without tags. Returns nullopt if no visible character
// is left.
std::optional<std::string> LineToSend(std::string_view typed);

// Returns the last 50 messages as the JSON for a report: {"chat":[...]}, or {} if there are no messages.
std::string Transcript(const std::vector<MessagePtr>& messages);

}  // namespace ChatTexts

}  // namespace Tallow

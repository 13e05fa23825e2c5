#pragma once

#include <optional>

#include "client/meta/social/chat/MessagingMessages.h"

namespace Tallow {

// Of what the player types, and of what a report quotes.
namespace ChatTexts {

inline constexpr int32_t CHAT_MAX_CHAR_COUNT = 280;  // units of UTF-16

// Trimmed, cut and without tags. None for blanks; a text of tags alone is an empty line.
std::optional<std::string> LineToSend(std::string_view typed);

// The last 50 messages as a report's JSON: {"chat":[...]}, or {} without any.
std::string Transcript(const std::vector<MessagePtr>& messages);

}  // namespace ChatTexts

}  // namespace Tallow

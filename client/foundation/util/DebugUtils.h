#pragma once

#include <string>

namespace Larkhill::DebugUtils {

// Logs an error about something that should never happen. The game goes on.
void Assert(bool condition, const std::string& text);
void Break(const std::string& text);

}  // namespace Larkhill::DebugUtils

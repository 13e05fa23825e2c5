#pragma once

#include <string>

namespace Larkhill::DebugUtils {

// Says in the log what should never have been; the game goes on.
void Assert(bool condition, const std::string& text);
void Break(const std::string& text);

}  // namespace Larkhill::DebugUtils

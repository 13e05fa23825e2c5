#pragma once

#include <string_view>

namespace Tallow {

// True if the text is one address without capital letters. Takes linear time, while the usual regular
// expression may backtrack without end.
bool IsValidEmail(std::string_view text);

}  // namespace Tallow

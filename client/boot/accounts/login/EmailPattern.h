#pragma once

#include <string_view>

namespace Tallow {

// Whether the text is one address, without a capital letter. It takes linear time, where the usual pattern
// backtracks without end.
bool IsValidEmail(std::string_view text);

}  // namespace Tallow

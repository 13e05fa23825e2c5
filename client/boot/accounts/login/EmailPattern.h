#pragma once

#include <string_view>

namespace Tallow {

// True if the text is a valid e-mail address. Capital letters from A to Z are allowed only in quotes. Takes
// linear time, while the usual regular expression may backtrack without end.
bool IsValidEmail(std::string_view text);

}  // namespace Tallow

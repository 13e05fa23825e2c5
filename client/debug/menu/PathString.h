#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Brindle::DebugMenu {

// The address of a level or an entry of the menu, in its normal form: "System//Debug menu/" becomes
// "/System/Debug menu". But three slashes become two, so "A///B" and "A/B" are different keys for the same
// entry.
class PathString {
  public:
    PathString() = default;  // the root
    PathString(const std::string& text);
    PathString(const char* text) : PathString(std::string(text)) {}

    const std::string& StringValue() const { return _text; }
    std::vector<std::string> Components() const;  // none of them empty

    auto operator<=>(const PathString&) const = default;

  private:
    std::string _text = "/";
};

}  // namespace Brindle::DebugMenu

#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Brindle::DebugMenu {

// The path of a level or a command in the debug menu. The constructor normalizes the path: "System//Debug
// menu/" becomes "/System/Debug menu". But it turns three slashes into two, so "A///B" and "A/B" are
// different keys, although they lead to the same entry.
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

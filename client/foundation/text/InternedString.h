#pragma once

#include <string>
#include <string_view>

namespace Vantor::Text {

// A string of which the process keeps a single copy for ever, so that it can be copied and compared like a
// pointer. Use it for names that recur, such as those of properties, events and assets. Do not use it for
// texts that are new each time, such as ids and numbers: they would pile up in memory.
class InternedString {
  public:
    InternedString() : InternedString(std::string_view()) {}
    explicit InternedString(std::string_view text);  // can be called on any thread

    const std::string& ToString() const { return *_text; }
    operator std::string_view() const { return *_text; }

    bool operator==(const InternedString&) const = default;

  private:
    friend struct std::hash<InternedString>;

    const std::string* _text;
};

}  // namespace Vantor::Text

template <>
struct std::hash<Vantor::Text::InternedString> {
    size_t operator()(Vantor::Text::InternedString text) const {
        return std::hash<const std::string*>()(text._text);
    }
};

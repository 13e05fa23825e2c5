#pragma once

#include <string>
#include <string_view>

namespace Vantor::Text {

// A name of which the process keeps one copy, for good: it is passed on and compared like a pointer. For
// names that recur, such as those of properties, events and assets; texts that come in ever new forms, ids
// and numbers among them, would only pile up.
class InternedString {
  public:
    InternedString() : InternedString(std::string_view()) {}
    explicit InternedString(std::string_view text);  // from any thread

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

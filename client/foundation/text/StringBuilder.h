#pragma once

#include <fmt/format.h>

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Vantor::Text {

// Builds a text piece by piece. Up to 500 bytes are stored in the builder itself, so a short text that is
// only needed for a lookup allocates no memory.
class StringBuilder {
  public:
    size_t Length() const { return _text.size(); }
    std::string_view View() const { return {_text.data(), _text.size()}; }  // valid until the next change
    operator std::string_view() const { return View(); }
    std::string ToString() const { return std::string(View()); }

    StringBuilder& Append(std::string_view text);
    StringBuilder& Append(char character);
    StringBuilder& Append(std::integral auto number) { return Append(fmt::format_int(number)); }

    // Appends the format with the first value in place of {0}, the second in place of {1}, and so on.
    // Everything else stays as it is, even other braces, so the format may be a translated text or come from
    // outside.
    StringBuilder& AppendFormat(std::string_view format, std::initializer_list<std::string_view> values);

    StringBuilder& AppendLine(std::string_view text);  // adds a line break unless the text ends with one

    StringBuilder& Insert(size_t index, std::string_view text);
    StringBuilder& Remove(size_t index, size_t length);
    StringBuilder& ToUpper();  // only a to z; use Unicode::ToUpper for other letters
    StringBuilder& Clear();

  private:
    StringBuilder& Append(const fmt::format_int& digits) { return Append({digits.data(), digits.size()}); }

    fmt::memory_buffer _text;
};

}  // namespace Vantor::Text

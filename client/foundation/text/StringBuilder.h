#pragma once

#include <fmt/format.h>

#include <concepts>
#include <initializer_list>
#include <string>
#include <string_view>

namespace Vantor::Text {

// Text that is put together piece by piece. Up to 500 bytes it lies in the builder itself, so a key that is
// only looked up costs no memory.
class StringBuilder {
  public:
    size_t Length() const { return _text.size(); }
    std::string_view View() const { return {_text.data(), _text.size()}; }  // until the next change
    operator std::string_view() const { return View(); }
    std::string ToString() const { return std::string(View()); }

    StringBuilder& Append(std::string_view text);
    StringBuilder& Append(char character);
    StringBuilder& Append(std::integral auto number) { return Append(fmt::format_int(number)); }

    // Puts the first value wherever the format says {0}, the second for {1}, and so on. All else stays as it
    // is, braces too, so the format may be a text that was translated or came from outside.
    StringBuilder& AppendFormat(std::string_view format, std::initializer_list<std::string_view> values);

    StringBuilder& AppendLine(std::string_view text);  // ends the line unless the text does

    StringBuilder& Insert(size_t index, std::string_view text);
    StringBuilder& Remove(size_t index, size_t length);
    StringBuilder& ToUpper();  // only A to Z; Unicode::ToUpper knows the others
    StringBuilder& Clear();

  private:
    StringBuilder& Append(const fmt::format_int& digits) { return Append({digits.data(), digits.size()}); }

    fmt::memory_buffer _text;
};

}  // namespace Vantor::Text

#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Vantor::Text {

// Functions for small strings of all sizes.
namespace SmallStringCommon {

// `bytes` are all bytes of a small string, including the zeros at its end.
uint32_t GetHashCode(std::string_view bytes);

// Compares two small strings for sorting. Returns less than 0 if `a` comes before `b`. Only the first
// character of each string is compared as in a dictionary: "a", then "A", then "b". From the second character
// on, the byte values decide.
int CompareTo(std::string_view a, std::string_view b);

}  // namespace SmallStringCommon

// A string of at most `Size` bytes, none of them 0, which are stored in the object itself: copying and
// comparing it touches no other memory. Use it for identifiers of known length, such as digests, and
// InternedString for names that recur.
template <size_t Size>
class SmallString {
    static_assert(Size % sizeof(uint64_t) == 0);

  public:
    SmallString() = default;
    SmallString(std::string_view text) {
        if (text.size() > Size) throw std::length_error("Too long for a small string: " + std::string(text));
        text.copy(_bytes.data(), Size);
    }

    size_t Length() const { return Bytes().find_last_not_of('\0') + 1; }
    operator std::string_view() const { return Bytes().substr(0, Length()); }

    uint32_t GetHashCode() const { return SmallStringCommon::GetHashCode(Bytes()); }
    int CompareTo(std::string_view other) const { return SmallStringCommon::CompareTo(*this, other); }
    bool operator==(const SmallString&) const = default;

  private:
    std::string_view Bytes() const { return {_bytes.data(), Size}; }

    std::array<char, Size> _bytes{};
};

using SmallString8 = SmallString<8>;
using SmallString16 = SmallString<16>;
using SmallString32 = SmallString<32>;
using SmallString64 = SmallString<64>;

}  // namespace Vantor::Text

template <size_t Size>
struct std::hash<Vantor::Text::SmallString<Size>> {
    size_t operator()(const Vantor::Text::SmallString<Size>& text) const { return text.GetHashCode(); }
};

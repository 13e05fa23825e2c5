#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Vantor::Text {

// What small strings of all sizes share.
namespace SmallStringCommon {

// Of the bytes of a whole value.
uint32_t GetHashCode(std::string_view bytes);

// Below 0 if `a` comes first. The first letters go by the alphabet, "a" before "A" before "b"; the rest goes by bytes.
int CompareTo(std::string_view a, std::string_view b);

}  // namespace SmallStringCommon

// Text of at most `Size` bytes, none of them 0, that lies in the value itself: copying and comparing it touches no other
// memory. For identifiers whose length is known, such as digests; names that recur are InternedStrings.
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

#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace Engine {

// Finds the values of an enumeration by their names. The names come from the compiler.
namespace EnumNames {

// The name of an enumerator is only found if its value is one of these: -8 to 127, single bits up to 65536,
// and 1000 to 1015. Each further value would make every build slower.
constexpr auto kTried = [] {
    std::array<int, 136 + 10 + 16> values{};
    size_t count = 0;
    for (int value = -8; value < 128; ++value)
        values[count++] = value;
    for (int value = 128; value <= 65536; value *= 2)
        values[count++] = value;
    for (int value = 1000; value < 1016; ++value)
        values[count++] = value;
    return values;
}();

template <class E, E value>
constexpr std::string_view NameOf() {
    // __PRETTY_FUNCTION__ is like "... [with E = Color; E value = Color::Red; ...]", and has "(Color)7" for a
    // number without a name.
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.find('(') == 0 ? std::string_view() : text.substr(text.rfind(':') + 1);
}

template <class E, size_t... indices>
constexpr auto List(std::index_sequence<indices...>) {
    return std::array{NameOf<E, static_cast<E>(kTried[indices])>()...};
}

template <class E>
std::optional<E> Find(std::string_view name) {
    static constexpr auto names = List<E>(std::make_index_sequence<kTried.size()>());
    for (size_t i = 0; i < names.size(); ++i)
        if (names[i] == name && !name.empty()) return static_cast<E>(kTried[i]);
    return std::nullopt;
}

}  // namespace EnumNames

}  // namespace Engine

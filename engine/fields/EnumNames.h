#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <utility>

namespace Engine {

// The values of an enumeration from 0 to 127 by their names, which the compiler tells.
namespace EnumNames {

template <class E, E value>
constexpr std::string_view NameOf() {
    // "... [with E = Color; E value = Color::Red; ...]", or "(Color)7" for a number without a name
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("value = ") + 8);
    text = text.substr(0, text.find_first_of(";]"));
    return text.find('(') == 0 ? std::string_view() : text.substr(text.rfind(':') + 1);
}

template <class E, size_t... values>
constexpr auto List(std::index_sequence<values...>) {
    return std::array{NameOf<E, static_cast<E>(values)>()...};
}

template <class E>
std::optional<E> Find(std::string_view name) {
    static constexpr auto names = List<E>(std::make_index_sequence<128>());
    for (size_t value = 0; value < names.size(); ++value)
        if (names[value] == name && !name.empty()) return static_cast<E>(value);
    return std::nullopt;
}

}  // namespace EnumNames

}  // namespace Engine

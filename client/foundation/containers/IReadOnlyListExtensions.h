#pragma once

#include <algorithm>
#include <iterator>

namespace Tallow::IReadOnlyListExtensions {

// Returns the first item for which the predicate holds, or null if there is none.
template <class List, class Predicate>
auto Find(const List& list, Predicate predicate) -> decltype(&*std::begin(list)) {
    auto found = std::find_if(std::begin(list), std::end(list), predicate);
    return found == std::end(list) ? nullptr : &*found;
}

// Returns the index of the first item for which the predicate holds, or -1 if there is none.
template <class List, class Predicate>
int FindIndex(const List& list, Predicate predicate) {
    auto found = std::find_if(std::begin(list), std::end(list), predicate);
    return found == std::end(list) ? -1 : static_cast<int>(found - std::begin(list));
}
template <class List, class Item>
int IndexOf(const List& list, const Item& item) {
    return FindIndex(list, [&](const auto& other) { return other == item; });
}

}  // namespace Tallow::IReadOnlyListExtensions

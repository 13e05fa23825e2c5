#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>

#include "client/foundation/containers/WorryFreeList.h"
#include "engine/math/Random.h"

namespace Bluefinch::Collections::ListExtensions {

// Calls each action of the list. An action may add and remove actions, even itself.
template <class Action, class... Arguments>
void Invoke(WorryFreeList<Action>& actions, const Arguments&... arguments) {
    int i;
    for (actions.StartIteration(); actions.NextIteration(i);) {
        Action action = actions[i];  // a copy, because the call may change the list
        action(arguments...);
    }
}

// Removes and returns the first item. If the list is empty, returns the default value.
template <class T>
T ExtractFirstIfExists(WorryFreeList<T>& list) {
    if (list.Count() == 0) return T();
    T first = std::move(list[0]);
    list.RemoveAtBySwapBack(0);
    return first;
}

// Returns a random item, or the default value if the list is empty.
template <class T>
T GetRandom(const std::vector<T>& list) {
    return list.empty() ? T() : list[Engine::Random::Range(0, static_cast<int32_t>(list.size()))];
}

template <class T>
T RemoveRandom(std::vector<T>& list) {
    if (list.empty()) return T();
    auto chosen = list.begin() + Engine::Random::Range(0, static_cast<int32_t>(list.size()));
    T item = std::move(*chosen);
    list.erase(chosen);
    return item;
}

// Shuffles the list. Two generators in the same state give the same order.
template <class T, class Generator>
void Shuffle(std::vector<T>& list, Generator& rng) {
    for (int32_t n = static_cast<int32_t>(list.size()); n > 1; --n)
        std::swap(list[rng.Next(n)], list[n - 1]);
}

// Removes the item, and moves the last item of the list to its index.
template <class T>
void RemoveAtBySwapBack(std::vector<T>& list, size_t index) {
    std::swap(list.at(index), list.back());
    list.pop_back();
}

template <class List, class ToText>
std::string Join(const List& list, std::string_view separator, ToText toText) {
    std::string text;
    for (bool isFirst = true; const auto& item : list) {
        if (!std::exchange(isFirst, false)) text += separator;
        text += toText(item);
    }
    return text;
}

}  // namespace Bluefinch::Collections::ListExtensions

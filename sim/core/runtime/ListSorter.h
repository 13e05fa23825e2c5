#pragma once

#include <cstddef>
#include <iterator>

#include "sim/core/runtime/Namespaces.h"

// A quicksort that leaves elements which compare equal in one certain order. Which of several targets is hit
// and which zombies come in a wave follows from that order, so every step counts and no other sort will do.
namespace TallowSimCoreLib::Game::ListSorter {

template <class Iterator, class Compare>
void QuickSort(Iterator list, std::ptrdiff_t left, std::ptrdiff_t right, Compare& compare) {
    auto swapIfGreater = [&](std::ptrdiff_t a, std::ptrdiff_t b) {
        if (a != b && compare(list[a], list[b]) > 0) std::iter_swap(list + a, list + b);
    };
    while (left < right) {
        std::ptrdiff_t i = left, j = right, middle = left + (right - left) / 2;
        swapIfGreater(i, middle);
        swapIfGreater(i, j);
        swapIfGreater(middle, j);

        auto pivot = list[middle];
        do {
            while (compare(list[i], pivot) < 0)
                ++i;
            while (compare(pivot, list[j]) < 0)
                --j;
            if (i > j) break;
            if (i < j) std::iter_swap(list + i, list + j);
            ++i;
            --j;
        } while (i <= j);

        // The shorter side is sorted by a call of its own, the longer one by the next round.
        if (j - left <= right - i) {
            QuickSort(list, left, j, compare);
            left = i;
        } else {
            QuickSort(list, i, right, compare);
            right = j;
        }
    }
}

// compare(a, b) is below, equal to or above 0, as a stands to b.
template <class List, class Compare>
void Sort(List& list, Compare compare) {
    QuickSort(std::begin(list), 0, std::ssize(list) - 1, compare);
}

}  // namespace TallowSimCoreLib::Game::ListSorter

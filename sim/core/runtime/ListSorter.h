#pragma once

#include <cstddef>
#include <iterator>

#include "sim/core/runtime/Namespaces.h"

// A quicksort. Equal elements can change places, but the same list is always sorted in the same way. Their
// order decides which of several targets is hit and which zombies come in a wave, so do not change any step,
// and use no other sort in its place.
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

        // The shorter part is sorted by recursion, and the longer part by the next round of this loop.
        if (j - left <= right - i) {
            QuickSort(list, left, j, compare);
            left = i;
        } else {
            QuickSort(list, i, right, compare);
            right = j;
        }
    }
}

// compare(a, b) returns a negative number if a comes before b, 0 if they are equal, and a positive number if
// a comes after b.
template <class List, class Compare>
void Sort(List& list, Compare compare) {
    QuickSort(std::begin(list), 0, std::ssize(list) - 1, compare);
}

}  // namespace TallowSimCoreLib::Game::ListSorter

#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace Bluefinch::Collections {

// A list that may be changed while a loop goes through it, for example by the items that the loop calls:
//
//     int i;
//     for (panels.StartIteration(); panels.NextIteration(i);) panels[i]->Refresh();
//
// The loop reaches each item that was in the list when the loop began, unless the item is removed first. It
// skips items that are added during the loop, unless they are inserted between two items that it has not
// reached yet. There can be only one loop at a time: when a loop inside of another loop ends, the outer loop
// ends, too.
template <class T>
class WorryFreeList {
  public:
    using value_type = T;
    using const_iterator = typename std::vector<T>::const_iterator;

    int Count() const { return static_cast<int>(_items.size()); }
    T& operator[](int index) { return _items[index]; }
    const T& operator[](int index) const { return _items[index]; }
    auto begin() { return _items.begin(); }
    auto end() { return _items.end(); }
    auto begin() const { return _items.begin(); }
    auto end() const { return _items.end(); }
    void Reserve(int capacity) { _items.reserve(capacity); }

    void StartIteration() {
        _next = 0;
        _end = Count();
    }
    bool NextIteration(int& index) {
        if (_next == _end) return false;
        index = _next++;
        return true;
    }
    void BreakIteration() { _next = _end; }

    void Add(T item) { _items.push_back(std::move(item)); }

    void Insert(int index, T item) {
        _items.insert(begin() + index, std::move(item));
        if (index >= _end) return;
        ++_end;
        if (index <= _next) ++_next;
    }

    void RemoveAt(int index) {
        _items.erase(begin() + index);
        if (index < _next) --_next;
        if (index < _end) --_end;
    }

    // Removes the item without moving all items after it: the last item fills the gap. During a loop, up to
    // two items are moved, so that the loop still visits each remaining item exactly once.
    void RemoveAtBySwapBack(int index) {
        const int last = Count() - 1;
        const bool isWalked = _next != _end;
        int gap = index;
        if (isWalked && index >= _next && index < _end) {
            gap = --_end;
        } else if (isWalked && index < _next && _end > last) {
            --_end;
            gap = --_next;
        }
        Move(gap, index);
        Move(last, gap);
        _items.pop_back();
    }

    // Removes one item that equals `item`. Returns false if the list has no such item.
    bool Remove(const T& item) {
        const int index = IndexOf(item);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    bool RemoveBySwapBack(const T& item) {
        const int index = IndexOf(item);
        if (index >= 0) RemoveAtBySwapBack(index);
        return index >= 0;
    }

    int IndexOf(const T& item) const {
        // Try the loop's current item first: mostly an item removes itself while the loop calls it.
        if (_next > 0 && _next <= Count() && _items[_next - 1] == item) return _next - 1;
        auto found = std::find(begin(), end(), item);
        return found == end() ? -1 : static_cast<int>(found - begin());
    }
    bool Contains(const T& item) const { return IndexOf(item) >= 0; }

    void Clear() {
        _items.clear();
        _next = _end = 0;
    }

  private:
    void Move(int from, int to) {
        if (from != to) _items[to] = std::move(_items[from]);
    }

    std::vector<T> _items;
    int _next = 0;  // the index of the loop's next item
    int _end = 0;   // the index at which the loop ends; equals _next if no loop is running
};

}  // namespace Bluefinch::Collections

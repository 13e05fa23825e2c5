#pragma once

#include <initializer_list>
#include <list>
#include <unordered_map>
#include <vector>

namespace Larkhill {

// A set that is iterated in the order in which its members were added. Use it wherever that order has any
// effect: the order of std::unordered_set differs from one machine to the next.
template <class T>
class LinkedHashSet {
  public:
    using value_type = T;
    using const_iterator = typename std::list<T>::const_iterator;

    LinkedHashSet() = default;
    LinkedHashSet(std::initializer_list<T> items) { UnionWith(items); }
    LinkedHashSet(const LinkedHashSet& other) { UnionWith(other); }
    LinkedHashSet(LinkedHashSet&&) noexcept = default;
    LinkedHashSet& operator=(LinkedHashSet other) noexcept {
        _items.swap(other._items);
        _places.swap(other._places);
        return *this;
    }

    int Count() const { return static_cast<int>(_items.size()); }
    bool IsEmpty() const { return _items.empty(); }
    bool Contains(const T& item) const { return _places.contains(item); }

    // Returns false if the item is a member already; the item then keeps its position.
    bool Add(const T& item) {
        auto [place, isNew] = _places.try_emplace(item);
        if (isNew) place->second = _items.insert(_items.end(), item);
        return isNew;
    }

    bool Remove(const T& item) {
        auto place = _places.find(item);
        if (place == _places.end()) return false;
        _items.erase(place->second);
        _places.erase(place);
        return true;
    }

    void Clear() {
        _places.clear();
        _items.clear();
    }

    template <class Items>
    void UnionWith(const Items& items) {
        for (const T& item : items)
            Add(item);
    }
    void IntersectWith(const LinkedHashSet& other) {
        RemoveWhere([&](const T& item) { return !other.Contains(item); });
    }
    // Removes the members that both sets have, and appends those that only the other set has.
    void SymmetricExceptWith(const LinkedHashSet& other) {
        const LinkedHashSet before = *this;
        RemoveWhere([&](const T& item) { return other.Contains(item); });
        for (const T& item : other)
            if (!before.Contains(item)) Add(item);
    }

    // Returns the number of removed members.
    template <class Predicate>
    int RemoveWhere(Predicate predicate) {
        const int count = Count();
        for (auto item = _items.begin(); item != _items.end();) {
            auto current = item++;
            if (predicate(*current)) Remove(*current);
        }
        return count - Count();
    }

    // During a loop, you may add members, and remove any member but the loop's current one.
    const_iterator begin() const { return _items.begin(); }
    const_iterator end() const { return _items.end(); }

    std::vector<T> GetList() const { return {_items.begin(), _items.end()}; }
    std::vector<T> GetListReversed() const { return {_items.rbegin(), _items.rend()}; }

  private:
    std::list<T> _items;
    std::unordered_map<T, typename std::list<T>::iterator> _places;
};

}  // namespace Larkhill

#pragma once

#include <cstddef>
#include <initializer_list>
#include <list>
#include <unordered_map>
#include <utility>

namespace Larkhill {

// A map that is iterated in the order in which its keys were added. A key that gets a new value keeps its
// position. The functions are named like those of std::map, so templates for standard maps accept this map,
// too. Iterators and references stay valid until their own entry is erased.
template <class K, class V>
class LinkedHashMap {
  public:
    using key_type = K;
    using mapped_type = V;
    using value_type = std::pair<const K, V>;
    using iterator = typename std::list<value_type>::iterator;
    using const_iterator = typename std::list<value_type>::const_iterator;

    LinkedHashMap() = default;
    template <class Iterator>
    LinkedHashMap(Iterator first, Iterator last) {
        for (; first != last; ++first)
            emplace(first->first, first->second);
    }
    LinkedHashMap(std::initializer_list<value_type> entries)
        : LinkedHashMap(entries.begin(), entries.end()) {}
    LinkedHashMap(const LinkedHashMap& other) : LinkedHashMap(other.begin(), other.end()) {}
    LinkedHashMap(LinkedHashMap&&) noexcept = default;
    LinkedHashMap& operator=(LinkedHashMap other) noexcept {
        _entries.swap(other._entries);
        _places.swap(other._places);
        return *this;
    }

    size_t size() const { return _entries.size(); }
    bool empty() const { return _entries.empty(); }
    bool contains(const K& key) const { return _places.contains(key); }

    iterator begin() { return _entries.begin(); }
    iterator end() { return _entries.end(); }
    const_iterator begin() const { return _entries.begin(); }
    const_iterator end() const { return _entries.end(); }

    iterator find(const K& key) {
        auto place = _places.find(key);
        return place == _places.end() ? end() : place->second;
    }
    const_iterator find(const K& key) const { return const_cast<LinkedHashMap*>(this)->find(key); }
    V& at(const K& key) { return _places.at(key)->second; }
    const V& at(const K& key) const { return _places.at(key)->second; }
    V& operator[](const K& key) { return emplace(key).first->second; }

    // If the map already contains the key, does nothing and leaves the arguments as they are.
    template <class... Arguments>
    std::pair<iterator, bool> emplace(const K& key, Arguments&&... arguments) {
        if (iterator found = find(key); found != end()) return {found, false};
        iterator entry = _entries.emplace(end(), key, V(std::forward<Arguments>(arguments)...));
        _places.emplace(key, entry);
        return {entry, true};
    }
    std::pair<iterator, bool> insert_or_assign(const K& key, V value) {
        auto result = emplace(key, std::move(value));
        if (!result.second) result.first->second = std::move(value);
        return result;
    }

    iterator erase(const_iterator entry) {
        _places.erase(entry->first);
        return _entries.erase(entry);
    }
    size_t erase(const K& key) {
        const_iterator found = find(key);
        if (found == end()) return 0;
        erase(found);
        return 1;
    }
    void clear() {
        _places.clear();
        _entries.clear();
    }

    // True if both maps have the same entries in the same order.
    friend bool operator==(const LinkedHashMap& a, const LinkedHashMap& b) {
        return a._entries == b._entries;
    }

  private:
    std::list<value_type> _entries;
    std::unordered_map<K, iterator> _places;
};

}  // namespace Larkhill

#pragma once

#include <cstddef>
#include <unordered_map>
#include <utility>
#include <vector>

#include "sim/core/runtime/Namespaces.h"

namespace TallowSimCoreLib::Game {

// A map that keeps its values in a list, in the order in which their keys were added.
template <class Key, class Value>
class KeyedListCollection {
  public:
    // Adds the value at the end of the list. Returns false and changes nothing if the key has a value
    // already.
    bool Add(const Key& key, Value value) {
        bool isNew = _places.emplace(key, _values.size()).second;
        if (isNew) _values.push_back(std::move(value));
        return isNew;
    }

    // Sets the value of the key. A new key is added at the end of the list. A key that exists keeps its
    // position.
    void Set(const Key& key, Value value) {
        auto [place, isNew] = _places.emplace(key, _values.size());
        if (isNew)
            _values.push_back(std::move(value));
        else
            _values[place->second] = std::move(value);
    }

    // Get and Find return the value of the key. If the key is absent, Get throws std::out_of_range, and Find
    // returns null.
    const Value& Get(const Key& key) const { return _values[_places.at(key)]; }
    const Value* Find(const Key& key) const {
        auto place = _places.find(key);
        return place == _places.end() ? nullptr : &_values[place->second];
    }

    // The keys, in the same order as ReadOnlyList.
    std::vector<Key> Keys() const {
        std::vector<Key> keys(_values.size());
        for (const auto& [key, place] : _places)
            keys[place] = key;
        return keys;
    }

    const std::vector<Value>& ReadOnlyList() const { return _values; }

    void Clear() {
        _places.clear();
        _values.clear();
    }

  private:
    std::unordered_map<Key, size_t> _places;
    std::vector<Value> _values;
};

}  // namespace TallowSimCoreLib::Game

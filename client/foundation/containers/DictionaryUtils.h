#pragma once

#include <utility>

// Functions that accept any type of map.
namespace Bluefinch::Collections::DictionaryUtils {

template <class Map>
using ValueOf = typename Map::mapped_type;

template <class Map, class Key>
ValueOf<Map> GetValueOrDefault(const Map& map, const Key& key, ValueOf<Map> fallback = {}) {
    auto found = map.find(key);
    return found == map.end() ? std::move(fallback) : found->second;
}

template <class Map, class Key, class Create>
ValueOf<Map>& GetValueOrCreateAndAdd(Map& map, const Key& key, Create create) {
    auto found = map.find(key);
    return found != map.end() ? found->second : map.emplace(key, create(key)).first->second;
}

// Subtracts `decrement` from the key's value, and removes the key unless the value is still above 0.
template <class Map, class Key>
void DecrementOrRemove(Map& map, const Key& key, ValueOf<Map> decrement) {
    auto found = map.find(key);
    if (found == map.end()) return;
    found->second -= decrement;
    if (!(found->second > 0)) map.erase(found);
}

template <class Map>
void MergeByAddingScaledValues(Map& map, const Map& other, ValueOf<Map> scale) {
    for (const auto& [key, value] : other)
        map[key] += value * scale;
}

// Returns the key with the greatest value; if there are several, the first. Returns the default key if no
// value is above the default value.
template <class Map>
typename Map::key_type FindMaxKey(const Map& map) {
    typename Map::key_type bestKey{};
    ValueOf<Map> maximum{};
    for (const auto& [key, value] : map) {
        if (!(maximum < value)) continue;
        bestKey = key;
        maximum = value;
    }
    return bestKey;
}

}  // namespace Bluefinch::Collections::DictionaryUtils

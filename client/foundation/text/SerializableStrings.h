#pragma once

#include <algorithm>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// Containers of strings that can be fields in the engine's templates.
namespace Brindle {

using SerializableListOfStrings = std::vector<std::string>;

// A dictionary of two parallel lists. If a key or a value occurs twice, the first one is found.
struct SerializableDictionary {
    std::vector<std::string> keys, values;

    template <class FieldList>
    static void Fields(FieldList& f) {
        f("keys", &SerializableDictionary::keys)("values", &SerializableDictionary::values);
    }

    bool KeyExists(const std::string& key) const { return PlaceOf(keys, key) < keys.size(); }
    std::optional<std::string> TryGetValue(const std::string& key) const {
        return At(values, PlaceOf(keys, key));
    }
    std::optional<std::string> TryGetKey(const std::string& value) const {
        return At(keys, PlaceOf(values, value));
    }
    const std::string& operator[](const std::string& key) const { return values.at(PlaceOf(keys, key)); }

    void SetValue(const std::string& key, std::string value) {
        if (!KeyExists(key)) keys.push_back(key);
        values.resize(keys.size());
        values[PlaceOf(keys, key)] = std::move(value);
    }

    void RemoveKey(const std::string& key) {
        const size_t place = PlaceOf(keys, key);
        if (place < keys.size()) keys.erase(keys.begin() + place);
        if (place < values.size()) values.erase(values.begin() + place);
    }

  private:
    static size_t PlaceOf(const std::vector<std::string>& list, const std::string& text) {
        const auto found = std::ranges::find(list, text);
        return found == list.end() ? SIZE_MAX : found - list.begin();
    }

    static std::optional<std::string> At(const std::vector<std::string>& list, size_t place) {
        return place < list.size() ? std::optional(list[place]) : std::nullopt;
    }
};

}  // namespace Brindle

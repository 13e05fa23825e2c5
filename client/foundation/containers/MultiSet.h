#pragma once

#include <map>

#include "client/foundation/containers/LinkedHashSet.h"

namespace Tallow {

// Stores a set of values for each key.
template <class Key, class Value>
class MultiSet {
  public:
    using Values = Larkhill::LinkedHashSet<Value>;

    bool Add(const Key& key, const Value& value) { return _values[key].Add(value); }

    // Removes the value from the key's set. Returns true if the key had any values, even if `value` was not
    // among them.
    bool Remove(const Key& key, const Value& value) {
        auto found = _values.find(key);
        if (found == _values.end()) return false;
        found->second.Remove(value);
        if (found->second.IsEmpty()) _values.erase(found);
        return true;
    }

    bool Contains(const Key& key, const Value& value) const { return GetReadonlySet(key).Contains(value); }
    bool HasValuesForKey(const Key& key) const { return _values.contains(key); }

    const Values& GetReadonlySet(const Key& key) const {
        static const Values empty;
        auto found = _values.find(key);
        return found == _values.end() ? empty : found->second;
    }

    // Returns the oldest value of the key, or null if the key has no values.
    const Value* GetValue(const Key& key) const {
        const Values& values = GetReadonlySet(key);
        return values.IsEmpty() ? nullptr : &*values.begin();
    }

    Values GetAll() const {
        Values all;
        for (const auto& [key, values] : _values)
            all.UnionWith(values);
        return all;
    }

    int Count() const {
        int count = 0;
        for (const auto& [key, values] : _values)
            count += values.Count();
        return count;
    }
    bool IsEmpty() const { return _values.empty(); }

    void ClearSet(const Key& key) { _values.erase(key); }
    void ClearAll() { _values.clear(); }

  private:
    std::map<Key, Values> _values;  // contains no empty sets
};

}  // namespace Tallow

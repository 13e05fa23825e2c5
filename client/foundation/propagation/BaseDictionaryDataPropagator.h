#pragma once

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/propagation/BaseDataPropagator.h"

namespace Tallow {

template <class K, class V>
class IDictionaryDataPropagator : public virtual IDataPropagator<K> {
  public:
    virtual const Larkhill::LinkedHashMap<K, V>& DataDictionary() const = 0;
};

// Stores values by their keys, and announces the keys whose values changed, in the order of the changes.
template <class K, class V, DataPropagator::Phase phase>
class BaseDictionaryDataPropagator : public BaseDataPropagator<K, phase>,
                                     public virtual IDictionaryDataPropagator<K, V> {
  public:
    const Larkhill::LinkedHashMap<K, V>& DataDictionary() const final { return _data; }

    virtual void Add(const K& key, const V& value) {
        _data.insert_or_assign(key, value);
        this->AddUpdatedItem(key);
    }
    virtual void Update(const Larkhill::LinkedHashMap<K, V>& data) {
        for (const auto& [key, value] : data)
            Add(key, value);
    }
    virtual void ApplyDelta(const Larkhill::LinkedHashMap<K, V>& data) { Update(data); }

    // Replaces all data. Removed keys are not announced. If `data` is empty, an empty list is announced.
    virtual void Override(const Larkhill::LinkedHashMap<K, V>& data) {
        _data.clear();
        this->MarkDirty();
        Update(data);
    }

    virtual void Remove(const K& key) {
        if (_data.erase(key)) this->AddUpdatedItem(key);
    }
    virtual void Clear() {
        for (const auto& [key, value] : _data)
            this->AddUpdatedItem(key);
        _data.clear();
    }

  private:
    Larkhill::LinkedHashMap<K, V> _data;
};

template <class K, class V>
using BaseDictionaryGameDataSource = BaseDictionaryDataPropagator<K, V, kDataSourcePhase>;
template <class K, class V>
using BaseDictionaryGameDataManager = BaseDictionaryDataPropagator<K, V, kDataManagerPhase>;

}  // namespace Tallow

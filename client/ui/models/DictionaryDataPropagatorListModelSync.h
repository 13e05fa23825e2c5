#pragma once

#include <map>
#include <stdexcept>

#include "client/foundation/propagation/BaseDictionaryDataPropagator.h"
#include "client/ui/models/ListModelCollection.h"

namespace Tallow {

// Keeps a list up to date with a dictionary of records. The list has one Model for each record that passes
// the filter.
template <class Key, class Record, class Model = ModelBase>
class DictionaryDataPropagatorListModelSync final : public Larkhill::Object {
  public:
    using CreateModelCallback = std::function<ModelRef<Model>(const Key&, const Record&)>;
    using UpdateModelCallback = std::function<void(const Key&, const Record&, Model&)>;
    using FilterModelCallback = std::function<bool(const Key&, const Record&)>;  // null accepts all
    using SortListCallback = std::function<void(ListModelCollection&)>;

    DictionaryDataPropagatorListModelSync(IDictionaryDataPropagator<Key, Record>& dataPropagator,
                                          ListModelCollection& list, CreateModelCallback createModel,
                                          UpdateModelCallback updateModel,
                                          FilterModelCallback filterModel = {},
                                          SortListCallback sortList = {})
        : _dataPropagator(dataPropagator),
          _list(&list),
          _createModel(std::move(createModel)),
          _updateModel(std::move(updateModel)),
          _filterModel(std::move(filterModel)),
          _sortList(std::move(sortList)) {
        if (!_createModel) throw std::invalid_argument("createModel");
        if (!_updateModel) throw std::invalid_argument("updateModel");
        Larkhill::Subscribe<&DictionaryDataPropagatorListModelSync::OnDataUpdated>(
            dataPropagator.DataUpdated(), this);
        std::vector<Key> keys;
        for (const auto& [key, record] : dataPropagator.DataDictionary())
            keys.push_back(key);
        OnDataUpdated(keys);
    }

    void SetSortList(SortListCallback sortList) {
        _sortList = std::move(sortList);
        SortList();
    }
    void SortList() {
        if (_sortList) _sortList(*_list);
    }
    void Dispose() {  // also disposes the list
        Larkhill::Unsubscribe<&DictionaryDataPropagatorListModelSync::OnDataUpdated>(
            _dataPropagator.DataUpdated(), this);
        _keyedModels.clear();
        _list->Dispose();
    }

  private:
    void OnDataUpdated(const std::vector<Key>& keys) {
        const auto& records = _dataPropagator.DataDictionary();
        bool needsSort = false;
        for (const Key& key : keys) {
            auto record = records.find(key);
            if (record == records.end() || (_filterModel && !_filterModel(key, record->second))) {
                if (auto listed = _keyedModels.extract(key)) _list->Remove(listed.mapped());
                continue;
            }
            ModelRef<Model>& model = _keyedModels[key];
            if (!model) model = _list->Add(_createModel(key, record->second));
            _updateModel(key, record->second, *model);
            needsSort = true;
        }
        if (needsSort) SortList();
    }

    IDictionaryDataPropagator<Key, Record>& _dataPropagator;
    ModelRef<ListModelCollection> _list;
    std::map<Key, ModelRef<Model>> _keyedModels;
    CreateModelCallback _createModel;
    UpdateModelCallback _updateModel;
    FilterModelCallback _filterModel;
    SortListCallback _sortList;
};

}  // namespace Tallow

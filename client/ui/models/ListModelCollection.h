#pragma once

#include <algorithm>
#include <climits>

#include "client/ui/core/ModelBase.h"

namespace Tallow {

class IntModel;

// The interface through which list binders read the items of a model.
class IIndexedModelCollection {
  public:
    virtual int Count() const = 0;
    virtual ModelBase* Item(int index) const = 0;  // throws if there is no such item
    // The index of the first item that may be new since the list last reported its changes.
    virtual int FirstNewIndex() const = 0;
    // The index of item 0 in data keys such as "Offers[3]". It is above 0 if the list holds only a later
    // section of a longer list.
    virtual int FirstItemDataIndex() const = 0;
    virtual void SetFirstItemDataIndex(int index) = 0;
};

// A list of models, with the child "Count". Keys reach its items as "Offers[3]". Removed items are disposed
// in a later frame, when the binders have seen the change, unless `shouldDisposeItemModels` is false.
// Inserting past the end appends; changes with any other invalid index leave the items as they are.
class ListModelCollection : public ModelBase, public IIndexedModelCollection {
  public:
    using Models = std::vector<ModelRef<ModelBase>>;
    struct IndexRange {
        int32_t ViewerId, IndexLow, IndexHigh;
    };
    static constexpr int kKeepFirstIndex = -1;

    // Raised when a scrolling list reports which items it shows.
    Listeners<ListModelCollection&, std::span<const IndexRange>> ActivelyViewedRangeUpdated;

    static ModelRef<ListModelCollection> Create(std::string_view collectionName,
                                                bool shouldDisposeItemModels = true);
    // Creates a list of `count` empty proxies.
    static ModelRef<ListModelCollection> CreateProxyList(std::string_view collectionName, int count);
    explicit ListModelCollection(std::string_view collectionName = {}, bool shouldDisposeItemModels = true);
    ~ListModelCollection() override;

    // ---- Reading

    int Count() const override { return static_cast<int>(_indexedModels.size()); }
    ModelBase* Item(int index) const override { return _indexedModels.at(index); }
    template <class T>
    T* ItemAs(int index) const {  // null if it isn't a T
        return Item(index)->Cast<T>();
    }
    const Models& GetIndexedModels() const { return _indexedModels; }
    int FirstNewIndex() const override { return _firstNewIndex; }
    int FirstItemDataIndex() const override { return _firstItemDataIndex; }
    void SetFirstItemDataIndex(int index) override { _firstItemDataIndex = index; }
    std::span<const IndexRange> GetActivelyViewedRanges() const { return _activelyViewedRanges; }

    // ---- Changing

    template <class T>
    ModelRef<T> Add(ModelRef<T> model) {
        Insert(Count(), model);
        return model;
    }
    void AddRange(const Models& models) { InsertRange(Count(), models); }
    void Insert(int index, ModelRef<ModelBase> model, bool decrementFirstItemDataIndex = false);
    void InsertRange(int index, const Models& models, bool decrementFirstItemDataIndex = false);
    void InsertRangeAtBeginning(const Models& models) { InsertRange(0, models, true); }

    void RemoveRange(int startIndex, int removeCount);
    void RemoveAt(int index, bool incrementFirstItemDataIndex = false);
    void RemoveFromBeginning() { RemoveAt(0, true); }
    bool Remove(ModelBase* model);
    void Clear(int newFirstItemDataIndex = kKeepFirstIndex);

    // Sorts the items by `isBefore`, which takes two T&. Equal items keep their order.
    template <class T = ModelBase, class Comparer>
    void Sort(Comparer isBefore) {
        if (Count() < 2) return;
        std::stable_sort(_indexedModels.begin(), _indexedModels.end(), [&](ModelBase* a, ModelBase* b) {
            return isBefore(dynamic_cast<T&>(*a), dynamic_cast<T&>(*b));
        });
        NotifyPropertyChanged();
    }

    void SetRange(Models models, int newFirstItemDataIndex = kKeepFirstIndex);
    // Resizes the list, but keeps the items that it has, so that their rows stay bound. `update(index, T&)`
    // updates such an item and returns whether it has changed; `create(index)` returns a new item.
    template <class T, class Update, class Make>
    void SetRange(int size, Update update, Make create, int newFirstItemDataIndex = kKeepFirstIndex,
                  bool preventNotification = false) {
        Resize(
            size, [&](int index, ModelBase& item) -> bool { return update(index, dynamic_cast<T&>(item)); },
            create, newFirstItemDataIndex, preventNotification);
    }
    void NotifyPropertyChanged() { OnPropertyChanged(); }

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    Models GetAllModels(bool includeLazyInstantiations) override;
    bool TryDefaultActionHandling(std::string_view actionName, ActionParams actionParams) override;

  protected:
    void DispatchDeferredChangeEvents() override;
    void OnDispose() override;

  private:
    struct ModelDisposalInfo {
        ModelRef<ModelBase> Model;
        int64_t DisposalFrame;  // the frame in which the model was removed from the list
    };

    void Resize(int size, const std::function<bool(int, ModelBase&)>& update,
                const std::function<ModelRef<ModelBase>(int)>& create, int newFirstItemDataIndex,
                bool preventNotification);
    void TakeOut(int startIndex, int count);
    void DisposeRemovedItems();
    void OnSizeChanged(bool preventNotification = false);

    Models _indexedModels;
    std::vector<ModelDisposalInfo> _modelsToDispose;
    std::vector<IndexRange> _activelyViewedRanges;
    ModelRef<IntModel> _countModel;
    int _firstNewIndex = INT_MAX;
    int _firstItemDataIndex = 0;
    const bool _shouldDisposeItemModels;
};

namespace ListModelCollectionUtils {

// Updates a list from plain records. Each Model takes its record by SetValue(record), and `create(record)`
// returns a new Model.
template <class Model, class Records, class Make>
void UpdateModels(ListModelCollection& modelList, const Records& infoList, Make create) {
    int index = 0;
    for (const auto& info : infoList) {
        if (index < modelList.Count())
            dynamic_cast<Model&>(*modelList.Item(index)).SetValue(info);
        else
            modelList.Add(create(info));
        ++index;
    }
    modelList.RemoveRange(index, modelList.Count() - index);
    modelList.NotifyPropertyChanged();
}

}  // namespace ListModelCollectionUtils

}  // namespace Tallow

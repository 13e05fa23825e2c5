#pragma once

#include <utility>
#include <vector>

#include "client/foundation/propagation/DataPropagator.h"

namespace Tallow {

// The public side of a service that announces lists of changed items. Interfaces of services inherit it
// virtually:
//
//     class IPlantDataManager : public virtual IDataPropagator<int> { ... };
//     class PlantDataManager final : public BaseGameDataManager<int>, public IPlantDataManager { ... };
template <class T>
class IDataPropagator {
  public:
    virtual Larkhill::Event<const std::vector<T>&>& DataUpdated() = 0;
};

// Announces the items that changed, in the order of the changes. An item that changed twice is announced
// twice.
template <class T, DataPropagator::Phase phase>
class BaseDataPropagator : public DataPropagator, public virtual IDataPropagator<T> {
  public:
    Larkhill::Event<const std::vector<T>&>& DataUpdated() final { return _dataUpdated; }
    void OnAppReset() override { _dataUpdated.Clear(); }

  protected:
    BaseDataPropagator() : DataPropagator(phase) {}

    void AddUpdatedItem(T item) {
        MarkDirty();
        _updatedItems.push_back(std::move(item));
    }
    template <class Items>
    void AddUpdatedItemRange(const Items& items) {
        MarkDirty();
        _updatedItems.insert(_updatedItems.end(), std::begin(items), std::end(items));
    }

  private:
    void PropagateUpdateData() override {
        _announcedItems.swap(_updatedItems);  // swapped first, because listeners may add new changes
        _dataUpdated.RaiseForEach(_announcedItems);
        _announcedItems.clear();
    }

    Larkhill::Event<const std::vector<T>&> _dataUpdated;
    std::vector<T> _updatedItems, _announcedItems;
};

template <class T>
using BaseGameDataSource = BaseDataPropagator<T, kDataSourcePhase>;
template <class T>
using BaseGameDataManager = BaseDataPropagator<T, kDataManagerPhase>;
template <class T>
using BaseGameController = BaseDataPropagator<T, kControllerPhase>;

// A data source that the parsers of server responses fill.
template <class Data, class Item>
class IDataSource : public virtual IDataPropagator<Item> {
  public:
    virtual void Override(const Data& data) = 0;
    virtual void Update(const Data& data) = 0;
    virtual void ApplyDelta(const Data& data) = 0;
};

}  // namespace Tallow

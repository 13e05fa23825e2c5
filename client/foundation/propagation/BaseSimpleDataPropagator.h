#pragma once

#include <utility>

#include "client/foundation/log/TallowLog.h"
#include "client/foundation/propagation/DataPropagator.h"

namespace Tallow {

template <class T>
class ISimpleDataPropagator {
  public:
    virtual Larkhill::Event<const T&>& DataUpdated() = 0;
};

// Announces a single value. If the value was set several times since the last announcement, announces only
// the last one.
template <class T, DataPropagator::Phase phase>
class BaseSimpleDataPropagator : public DataPropagator, public virtual ISimpleDataPropagator<T> {
  public:
    Larkhill::Event<const T&>& DataUpdated() final { return _dataUpdated; }
    void OnAppReset() override { _dataUpdated.Clear(); }

  protected:
    BaseSimpleDataPropagator() : DataPropagator(phase) {}

    void SetUpdatedItem(T item) {
        if (!IsInitialized()) TallowLog::Error(LogCategory::All, "Using an uninitialized data source!", this);
        MarkDirty();
        _updatedItem = std::move(item);
    }

  private:
    void PropagateUpdateData() override { _dataUpdated.RaiseForEach(std::exchange(_updatedItem, T())); }

    Larkhill::Event<const T&> _dataUpdated;
    T _updatedItem{};
};

template <class T>
using BaseSimpleGameDataSource = BaseSimpleDataPropagator<T, kDataSourcePhase>;
template <class T>
using BaseSimpleGameDataManager = BaseSimpleDataPropagator<T, kDataManagerPhase>;

template <class T>
class ISimpleDataSource : public virtual ISimpleDataPropagator<T> {
  public:
    virtual void Override(const T& item) = 0;
};

}  // namespace Tallow

#pragma once

#include <set>

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/UIDataProviderBase.h"

namespace Tallow {

// Keeps one provider of each class until all its requesters have released it. A requester that asks twice
// counts once. Derived classes create the providers and publish them.
class CountingUIDataProviderManager : public Larkhill::Object {
  public:
    void RequestDataProvider(DataProviderType type, const void* requester);
    void ReleaseDataProvider(DataProviderType type, const void* requester);
    UIDataProviderBase* GetDataProviderInstance(DataProviderType type) const;

  protected:
    virtual ModelRef<UIDataProviderBase> CreateDataProvider(DataProviderType type) = 0;  // may return null
    virtual void RegisterDataProvider(UIDataProviderBase& provider) = 0;
    virtual void UnregisterDataProvider(UIDataProviderBase& provider) = 0;

  private:
    struct DataProviderInstanceInfo {
        DataProviderType Type;
        ModelRef<UIDataProviderBase> DataProvider;
        std::set<const void*> Requesters;
    };

    std::vector<DataProviderInstanceInfo> _activeDataProviderRequests;
};

}  // namespace Tallow

#pragma once

#include <set>

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/UIDataProviderBase.h"

namespace Tallow {

// Keeps one provider of each class for as long as anybody asks for it; to ask twice counts once. A derived
// class says how they are made and where they are published.
class CountingUIDataProviderManager : public Larkhill::Object {
  public:
    void RequestDataProvider(DataProviderType type, const void* requester);
    void ReleaseDataProvider(DataProviderType type, const void* requester);
    UIDataProviderBase* GetDataProviderInstance(DataProviderType type) const;

  protected:
    virtual ModelRef<UIDataProviderBase> CreateDataProvider(DataProviderType type) = 0;  // may give none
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

#pragma once

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/IUIDataProvider.h"

namespace Tallow {

// Holds the active providers, one of each class. All keys are looked up here, in the newest provider first.
class IUIDataProvidingService : public IUIDataProvider {
  public:
    Listeners<UIDataProviderBase&> DataProviderAdded;
    Listeners<UIDataProviderBase&> DataProviderRemoved;

    // Each request for a provider is counted: the first request creates the provider, and removing the last
    // request disposes it.
    virtual UIDataProviderBase* AddDataProvider(DataProviderType type) = 0;
    virtual void RemoveDataProvider(DataProviderType type) = 0;
    virtual bool HasDataProviderOfType(DataProviderType type) const = 0;

    template <class T>
    T* AddDataProvider() {
        return static_cast<T*>(AddDataProvider(DataProviderType::Of<T>()));
    }
    template <class T>
    void RemoveDataProvider() {
        RemoveDataProvider(DataProviderType::Of<T>());
    }

    // Offers the action to all providers, the newest first, until one handles it. A provider can also handle
    // actions on the models of other providers.
    virtual bool HandleDataAction(UIDataKey key, std::string_view actionName,
                                  ActionParams actionParams = {}) = 0;
    using IUIDataProvider::HandleDataAction;

    virtual void Update() = 0;  // reports the changes of all models; called once in each frame
};

}  // namespace Tallow

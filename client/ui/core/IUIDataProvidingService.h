#pragma once

#include "client/ui/core/DataProviderType.h"
#include "client/ui/core/IUIDataProvider.h"

namespace Tallow {

// The providers that are alive, one of each class, and the root of all keys. The newest is asked first.
class IUIDataProvidingService : public IUIDataProvider {
  public:
    Listeners<UIDataProviderBase&> DataProviderAdded;
    Listeners<UIDataProviderBase&> DataProviderRemoved;

    // Requests are counted: the first makes the provider, and the end of the last disposes it.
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

    // Offers it to the providers until one handles it, whichever of them has the model.
    virtual bool HandleDataAction(UIDataKey key, std::string_view actionName,
                                  ActionParams actionParams = {}) = 0;
    using IUIDataProvider::HandleDataAction;

    virtual void Update() = 0;  // the change pass, once in each frame
};

}  // namespace Tallow

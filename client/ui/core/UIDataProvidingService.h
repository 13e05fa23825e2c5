/*
 * Declares the service that shares data providers among their users and routes keys and actions to
 * them. Each AddDataProvider needs a matching RemoveDataProvider, and the last of these disposes
 * the provider. Update has to be called regularly, because it releases the removed providers.
 */
#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/ui/core/IUIDataProvidingService.h"

namespace Tallow {

class UIDataProvidingService final : public Larkhill::Object,
                                     public IUIDataProvidingService,
                                     public Larkhill::ILifecycleAware {
  public:
    using IUIDataProvidingService::AddDataProvider, IUIDataProvidingService::RemoveDataProvider;

    // The caller doesn't own the returned provider. The service holds a reference until the first
    // Update after the last removal.
    UIDataProviderBase* AddDataProvider(DataProviderType type) override;
    void RemoveDataProvider(DataProviderType type) override;
    bool HasDataProviderOfType(DataProviderType type) const override;

    FoundModel FindModel(UIDataKey key, ModelCast cast, RebindTriggers* rebindTriggers) override;
    std::vector<ModelRef<ModelBase>> GetAllModels(bool includeLazyInstantiations) override;
    bool HandleDataAction(UIDataKey key, std::string_view actionName,
                          ActionParams actionParams = {}) override;
    bool HandleDataAction(UIDataKey key, ModelBase& model, std::string_view actionName,
                          ActionParams actionParams) override;

    void Update() override;
    void OnAppReset() override;

  private:
    struct DataProviderRefCountedEntry {
        DataProviderType type;
        ModelRef<UIDataProviderBase> provider;
        // The number of adds that no removal has matched yet. An entry whose count reaches 0 is
        // erased at once.
        int count = 1;
    };

    std::vector<DataProviderRefCountedEntry> _dataProviders;  // the oldest first
    // Removed providers stay in memory until the next Update, because a provider's own handler may close the
    // screen and so remove the provider.
    std::vector<ModelRef<UIDataProviderBase>> _retired;
};

}  // namespace Tallow

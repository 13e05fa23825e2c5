#pragma once

#include "client/content/assets/CatalogVersionUpdate.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/IRetryableObject.h"

namespace Tallow {

class IAssetManager;
class IErrorRouter;
class ILifecycleController;
class INamedValueService;

// A step of the full boot. If the server names a new catalog, fetches it and then reboots the game.
class ContentVersionUpdater final : public Larkhill::Object,
                                    public IInitializable,
                                    public IRetryableObject,
                                    public Vantor::LocatablesAssets::ICatalogVersionUpdateCallbackListener {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void Retry(Larkhill::Callback<> onRetryComplete, const TallowError& error) override;

    void OnNoCatalogVersionUpdateNeeded() override;
    void OnCatalogVersionUpdateComplete() override;
    void OnCatalogVersionUpdateFailed(const std::string& errorMessage) override;

  private:
    void Attempt();

    IAssetManager* _assetManager = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    INamedValueService* _namedValueService = nullptr;
    ILifecycleController* _lifecycleController = nullptr;
    Larkhill::Callback<> _onInitialized, _onRetryComplete;
};

}  // namespace Tallow

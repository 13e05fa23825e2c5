#include "client/content/gameassets/ContentVersionUpdater.h"

#include "client/content/gameassets/IAssetManager.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/lifecycle/ILifecycleController.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(ContentVersionUpdater, Larkhill::Object, _assetManager, _errorRouter, _namedValueService,
              _lifecycleController)

void ContentVersionUpdater::Initialize(Larkhill::Callback<> onInitialized) {
    _onInitialized = std::move(onInitialized);
    Attempt();
}

void ContentVersionUpdater::Retry(Larkhill::Callback<> onRetryComplete, const TallowError&) {
    _onRetryComplete = std::move(onRetryComplete);
    Attempt();
}

void ContentVersionUpdater::Attempt() {
    if (_namedValueService->IsEnabled(NamedThrottles::ContentUpdateEnabled))
        _assetManager->CheckForAssetCatalogVersionUpdate(
            {_namedValueService->StringValue(NamedStrings::AssetManifestHash), this});
    else
        OnNoCatalogVersionUpdateNeeded();
}

void ContentVersionUpdater::OnNoCatalogVersionUpdateNeeded() {
    _onRetryComplete();
    _onInitialized();
}

void ContentVersionUpdater::OnCatalogVersionUpdateComplete() {
    _onRetryComplete();
    _lifecycleController->SoftReboot(SoftRebootReason::ContentUpdate);
}

void ContentVersionUpdater::OnCatalogVersionUpdateFailed(const std::string& errorMessage) {
    _onRetryComplete();
    _errorRouter->OnError(
        TallowError::Builder(AssetDownloadResult::FailureNetwork,
                             "Download failure during content update. Exception: " + errorMessage)
            .SetRetryableObject(*this));
}

}  // namespace Tallow

#include "client/content/gameassets/FailedAssetRequestObserver.h"

#include "client/content/assets/AssetManager.h"
#include "client/diagnostics/automation/Automation.h"
#include "client/diagnostics/errors/IErrorRouter.h"
#include "client/foundation/injection/Injector.h"

namespace Tallow {

using Vantor::LocatablesAssets::ActiveAssetRequest;

struct FailedAssetRequestObserver::RetryableRequestExecutor final : IRetryableObject {
    static constexpr int kMaxRetryCount = 3;

    void Retry(Larkhill::Callback<> onComplete, const TallowError&) override {
        onRetryComplete = std::move(onComplete);
        ++retryCount;
        if (auto* package = Vantor::LocatablesAssets::AssetManager::Current())
            package->RetryRequest(*failedRequest);
    }

    std::shared_ptr<ActiveAssetRequest> failedRequest;
    Larkhill::Callback<> onRetryComplete;
    int retryCount = 0;
};

void FailedAssetRequestObserver::NotifyAssetRequestCompleted(ActiveAssetRequest& request) {
    if (auto retrying = _retryingRequests.extract(request.Id())) retrying.mapped()->onRetryComplete();
}

void FailedAssetRequestObserver::NotifyAssetRequestFailed(ActiveAssetRequest& request) {
    if (request.Priority == ResourcePriority::Low) return;
    auto executor = _retryingRequests.try_emplace(request.Id(), std::make_shared<RetryableRequestExecutor>())
                        .first->second;
    executor->failedRequest = request.shared_from_this();
    executor->onRetryComplete();

    const auto& [name, exception] = request.MostRecentlyFailedHandle();
    if (auto* automation = Larkhill::FindService<IAutomationSystem>())
        automation->LogFailedAssetDownload(name, exception);
    const auto makeError = [&](const std::string& message) {
        auto error = TallowError::Builder(AssetDownloadResult::FailureNetwork, message);
        // If nothing had to be downloaded, a file of the game is damaged. The usual text would blame the
        // connection.
        if (request.DownloadSizeBytes == 0)
            error.SetUserErrorTitleOverride("ERROR_GAME_HEADER")
                .SetUserErrorMessageOverride("ERROR_GAME_MESSAGE");
        return error;
    };
    if (executor->retryCount < RetryableRequestExecutor::kMaxRetryCount) {
        _errorRouter.OnError(makeError("Download failure for asset " + name + ", Exception: " + exception)
                                 .SetRetryableObject(executor));
    } else {
        request.OnRequestCannotBeRecovered();
        _errorRouter.OnError(makeError("Unrecoverable Asset Download failure " + name + "."));
    }
}

}  // namespace Tallow

#include "client/content/gameassets/TallowAssetSystemContextProvider.h"

#include "client/content/assets/AssetMemoryMonitor.h"
#include "client/content/gameassets/AssetFolders.h"
#include "client/content/gameassets/FailedAssetRequestObserver.h"

namespace Tallow {

INJECT_FIELDS(TallowAssetSystemContextProvider, Larkhill::Object, _namedValueService, _errorRouter,
              _memoryMonitor)

Vantor::LocatablesAssets::AssetManagementContext TallowAssetSystemContextProvider::Provide() {
    Larkhill::Subscribe<&TallowAssetSystemContextProvider::OnIntValuesUpdated>(
        _namedValueService->IntValuesUpdated, this);

    Vantor::LocatablesAssets::AssetManagementContext context{
        .NvsContext = this,
        .AssetPreloader = &_preloads,
        .AllocationReporter = _memoryMonitor,
        .BatchesBackgroundDownloads =
            _namedValueService->IsEnabled(NamedThrottles::AddressablesBackgroundDownloadBatchingEnabled),
        .CustomAssetSystemObservers = _observers,
        .CacheFolder = AssetFolders::Downloads(),
    };
    auto& observers = context.CustomAssetSystemObservers;
    observers.insert(observers.begin(), std::make_shared<FailedAssetRequestObserver>(*_errorRouter));
    if (_namedValueService->IsEnabled(NamedThrottles::AddressablesAssetCachingEnabled)) {
        _releasedInstances.StateEntered(context.DefaultBucketId);
        context.AssetCache = &_releasedInstances;
    }
    return context;
}

void TallowAssetSystemContextProvider::OnIntValuesUpdated(const NamedValueMap<int32_t>& values) {
    if (values.contains(NamedInts::ClientAssetBundleMaxParallelBackgroundRequests)) OnValuesChanged();
}

int32_t TallowAssetSystemContextProvider::DownloadTimeoutInSeconds() const {
    return _namedValueService->IntValue(NamedInts::AddressablesBundleTimeoutInSeconds);
}

int32_t TallowAssetSystemContextProvider::BundleRedirectLimit() const {
    return _namedValueService->IntValue(NamedInts::AddressablesBundleRedirectLimit);
}

int32_t TallowAssetSystemContextProvider::BundleRetryCount() const {
    return _namedValueService->IntValue(NamedInts::AddressablesBundleRetryCount);
}

int32_t TallowAssetSystemContextProvider::AssetBundleMaxParallelBackgroundRequests() const {
    return _namedValueService->IntValue(NamedInts::ClientAssetBundleMaxParallelBackgroundRequests);
}

}  // namespace Tallow

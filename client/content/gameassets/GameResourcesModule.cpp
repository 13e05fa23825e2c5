#include "client/content/gameassets/GameResourcesModule.h"

#include "client/content/assets/AssetMemoryMonitor.h"
#include "client/content/gameassets/AssetBundleNetworkStatTracker.h"
#include "client/content/gameassets/AssetInitialization.h"
#include "client/content/gameassets/ContentVersionUpdater.h"
#include "client/content/gameassets/GameHubAssetPreloader.h"
#include "client/content/gameassets/TallowAssetManager.h"
#include "client/content/gameassets/TallowAssetSystemContextProvider.h"
#include "client/content/gameassets/WebImageCacheController.h"

namespace Tallow {

void GameResourcesModule::Configure() {
    BindInterfaceFromTo<IAssetManager, TallowAssetManager>().AndShareBindingWith<TallowAssetManager>();
    BindConcreteType<TallowAssetSystemContextProvider>();
    BindConcreteType<Vantor::LocatablesAssets::AssetMemoryMonitor>()
        .AndShareBindingWith<IExternalAllocationReporter>();
    BindConcreteType<AssetBundleNetworkStatTracker>();
    BindConcreteType<AssetInitialization>();
    BindConcreteType<BackgroundDownloadStarter>();
    BindConcreteType<ContentVersionUpdater>();
    BindConcreteType<GameHubAssetPreloader>();
    BindConcreteType<WebImageCacheController>();
}

}  // namespace Tallow

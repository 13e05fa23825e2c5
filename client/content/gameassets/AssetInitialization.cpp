#include "client/content/gameassets/AssetInitialization.h"

#include "client/content/gameassets/AssetFolders.h"
#include "client/content/gameassets/DownloadObservers.h"
#include "client/content/gameassets/TallowAssetManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/steps/Initializer.h"
#include "client/namedvalues/INamedValueService.h"

namespace Tallow {

INJECT_FIELDS(AssetInitialization, Larkhill::Object, _assetManager)

void AssetInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    AssetFolders::MigrateDeprecatedCache();
    if (auto* recorder = Larkhill::FindService<IBundleTransferObserver>()) recorder->Initialize({});
    Initializer::Chain({_assetManager}, [this, onInitialized = std::move(onInitialized)]() mutable {
        _assetManager->GetAssets(AssetSet::Persistent, {}, {}, false, nullptr);
        onInitialized();
    });
}

INJECT_FIELDS(BackgroundDownloadStarter, Larkhill::Object, _assetManager, _namedValueService)

void BackgroundDownloadStarter::Initialize(Larkhill::Callback<> onInitialized) {
    if (_namedValueService->IsEnabled(NamedThrottles::ClientBackgroundDownloadingEnabled))
        _assetManager->DownloadAssetsNonBlocking(AssetSet::Everything,
                                                 &AssetFolders::OnFinishAssetBundleCacheDeprecation);
    onInitialized();
}

}  // namespace Tallow

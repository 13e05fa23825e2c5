#include "client/content/assets/CatalogVersionUpdate.h"

#include "client/foundation/text/StringUtils.h"
#include "engine/content/Downloads.h"
#include "engine/content/Installation.h"
#include "engine/content/Operation.h"

namespace Vantor::LocatablesAssets {

namespace {

namespace Content = Engine::Content;
using UpdateListener = ICatalogVersionUpdateCallbackListener;

void FailUpdate(UpdateListener* listener, const std::string& message) {
    if (listener) listener->OnCatalogVersionUpdateFailed(message);
}

void FinalizeContentUpdate(const Content::Catalog& catalog, UpdateListener* listener) {
    try {
        Content::StoreCatalog(catalog);
    } catch (const std::exception& error) {
        return FailUpdate(listener, error.what());
    }
    if (listener) listener->OnCatalogVersionUpdateComplete();
}

void DownloadRequiredPackagedAssets(std::shared_ptr<const Content::Catalog> catalog,
                                    UpdateListener* listener) {
    const Content::Locations* locations = catalog->Locate(Content::Catalog::kPackageInBuildLabel);
    if (!locations || locations->empty())
        return FailUpdate(
            listener,
            "PackageInBuildTag not set in AssetManagement context initialization, please set it to a "
            "label that contains catalog update dependencies");

    auto download = Content::Operation::Download(*locations);
    download->Listen([=] {
        if (!download->IsDone()) return;  // not done: a soft reboot has stopped the download
        download->Release();
        if (download->HasFailed())
            FailUpdate(listener, "Failed to download content update dependencies. " + download->Error());
        else
            FinalizeContentUpdate(*catalog, listener);
    });
}

}  // namespace

void CheckForAssetCatalogVersionUpdate(const CatalogVersionUpdateArgs& args) {
    UpdateListener* listener = args.Listener;
    const bool isInstalled = Content::IsCatalogInstalled(args.Hash) || !Content::Downloads::HasFetcher() ||
                             Tallow::StringExtensions::IsNullOrWhiteSpace(args.Hash);
    if (isInstalled && !args.IsDebug) {
        if (listener) listener->OnNoCatalogVersionUpdateNeeded();
        return;
    }
    Content::Downloads::FetchCatalog(args.Hash, [listener](const std::string& error, auto catalog) {
        if (error.empty())
            DownloadRequiredPackagedAssets(catalog, listener);
        else
            FailUpdate(listener, error);
    });
}

}  // namespace Vantor::LocatablesAssets

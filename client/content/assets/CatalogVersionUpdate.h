#pragma once

#include <string>

namespace Vantor::LocatablesAssets {

// Is notified of the result of a check for a new catalog. For each check, one of these functions is called,
// unless a soft reboot comes first.
class ICatalogVersionUpdateCallbackListener {
  public:
    virtual void OnNoCatalogVersionUpdateNeeded() = 0;
    virtual void OnCatalogVersionUpdateComplete() = 0;  // the new catalog is used from the next boot on
    virtual void OnCatalogVersionUpdateFailed(const std::string& errorMessage) = 0;
};

struct CatalogVersionUpdateArgs {
    std::string Hash;
    ICatalogVersionUpdateCallbackListener* Listener = nullptr;  // must live until the next soft reboot
    bool IsDebug = false;                                       // fetches the catalog even if it is installed
};

// Downloads the catalog with the hash in `args`, and the assets that every installation needs, unless this
// catalog is installed already. The game uses the new catalog from its next start on, if all downloads have
// succeeded.
void CheckForAssetCatalogVersionUpdate(const CatalogVersionUpdateArgs& args);

}  // namespace Vantor::LocatablesAssets

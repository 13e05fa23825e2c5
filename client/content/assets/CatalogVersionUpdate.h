#pragma once

#include <string>

namespace Vantor::LocatablesAssets {

// For each check, exactly one of these functions is called.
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

// Fetches the catalog with this hash, and the bundles that would be shipped with a new build. Only then does
// it switch to the new catalog, so that the next start always finds a complete one, whenever the program
// ends.
void CheckForAssetCatalogVersionUpdate(const CatalogVersionUpdateArgs& args);

}  // namespace Vantor::LocatablesAssets

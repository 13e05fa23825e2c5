#pragma once

#include <string>

namespace Vantor::LocatablesAssets {

// Hears exactly one of these for each check.
class ICatalogVersionUpdateCallbackListener {
  public:
    virtual void OnNoCatalogVersionUpdateNeeded() = 0;
    virtual void OnCatalogVersionUpdateComplete() = 0;  // the new catalog holds from the next boot on
    virtual void OnCatalogVersionUpdateFailed(const std::string& errorMessage) = 0;
};

struct CatalogVersionUpdateArgs {
    std::string Hash;
    ICatalogVersionUpdateCallbackListener* Listener = nullptr;  // lives until the next soft reboot
    bool IsDebug = false;                                       // fetches it even if it is installed
};

// Fetches the catalog of that hash and those of its bundles that a build would bring, and only then switches
// to it: whenever the program ends, it starts on a whole catalog.
void CheckForAssetCatalogVersionUpdate(const CatalogVersionUpdateArgs& args);

}  // namespace Vantor::LocatablesAssets

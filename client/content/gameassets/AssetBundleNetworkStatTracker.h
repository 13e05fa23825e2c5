#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// Records which bundles were downloaded since the boot, which downloads have failed, and how many bytes were
// downloaded.
struct AssetBundleNetworkStatTracker final : Larkhill::Object {
    int64_t TotalBytesDownloaded = 0;
    std::vector<std::string> BundleDownloadSuccesses, BundleDownloadFailures;
};

}  // namespace Tallow

#pragma once

#include <string>
#include <vector>

#include "client/foundation/injection/Object.h"

namespace Tallow {

// The bundles whose downloads have ended since the boot.
struct AssetBundleNetworkStatTracker final : Larkhill::Object {
    int64_t TotalBytesDownloaded = 0;
    std::vector<std::string> BundleDownloadSuccesses, BundleDownloadFailures;
};

}  // namespace Tallow

#pragma once

#include "client/foundation/events/Event.h"

namespace Vantor::LocatablesAssets {

enum class AssetDownloadStatus : int32_t { Active, Paused, Complete };

struct AssetDownloadEventData {
    int64_t BytesToDownload = 0;
    float NormalizedPercentComplete = 0;
    AssetDownloadStatus Status = AssetDownloadStatus::Active;

    int64_t MBToDownload() const { return BytesToDownload / (1024 * 1024); }
};

using DownloadEvent = Larkhill::Event<const AssetDownloadEventData&>;

// Tells the screen and the toast for downloads about the progress and the status of the downloads.
struct AssetEvents {
    DownloadEvent OnBlockingLoadProgressUpdated;
    DownloadEvent OnBlockingLoadStatusChanged;
    DownloadEvent OnBackgroundDownloadProgressUpdated;
    DownloadEvent OnBackgroundDownloadStatusChanged;
};

}  // namespace Vantor::LocatablesAssets

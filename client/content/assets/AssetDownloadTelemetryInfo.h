#pragma once

#include <optional>
#include <string>

#include "client/foundation/time/DateTime.h"

namespace Larkhill {

// The telemetry data about the start or the end of a download.
struct AssetDownloadTelemetryInfo {
    AssetDownloadTelemetryInfo(std::string id, uint32_t assetSize, uint32_t assetCount, uint32_t cachedAssets,
                               bool isBlocking, bool isStart, std::string checkpointAlias,
                               std::optional<Tallow::DateTime> startTime)
        : Id(std::move(id)),
          DownloadType(std::string(isBlocking ? "blocking_" : "nonblocking_") +
                       (assetSize < 10 ? "visible" : "background")),
          Status(isStart ? "start" : "finish"),
          StartTime(startTime),
          AssetSize(assetSize),
          AssetCount(assetCount),
          CachedAssets(cachedAssets),
          CheckpointAlias(std::move(checkpointAlias)) {}

    std::string Id, DownloadType, Status;
    std::optional<Tallow::DateTime> StartTime;
    uint32_t AssetSize, AssetCount, CachedAssets;
    std::string CheckpointAlias;
};

}  // namespace Larkhill

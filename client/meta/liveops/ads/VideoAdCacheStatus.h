#pragma once

#include <cstdint>
#include <string>

namespace Tallow {

enum class VideoAdCacheStatus : int32_t { CacheStarted, CacheFailed, CacheCompleted };

// The parameters of the game event "CacheStatusChanged".
class VideoAdCacheStatusEventParams {
  public:
    VideoAdCacheStatus Status = VideoAdCacheStatus::CacheStarted;
    std::string AdUnitId;
};

}  // namespace Tallow

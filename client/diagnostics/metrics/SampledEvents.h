#pragma once

#include <array>
#include <optional>

#include "client/diagnostics/metrics/MetricsResults.h"

// Classes that measure something over several frames. Call Update in each frame: it adds the frame to Result.
namespace MetricsInternal {

// Measures the mean frame rate of the last thirty frames. MinFPS and MaxFPS count only from the thirtieth
// frame on.
class FPSEvent {
  public:
    Larkhill::FPSEventResult Result;

    void Update(int64_t now);

  private:
    static constexpr int32_t MAX_SAMPLE_COUNT = 30;

    std::array<double, MAX_SAMPLE_COUNT> _buffer{};
    double _bufferSum = 0, _accumulatedFPS = 0;
};

class HitchRateEvent {
  public:
    Larkhill::HitchRateEventResult Result;

    void Update(int64_t now);

  private:
    static constexpr int64_t MILLISECONDS_PER_SECOND = 1000, MOVING_AVERAGE_SECONDS = 5,
                             HITCH_TOLERANCE_MILLISECONDS = 200;

    // The number of hitches in each of the last seconds.
    std::array<int32_t, MOVING_AVERAGE_SECONDS> _hitchCountWindow{};
    std::optional<int64_t> _lastUpdateTime;
};

class MemoryEvent {
  public:
    Larkhill::MemoryEventResult Result;

    MemoryEvent();
    void Update(int64_t now);

  private:
    static constexpr int32_t SAMPLE_FRAME_INTERVAL = 90;

    int32_t _frameCount = 0;
    double _accumulatedUsage = 0;
};

}  // namespace MetricsInternal

#include "client/diagnostics/metrics/SampledEvents.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "client/foundation/util/MemoryUtils.h"
#include "engine/core/Time.h"

int32_t Larkhill::DoubleToInt(double value) {
    double rounded = std::nearbyint(value);
    return rounded >= INT32_MIN && rounded <= INT32_MAX ? static_cast<int32_t>(rounded) : INT32_MAX;
}

namespace MetricsInternal {
namespace {

using Larkhill::DoubleToInt;

double UsedMebibytes() {
    constexpr double ONE_MB = 1 << 20;
    return Larkhill::MemoryUtils::GetMemoryInfo().resident_size / ONE_MB;
}

}  // namespace

void FPSEvent::Update(int64_t) {
    // Skip a frame that took no time: its infinite rate would spoil every later average.
    if (!(Engine::Time::Delta() > 0)) return;
    double raw = Engine::Time::Scale() / Engine::Time::Delta();

    double& slot = _buffer[Result.FrameCount++ % MAX_SAMPLE_COUNT];
    _bufferSum += raw - slot;
    slot = raw;
    double current = _bufferSum / std::min(Result.FrameCount, MAX_SAMPLE_COUNT);

    _accumulatedFPS += current;
    Result.AvgFPS = DoubleToInt(_accumulatedFPS / Result.FrameCount);
    if (Result.FrameCount < MAX_SAMPLE_COUNT) return;
    if (Result.FrameCount == MAX_SAMPLE_COUNT) Result.MinFPS = Result.MaxFPS = DoubleToInt(current);
    Result.MinFPS = std::min(Result.MinFPS, DoubleToInt(current));
    Result.MaxFPS = std::max(Result.MaxFPS, DoubleToInt(current));
}

void HitchRateEvent::Update(int64_t now) {
    int64_t second = (now - Result.Timestamp) / MILLISECONDS_PER_SECOND;
    if (_lastUpdateTime) {
        int64_t lastSecond = (*_lastUpdateTime - Result.Timestamp) / MILLISECONDS_PER_SECOND;
        for (int64_t begun = std::max(lastSecond, second - MOVING_AVERAGE_SECONDS) + 1; begun <= second;
             ++begun)
            _hitchCountWindow[begun % MOVING_AVERAGE_SECONDS] = 0;

        int64_t gap = now - *_lastUpdateTime;
        if (gap > HITCH_TOLERANCE_MILLISECONDS) {
            ++_hitchCountWindow[second % MOVING_AVERAGE_SECONDS];
            ++Result.HitchCount;
        }
        Result.LongestHitch = std::max(Result.LongestHitch, gap);
    }
    _lastUpdateTime = now;

    Result.CurrentHitchRate =
        std::accumulate(_hitchCountWindow.begin(), _hitchCountWindow.end(), 0.0) / MOVING_AVERAGE_SECONDS;
    Result.AverageHitchRate = second > 0 ? static_cast<double>(Result.HitchCount) / second : 0;
    Result.MaxHitchRate = std::max(Result.MaxHitchRate, Result.CurrentHitchRate);
}

MemoryEvent::MemoryEvent() { Result.MinUsage = Result.MaxUsage = DoubleToInt(UsedMebibytes()); }

void MemoryEvent::Update(int64_t) {
    if (++_frameCount < SAMPLE_FRAME_INTERVAL) return;
    _frameCount = 0;
    double usage = UsedMebibytes();
    _accumulatedUsage += usage;
    Result.AvgUsage = DoubleToInt(_accumulatedUsage / ++Result.SampleCount);
    Result.MinUsage = std::min(Result.MinUsage, DoubleToInt(usage));
    Result.MaxUsage = std::max(Result.MaxUsage, DoubleToInt(usage));
}

}  // namespace MetricsInternal

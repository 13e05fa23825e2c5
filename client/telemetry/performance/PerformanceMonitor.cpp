#include "client/telemetry/performance/PerformanceMonitor.h"

#include <fmt/core.h>

#include <cmath>
#include <numeric>

#include "client/foundation/util/EnumUtil.h"

namespace Brindle {

using Tallow::DateTime;

PerformanceMonitor::PerformanceMonitor(std::string name, MetricType type, size_t size)
    : Name(std::move(name)), Type(type), _maxSize(size) {
    _values.reserve(size);
}

void PerformanceMonitor::AddNewValue(double value) {
    if (_isPerformanceStatsFinalized) return;
    _mostRecentValue = value;
    if (!_values.empty() && _values.size() >= _maxSize) ExtractPerformanceStats();
    _values.push_back(value);
    _stats.HighestValue = std::max(_stats.HighestValue, value);
    _stats.LowestValue = std::min(_stats.LowestValue, value);
    _stats.EndTime = DateTime::UtcNow();
    OnUpdate(Name, value, _stats);
}

void PerformanceMonitor::FinalizePerformanceStats() {
    if (std::exchange(_isPerformanceStatsFinalized, true)) return;
    if (Type == MetricType::TimeOnly) {
        _stats.EndTime = DateTime::UtcNow();
        _stats.HighestValue = _stats.LowestValue = 0;
        return;
    }
    ExtractPerformanceStats();
    _stats.FinalAverage = _average;
    _stats.FinalStandardDeviation = _deviation;
}

std::string PerformanceMonitor::ToString() const {
    return fmt::format(
        "\n---------------------\n  Name: {}\n  Type: {}\n  Most recent: {}\n  Highest: {}\n  Lowest: {}",
        Name, Larkhill::EnumUtil::ToString(Type), _mostRecentValue, _stats.HighestValue, _stats.LowestValue);
}

void PerformanceMonitor::ExtractPerformanceStats() {
    const double count = std::max<double>(_values.size(), 1);
    const double average = std::accumulate(_values.begin(), _values.end(), 0.0) / count;
    double squares = 0;
    for (double value : _values)
        squares += (value - average) * (value - average);
    ++_numSnapShots;
    _average += (average - _average) / _numSnapShots;
    _deviation += (std::sqrt(squares / count) - _deviation) / _numSnapShots;
    _values.clear();
}

void FpsMetricCollector::Update(float timeScale, float unscaledFrameTime) {
    constexpr double kCalculateFrequency = 0.5;
    if (unscaledFrameTime <= 0) return;  // the frame rate would be infinite
    ++_framesThisInterval;
    _accumulatedFpsOverInterval += timeScale / unscaledFrameTime;
    const DateTime now = DateTime::UtcNow();
    if ((now - _lastUpdate).TotalSeconds() <= kCalculateFrequency) return;
    _currentFpsValue = std::exchange(_accumulatedFpsOverInterval, 0) / std::exchange(_framesThisInterval, 0);
    _lastUpdate = now;
}

}  // namespace Brindle

#pragma once

#include <limits>
#include <string>
#include <vector>

#include "client/foundation/containers/LinkedHashMap.h"
#include "client/foundation/events/Event.h"
#include "client/foundation/time/DateTime.h"
#include "client/foundation/util/EnumNames.h"

namespace Brindle {

enum class MetricType : int32_t { Null, Fps, TimeOnly };
ENUM_NAMES(MetricType, Null, Fps, TimeOnly)

using PerformanceMetricEventParameters = Larkhill::LinkedHashMap<std::string, std::string>;

// The names of the measurements. If a measurement is sent, its analytics event has the same name.
namespace PerformanceMetricMonitorLabels {
inline constexpr const char* NullMonitor = "NullPerformanceMonitor";
inline constexpr const char* DebugFps = "debug_fps";
inline constexpr const char* CombatFps = "combat_fps";
inline constexpr const char* FirstBootToAgeGate = "boot_to_age_gate_load_time";
inline constexpr const char* FirstBootFromAgeGateToTown = "age_gate_to_town_load_time";
inline constexpr const char* FullBootToTown = "full_boot_to_town_load_time";
inline constexpr const char* MetaNavigation = "transition_time";
inline constexpr const char* NetworkRequest = "network_request";
inline constexpr const char* EngineWebRequest = "engine_web_request";
}  // namespace PerformanceMetricMonitorLabels

namespace PerformanceMetricsTelemetryKeys {
inline constexpr const char* NavigationRoute = "key";
inline constexpr const char* HttpCall = "http_call";
inline constexpr const char* HttpStatus = "response_status";
inline constexpr const char* HttpCode = "http_code";
inline constexpr const char* AssetBundle = "bundle";
}  // namespace PerformanceMetricsTelemetryKeys

// The values that are reported for a measurement.
struct PerformanceStats {
    Tallow::DateTime StartTime = Tallow::DateTime::UtcNow();
    // The time of the last sample, or DateTime() if there was none. For the type TimeOnly, the end of the
    // measurement.
    Tallow::DateTime EndTime;
    double HighestValue = std::numeric_limits<double>::lowest();
    double LowestValue = std::numeric_limits<double>::max();
    double FinalAverage = 0, FinalStandardDeviation = 0;

    double GetDuration() const { return (EndTime - StartTime).TotalSeconds(); }
};

// One measurement, which starts with the constructor. Samples are collected in a buffer. Whenever the buffer
// is full, its samples are replaced by their mean and their deviation, so that a battle of any length takes
// the same memory. The final average is the average of these means, even if the last buffer was not full.
class PerformanceMonitor {
  public:
    PerformanceMonitor(std::string name, MetricType type, size_t size);

    const std::string Name;
    const MetricType Type;
    Larkhill::Event<const std::string& /* label */, double, const PerformanceStats&> OnUpdate;

    const PerformanceStats& Stats() const { return _stats; }
    void AddNewValue(double value);
    void FinalizePerformanceStats();  // ignores all later samples
    std::string ToString() const;

  private:
    void ExtractPerformanceStats();

    PerformanceStats _stats;
    std::vector<double> _values;
    size_t _maxSize;
    double _mostRecentValue = 0, _average = 0, _deviation = 0;
    int32_t _numSnapShots = 0;
    bool _isPerformanceStatsFinalized = false;
};

// The mean frame rate over the last half second or so, multiplied by the game's time scale.
class FpsMetricCollector {
  public:
    void Update(float timeScale, float unscaledFrameTime);
    double GetCurrentValue() const { return _currentFpsValue; }

  private:
    double _currentFpsValue = 0, _accumulatedFpsOverInterval = 0;
    int32_t _framesThisInterval = 0;
    Tallow::DateTime _lastUpdate;
};

}  // namespace Brindle

#pragma once

#include <string_view>

#include "client/diagnostics/metrics/MetricsResults.h"

// Measurements by name. Use them on the main thread only. They stay in memory until the process ends, even
// through soft reboots. Starting a running measurement has no effect, and neither has ending a stopped one.
// The MetricsRegistry in the boot scene updates them in each frame. It writes the reports when a tester lays
// the device face down.
namespace Larkhill::Metrics {

void Start(std::string_view id, const MetricsTexts& tags = {});
void End(std::string_view id, const MetricsTexts& additionalTags = {});
void AddMeta(std::string_view id, const MetricsTexts& meta);
inline constexpr auto StartVerbose = Start, EndVerbose = End;

void StartFPS(std::string_view id, const MetricsTexts& tags = {});
void EndFPS(std::string_view id, const MetricsTexts& additionalTags = {});
void AddFPSMeta(std::string_view id, const MetricsTexts& meta);

void StartHitch(std::string_view id, const MetricsTexts& tags = {});
void EndHitch(std::string_view id, const MetricsTexts& additionalTags = {});
void AddHitchMeta(std::string_view id, const MetricsTexts& meta);

void StartMem(std::string_view id, const MetricsTexts& tags = {});
void EndMem(std::string_view id, const MetricsTexts& additionalTags = {});
void AddMemMeta(std::string_view id, const MetricsTexts& meta);

void Count(std::string_view id, uint32_t value);
void AddCountMeta(std::string_view id, const MetricsTexts& meta);  // has no effect on GetCounterResults
void Value(std::string_view id, int32_t value, const MetricsTexts& meta = {});
void AddConfigString(std::string_view id, std::string_view value, const MetricsTexts& meta = {});

// Removes everything and restarts the stopwatch. Tests may pass their own stopwatch, which returns
// milliseconds.
void Clear(int64_t (*stopwatch)() = nullptr);
void Reset();             // removes all results but the incremental counters; running measurements continue
void IncrementalReset();  // clears only what the GetIncremental functions return

void Update();        // call it once in each frame
void WriteReports();  // into "Metrics" in the data folder

std::vector<TimerEventResult> GetTimerResults();
std::vector<FPSEventResult> GetFPSResults();
std::vector<HitchRateEventResult> GetHitchResults();
std::vector<MemoryEventResult> GetMemoryResults();
std::vector<CounterEventResult> GetCounterResults();
std::vector<ValueEventResult> GetValueResults();
std::vector<ConfigEventResult> GetConfigResults();

std::vector<TimerEventResult> GetIncrementalTimerResults();  // contains only timers that have ended
std::vector<FPSEventResult> GetIncrementalFPSResults();
std::vector<HitchRateEventResult> GetIncrementalHitchResults();
std::vector<MemoryEventResult> GetIncrementalMemoryResults();
std::vector<CounterEventResult> GetIncrementalCounterResults();
std::vector<ValueEventResult> GetIncrementalValueResults();

}  // namespace Larkhill::Metrics

#include "client/diagnostics/metrics/Metrics.h"

#include <algorithm>
#include <map>

#include "client/diagnostics/metrics/SampledEvents.h"
#include "engine/core/DeviceClock.h"

namespace Larkhill::Metrics {
namespace {

int64_t DeviceMilliseconds() {
    return static_cast<int64_t>(Engine::DeviceClock::SecondsSinceStartup() * 1000);
}

void Append(MetricsTexts& texts, const MetricsTexts& more) {
    texts.insert(texts.end(), more.begin(), more.end());
}

// The results of one kind of measurement, the oldest first.
template <class Result>
struct ResultList {
    std::vector<Result> all;
    size_t firstIncremental = 0;

    std::vector<Result> Incremental() const { return {all.begin() + firstIncremental, all.end()}; }
    void IncrementalReset() { firstIncremental = all.size(); }
    void Reset() { *this = {}; }
};

template <class Event>
struct SampledMetrics : ResultList<decltype(Event::Result)> {
    std::map<std::string, Event, std::less<>> running;

    void Start(std::string_view id, const MetricsTexts& tags, int64_t now) {
        auto [entry, isNew] = running.try_emplace(std::string(id));
        if (isNew) static_cast<EventResult&>(entry->second.Result) = {entry->first, now, 0, {}, tags};
    }
    void End(std::string_view id, const MetricsTexts& tags, int64_t now) {
        auto entry = running.find(id);
        if (entry == running.end()) return;
        auto& result = this->all.emplace_back(std::move(entry->second.Result));
        result.Duration = now - result.Timestamp;
        Append(result.Tags, tags);
        running.erase(entry);
    }
    void AddMeta(std::string_view id, const MetricsTexts& meta) {
        if (auto entry = running.find(id); entry != running.end()) Append(entry->second.Result.Meta, meta);
    }
    void Update(int64_t now) {
        for (auto& [id, event] : running)
            event.Update(now);
    }
};

struct Store {
    int64_t (*stopwatch)() = DeviceMilliseconds;
    int64_t start = stopwatch();

    ResultList<TimerEventResult> timers;
    std::map<std::string, TimerEventResult, std::less<>> runningTimers;
    SampledMetrics<MetricsInternal::FPSEvent> fps;
    SampledMetrics<MetricsInternal::HitchRateEvent> hitches;
    SampledMetrics<MetricsInternal::MemoryEvent> memory;
    std::vector<CounterEventResult> counters, incrementalCounters;
    ResultList<ValueEventResult> values;
    ResultList<ConfigEventResult> configs;

    void ForEachList(auto act) {
        act(timers), act(fps), act(hitches), act(memory), act(values), act(configs);
    }
};

Store& The() {
    static Store store;
    return store;
}

int64_t Now() { return The().stopwatch() - The().start; }

void Increment(std::vector<CounterEventResult>& counters, std::string_view id, uint32_t value) {
    auto counter = std::ranges::find(counters, id, &CounterEventResult::Id);
    if (counter == counters.end())
        counters.push_back({{std::string(id)}, value});
    else
        counter->Count += value;
}

}  // namespace

void Start(std::string_view id, const MetricsTexts& tags) {
    auto& running = The().runningTimers;
    TimerEventResult start{{std::string(id), Now(), 0, {}, tags}, static_cast<uint16_t>(running.size())};
    if (running.emplace(id, start).second) The().timers.all.push_back(std::move(start));
}

void End(std::string_view id, const MetricsTexts& additionalTags) {
    auto& running = The().runningTimers;
    auto entry = running.find(id);
    if (entry == running.end()) return;
    TimerEventResult& end = The().timers.all.emplace_back(std::move(entry->second));
    running.erase(entry);
    end.Duration = Now() - end.Timestamp;
    end.Timestamp += end.Duration;
    end.Depth = static_cast<uint16_t>(running.size());
    end.EndEvent = true;
    Append(end.Tags, additionalTags);
}

void AddMeta(std::string_view id, const MetricsTexts& meta) {
    auto& timers = The().timers.all;
    auto last = std::ranges::find(timers.rbegin(), timers.rend(), id, &TimerEventResult::Id);
    if (last != timers.rend() && !last->EndEvent) Append(last->Meta, meta);
}

void StartFPS(std::string_view id, const MetricsTexts& tags) { The().fps.Start(id, tags, Now()); }
void EndFPS(std::string_view id, const MetricsTexts& tags) { The().fps.End(id, tags, Now()); }
void AddFPSMeta(std::string_view id, const MetricsTexts& meta) { The().fps.AddMeta(id, meta); }

void StartHitch(std::string_view id, const MetricsTexts& tags) { The().hitches.Start(id, tags, Now()); }
void EndHitch(std::string_view id, const MetricsTexts& tags) { The().hitches.End(id, tags, Now()); }
void AddHitchMeta(std::string_view id, const MetricsTexts& meta) { The().hitches.AddMeta(id, meta); }

void StartMem(std::string_view id, const MetricsTexts& tags) { The().memory.Start(id, tags, Now()); }
void EndMem(std::string_view id, const MetricsTexts& tags) { The().memory.End(id, tags, Now()); }
void AddMemMeta(std::string_view id, const MetricsTexts& meta) { The().memory.AddMeta(id, meta); }

void Count(std::string_view id, uint32_t value) {
    Increment(The().incrementalCounters, id, value);
    Increment(The().counters, id, value);
}

void AddCountMeta(std::string_view id, const MetricsTexts& meta) {
    auto counter = std::ranges::find(The().incrementalCounters, id, &CounterEventResult::Id);
    if (counter != The().incrementalCounters.end()) Append(counter->Meta, meta);
}

void Value(std::string_view id, int32_t value, const MetricsTexts& meta) {
    The().values.all.push_back({{.Id = std::string(id), .Meta = meta}, value});
}

void AddConfigString(std::string_view id, std::string_view value, const MetricsTexts& meta) {
    The().configs.all.push_back({{.Id = std::string(id), .Meta = meta}, std::string(value)});
}

void Clear(int64_t (*stopwatch)()) { The() = {stopwatch ? stopwatch : DeviceMilliseconds}; }

void Reset() {
    The().ForEachList([](auto& list) { list.Reset(); });
    The().counters.clear();
}

void IncrementalReset() {
    The().ForEachList([](auto& list) { list.IncrementalReset(); });
    The().incrementalCounters.clear();
}

void Update() {
    int64_t now = Now();
    The().fps.Update(now);
    The().hitches.Update(now);
    The().memory.Update(now);
}

std::vector<TimerEventResult> GetTimerResults() { return The().timers.all; }
std::vector<FPSEventResult> GetFPSResults() { return The().fps.all; }
std::vector<HitchRateEventResult> GetHitchResults() { return The().hitches.all; }
std::vector<MemoryEventResult> GetMemoryResults() { return The().memory.all; }
std::vector<CounterEventResult> GetCounterResults() { return The().counters; }
std::vector<ValueEventResult> GetValueResults() { return The().values.all; }
std::vector<ConfigEventResult> GetConfigResults() { return The().configs.all; }

std::vector<TimerEventResult> GetIncrementalTimerResults() {
    std::vector<TimerEventResult> results = The().timers.Incremental();
    std::erase_if(results, [](const TimerEventResult& result) { return !result.EndEvent; });
    return results;
}
std::vector<FPSEventResult> GetIncrementalFPSResults() { return The().fps.Incremental(); }
std::vector<HitchRateEventResult> GetIncrementalHitchResults() { return The().hitches.Incremental(); }
std::vector<MemoryEventResult> GetIncrementalMemoryResults() { return The().memory.Incremental(); }
std::vector<CounterEventResult> GetIncrementalCounterResults() { return The().incrementalCounters; }
std::vector<ValueEventResult> GetIncrementalValueResults() { return The().values.Incremental(); }

}  // namespace Larkhill::Metrics

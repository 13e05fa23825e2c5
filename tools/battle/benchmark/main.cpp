// Measures how fast battles run. Only the figures of a release build on a quiet machine mean anything.

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "content/CombatContent.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/battle/CombatFixtures_testing.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "tools/battle/balance/LevelRun.h"

using namespace TallowSimCoreLib::Game;

namespace {

constexpr int32_t kFullestLevel = 1014;

thread_local int64_t allocations = 0;

void RunTick(ITallowSimContext& battle) { battle.RunUpdate(TallowSimTime::TickIntervalTimeSpan); }

// Starts a battle of 45 plants that shoot and 60 zombies, and runs it until all zombies have come close
// enough to bite.
std::unique_ptr<ITallowSimContext> StartCrowdedBattle() {
    auto battle = TallowSim::CreateTallowContext();
    battle->SendMessage(CombatFixtures::CreateCrowdedBattle());
    for (int tick = 0; tick < 300; ++tick)
        RunTick(*battle);
    return battle;
}

// Counts the events for which a tick creates objects: new projectiles, and damage to units.
class CreationWatch final : public TallowSimCoreLib::Messaging::Subscriber {
  public:
    explicit CreationWatch(ITallowSimContext& battle) {
        battle.Output().Subscribe<&CreationWatch::OnEvent>(*this);
    }

    int32_t Creations = 0;

  private:
    void OnEvent(const TallowSimCoreLib::Messaging::RaisedEvent& event) {
        Creations += event.Info.Name == "ProjectileSpawned" || event.Info.Name == "UnitDamaged";
    }
};

double CountAllocationsOfAQuietTick(ITallowSimContext& battle) {
    CreationWatch watch(battle);
    int64_t ticks = 0, total = 0;
    for (int tick = 0; tick < 900; ++tick) {
        const int32_t creations = watch.Creations;
        const int64_t before = allocations;
        RunTick(battle);
        const int64_t made = allocations - before;
        if (watch.Creations != creations) continue;
        ++ticks;
        total += made;
    }
    return static_cast<double>(total) / static_cast<double>(ticks);
}

void CrowdedTick(benchmark::State& state) {
    const auto battle = StartCrowdedBattle();
    for (auto _ : state)
        RunTick(*battle);
    state.counters["allocations of a quiet tick"] = CountAllocationsOfAQuietTick(*battle);
}
BENCHMARK(CrowdedTick)->Unit(benchmark::kMicrosecond)->Iterations(30'000);

// Measures how long it takes to read, check and index the game's own data.
void LoadData(benchmark::State& state) {
    for (auto _ : state)
        benchmark::DoNotOptimize(LoadCombatContent());
}
BENCHMARK(LoadData)->Unit(benchmark::kMillisecond);

void Start(benchmark::State& state) {
    const auto data = LoadCombatContent();
    for (auto _ : state)
        TallowSim::CreateTallowContext()->SendMessage(
            GroveNovaBattleGen::CreateTrackBattle(data, kFullestLevel, {.TargetDifficulty = 150}));
}
BENCHMARK(Start)->Unit(benchmark::kMicrosecond);

void SaveCrowded(benchmark::State& state) {
    const auto battle = StartCrowdedBattle();
    for (auto _ : state)
        benchmark::DoNotOptimize(battle->CreateFullSaveState());
}
BENCHMARK(SaveCrowded)->Unit(benchmark::kMicrosecond);

// Measures how long it takes to save a level's battle, at the tick with the most objects.
void SaveLevel(benchmark::State& state) {
    const auto data = LoadCombatContent();
    std::pair<size_t, int32_t> fullest;
    for (Balance::LevelRun run(data, kFullestLevel, 1, Balance::kPerfect); run.Step();)
        fullest = std::max(fullest, {run.Battle().GetEntities().size(), run.Battle().CurrentTick()});
    Balance::LevelRun run(data, kFullestLevel, 1, Balance::kPerfect);
    while (run.Battle().CurrentTick() < fullest.second)
        run.Step();
    for (auto _ : state)
        benchmark::DoNotOptimize(run.Battle().CreateFullSaveState());
}
BENCHMARK(SaveLevel)->Unit(benchmark::kMicrosecond);

void WholeLevel(benchmark::State& state) {
    static const auto data = LoadCombatContent();
    for (auto _ : state)
        Balance::LevelRun(data, kFullestLevel, 1, Balance::kPerfect).Finish();
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(WholeLevel)->Unit(benchmark::kMillisecond)->UseRealTime()->Threads(1)->Threads(8);

}  // namespace

[[gnu::noinline]] void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept { std::free(memory); }

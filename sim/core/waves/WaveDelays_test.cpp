#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/core/battle/Rules_testing.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/messaging/WaveEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game {

namespace {

using testing::ElementsAre;

class WaveDelays : public RulesTest {};

TEST_F(WaveDelays, OneMoreZombieComesWhenTheLastWaveIsKeptAlive) {
    const UnitId zombie = DefineZombie();
    AddWave(zombie, 0);
    SetDefinition("GameModeConfig { EnableAntiStallingZombie: true }  GeneratedStageData { ZombieLevel: 4 }");
    SetParameters("AntiStallingZombieId: " + std::to_string(zombie) +
                  R"( TimeAfterLastWaveToStartAntiStallingCountdownInMs: 1000
        AntiStallingZombieCountdownTimeInMs: 10000  AntiStallingZombieWarningTimeInMs: 3000)");
    const auto& warnings = TicksOf<AntiStallingWarningTimeReachedEventArgs>();
    const auto& comings = TicksOf<AntiStallingZombieSpawnedEventArgs>();
    const auto& spawned = Record<UnitSpawnedEventArgs>();
    Run(700);
    EXPECT_THAT(warnings, ElementsAre(31 + 210));
    EXPECT_THAT(comings, ElementsAre(31 + 300));
    EXPECT_EQ(spawned.at(1).UnitState.Progression.Level, 4);
    EXPECT_EQ(context.Rng.CallCount(), 1u);
}

TEST_F(WaveDelays, AnAbilityDelaysTheClockAndTheZombiesThatAreBeingSummoned) {
    AddWave(DefineZombie(), 0, "SpawnTimeInMs: 333");
    const GameEntity& plant = AddPlant({0, 0});
    Run();
    Apply(plant, plant, {"DelayFutureWaves { DelayInMs { Base: 1000 } }"});
    const auto& clock = TicksOf<WaveTickChangedEventArgs>();
    const auto& arrivals = TicksOf<UnitSummonedEventArgs>();
    Run(45);
    EXPECT_EQ(clock.at(0), 32);
    EXPECT_THAT(arrivals, ElementsAre(41));
}

}  // namespace

}  // namespace TallowSimCoreLib::Game

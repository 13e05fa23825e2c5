/*
 * Rates the board at the end of a battle as one number, and estimates the number to expect from
 * the battle's definition. Both are weighted sums in whole numbers that take their weights from
 * the same formula in the database, so they can be compared. A change to a term in one of them
 * usually needs a matching change in the other.
 */
#include "sim/battlegen/rating/BoardStrengthCalculator.h"

#include <algorithm>

#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/runtime/MathUtil.h"

namespace GroveNova::DynamicDifficulty {

using namespace TallowSimCoreLib::Game;

namespace {

const BoardStrengthFormulaConfig& GetFormula(const CombatData& data) {
    return data.Database().DynamicDifficultyConfig().BoardStrengthFormulaConfig();
}

// Adds up the sun costs of the plants. Other units cost nothing.
template <class Units>
int32_t SumSunCosts(const CombatData& data, const Units& units) {
    int32_t sum = 0;
    // Each unit on the board counts, so three plants that cost 50 add 150. A unit that the table
    // doesn't know is skipped.
    for (const auto& unit : units)
        if (const UnitDefinition* definition = data.Tables().Units.Find(unit.UnitId()))
            sum += definition->UnitProperties().Plant().SunCost();
    return sum;
}

// Returns about when the last zombie is spawned. Ignores the delays inside spawn templates, and takes the end
// of a dynamic wave for the time of its last zombie.
int32_t CalculateFinalZombieSpawnTime(const BattleElementaryDefinition& battle) {
    int32_t last = 0;
    for (const WaveElementaryDefinition& wave : battle.Waves()) {
        // Reads both kinds of wave without asking which one is set, and counts on the times of an
        // unset one being 0. A standard wave at 10000 with a spawn delay of 4000 gives 14000, a
        // dynamic wave from 20000 that lasts 30000 gives 50000, and the later one is returned.
        const auto& standard = wave.StandardWave();
        last = std::max(last, standard.SpawnTimeInMs());
        for (const auto& spawn : standard.UnitSpawns())
            last = std::max(last, standard.SpawnTimeInMs() + spawn.SpawnDelayInMs());
        last = std::max(last, wave.DynamicWave().StartTimeInMs() + wave.DynamicWave().DurationInMs());
    }
    return last;
}

}  // namespace

int32_t BoardStrengthCalculator::CalculateBoardStrength(const CombatData& data,
                                                        const GameInitState& gameOverState,
                                                        const BoostsUsed& boosts) {
    const BoardStrengthFormulaConfig& formula = GetFormula(data);
    // One rescue is allowed for: it counts if unused, and adds nothing once used.
    const int32_t rescuesLeft = 1 - gameOverState.Resources().NumLossAversionsUsed();
    // Boosts are subtracted, so the result can be negative.
    return formula.BoardStrengthPerSun() * gameOverState.Resources().StartingSun() +
           formula.BoardStrengthPerBoardPlantSunCost() *
               SumSunCosts(data, gameOverState.BoardState().Units()) +
           formula.BoardStrengthPerMower() * gameOverState.InstantDefensePlant().CurrentCharges() +
           formula.BoardStrengthPerRescue() * rescuesLeft -
           formula.BoardStrengthPerBooster() * boosts.InCombat -
           formula.BoardStrengthPerPreBattleBooster() * boosts.PreBattle;
}

int32_t BoardStrengthCalculator::CalculateExpectedBoardStrength(const CombatData& data,
                                                                const BattleElementaryDefinition& battle) {
    const BoardStrengthFormulaConfig& formula = GetFormula(data);
    const int32_t sunRate = formula.ExpectedAverageSunGenerationRateInMs();
    // The rate is the time for one sun, so 60000 ms at a rate of 100 give 600 sun, and a remainder
    // is dropped. A rate of 0 means no sun and avoids a division by zero.
    const int32_t sun = sunRate == 0 ? 0 : CalculateFinalZombieSpawnTime(battle) / sunRate;
    // Expects that the pre-spawned plants and all mowers are still there, the rescue is unused and
    // no boosts were spent.
    return formula.BoardStrengthPerSun() * sun +
           formula.BoardStrengthPerBoardPlantSunCost() * SumSunCosts(data, battle.PreSpawnedUnits()) +
           formula.BoardStrengthPerMower() * battle.LawnMowerCharges() + formula.BoardStrengthPerRescue();
}

}  // namespace GroveNova::DynamicDifficulty

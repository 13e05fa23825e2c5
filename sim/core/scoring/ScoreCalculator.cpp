/*
 * Works out what zombies are worth before column multipliers apply. The stage total looks up each
 * spawned unit and adds up its base score at its level, so both functions share one level formula.
 */
#include "sim/core/scoring/ScoreCalculator.h"

#include <stdexcept>

#include "combat/schemas/shared/BattleGeneratedData.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/runtime/MathUtil.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/database/NamedIdExtensions.h"

namespace TallowSimCoreLib::Game {

// Throws if the unit has no zombie properties, which also ends a stage total that contains such a
// unit.
int32_t ScoreCalculator::CalculateZombieBaseScore(const UnitDefinition& zombie, int32_t level,
                                                  int32_t levelPercent) {
    if (!zombie.UnitProperties().HasZombie())
        throw std::invalid_argument("unit " + NamedIdExtensions::ToNamedIdString(zombie) +
                                    " is no zombie and has no score");
    const auto score = static_cast<int32_t>(zombie.UnitProperties().Zombie().Score());
    // Level 1 gives 100 percent. With a levelPercent of 10, level 3 gives 10 * 2 + 100 = 120
    // percent.
    return MathUtil::MultiplyByIntPercent(score, levelPercent * (level - 1) + 100);
}

// Counts the spawn groups of standard waves. A stage without waves gives 0.
int32_t ScoreCalculator::CalculateNominalTotalStageScore(const BattleGeneratedStage& stage,
                                                         const UnitDatabase& units, int32_t levelPercent) {
    int32_t total = 0;
    for (const BattleGeneratedWave& wave : stage.Waves())
        for (const BattleGeneratedSpawnGroup& group : wave.StandardWave().SpawnGroups())
            for (const BattleGeneratedSpawnData& spawn : group.SpawnData())
                total += CalculateZombieBaseScore(units.GetUnitDefinition(spawn.UnitId()), spawn.UnitLevel(),
                                                  levelPercent);
    return total;
}

}  // namespace TallowSimCoreLib::Game

#pragma once

#include <set>
#include <vector>

#include "client/combat/definition/EndCombatCause.h"

namespace Tallow {

enum class EndCombatResult : int32_t {
    StageWon,
    BattleWon,
    Lost,
    Abandoned,
    Expired,
    BattleAbandoned,
    RunAbandoned
};

// The summary of a stage that has ended. Units are given by their unit ids.
struct EndCombatConfig {
    int32_t StageIndex = 0, StageScore = 0, TotalBattleScore = 0, QuickWinScoreBonus = 0, TownLevel = 0;
    EndCombatCause Cause = EndCombatCause::Unknown;
    EndCombatResult Result = EndCombatResult::StageWon;
    std::vector<int32_t> ZombieTeam;  // all zombies that could have spawned
    std::set<int32_t> SpawnedZombies, AllPlantsInGame, AllUnitsInGame;
    int32_t ZombieInHouse = 0;  // the zombie that has taken the house, or 0
};

}  // namespace Tallow

#pragma once

class BattleStats;

namespace Tallow {

struct BattleApiData;
class CombatStatsProvider;

namespace BattleStatsBuilder {

constexpr int NotAValidValue = -1;  // reported as the score of a battle that has none

// Returns the statistics of the latest stage as a message.
BattleStats Build(const CombatStatsProvider& stats, const BattleApiData* battle);

}  // namespace BattleStatsBuilder

}  // namespace Tallow

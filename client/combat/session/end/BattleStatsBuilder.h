#pragma once

class BattleStats;

namespace Tallow {

struct BattleApiData;
class CombatStatsProvider;

namespace BattleStatsBuilder {

constexpr int NotAValidValue = -1;  // reported for a battle without a score

// Returns the statistics of the latest stage as a message.
BattleStats Build(const CombatStatsProvider& stats, const BattleApiData* battle);

}  // namespace BattleStatsBuilder

}  // namespace Tallow

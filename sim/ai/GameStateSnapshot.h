#pragma once

#include <array>
#include <optional>

#include "sim/ai/SimulationStateTracker.h"

class GameInitState;

namespace TallowSimAi {

// The AI knows plants by their ids alone.
namespace Plants {
constexpr int32_t kAttacker = 2, kDefender = 3, kSunProducer = 2009201556, kCellPreparer = 2009201536;
constexpr int32_t kOtherAttackers[] = {5, 2009201341};  // it counts them, but plants none
}  // namespace Plants

// The board as the strategies see it, from one step to the next.
class GameStateSnapshot {
  public:
    struct Row {
        int32_t Zombies = 0;  // those that have come far enough in to count
        int32_t AttackingPlants = 0, DefendingPlants = 0;
        int32_t ClosestZombieX = 0;

        int32_t Balance() const { return Zombies - AttackingPlants; }
        int32_t ClosestZombieColumn() const;  // only of a row with zombies
    };
    static constexpr int32_t kRows = 5;

    GameStateSnapshot(const SimulationStateTracker& tracker, const GameInitState& start,
                      const Game::UnitDatabase& units);

    void Refresh();

    std::array<Row, kRows> Rows;
    std::vector<int32_t> RowsWithZombies;  // in the order of their first zombies' arrival
    int32_t SunProducingPlantsOnBoard = 0;

    bool IsInLoadout(int32_t unitId) const { return _sunCosts.contains(unitId); }
    bool IsAvailableToPlant(int32_t unitId) const;  // by sun and cooldown
    int32_t MsSincePlanted(int32_t unitId) const;   // since the start, for one that never was

  private:
    const SimulationStateTracker& _tracker;
    std::map<int32_t, int32_t> _sunCosts;  // of the loadout, by unit id
};

}  // namespace TallowSimAi

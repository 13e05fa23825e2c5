#pragma once

#include <array>
#include <optional>

#include "sim/ai/SimulationStateTracker.h"

class GameInitState;

namespace TallowSimAi {

// The AI recognises plants only by these ids.
namespace Plants {
constexpr int32_t kAttacker = 2, kDefender = 3, kSunProducer = 2009201556, kCellPreparer = 2009201536;
constexpr int32_t kOtherAttackers[] = {5, 2009201341};  // counted as attackers, but never planted by the AI
}  // namespace Plants

// Describes the board for the strategies of the AI. Call Refresh before each decision.
class GameStateSnapshot {
  public:
    struct Row {
        int32_t Zombies = 0;  // only zombies that are at most 10 tiles from the left edge of the board
        int32_t AttackingPlants = 0, DefendingPlants = 0;
        int32_t ClosestZombieX = 0;

        int32_t Balance() const { return Zombies - AttackingPlants; }
        int32_t ClosestZombieColumn() const;  // call only for a row with zombies
    };
    static constexpr int32_t kRows = 5;

    GameStateSnapshot(const SimulationStateTracker& tracker, const GameInitState& start,
                      const Game::UnitDatabase& units);

    void Refresh();

    std::array<Row, kRows> Rows;
    std::vector<int32_t> RowsWithZombies;  // in the order in which their first zombies arrived
    int32_t SunProducingPlantsOnBoard = 0;

    bool IsInLoadout(int32_t unitId) const { return _sunCosts.contains(unitId); }
    // False if the plant is too expensive, cooling down or not in the loadout.
    bool IsAvailableToPlant(int32_t unitId) const;
    // Returns the time since the last plant of this kind was planted. If there was none, returns the time
    // since the start of the battle.
    int32_t MsSincePlanted(int32_t unitId) const;

  private:
    const SimulationStateTracker& _tracker;
    std::map<int32_t, int32_t> _sunCosts;  // of the plants in the loadout, by unit id
};

}  // namespace TallowSimAi

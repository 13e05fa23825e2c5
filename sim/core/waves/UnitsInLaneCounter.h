#pragma once

#include <array>

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {

class GameEntity;
class MtRandom;

// Counts the units in each lane, to choose a lane by their number.
class UnitsInLaneCounter {
  public:
    void AddUnit(const GameEntity& unit);  // counts the unit in every lane that it covers

    // Returns a random one of the lanes with the fewest or with the most units, as sortType says. If sortType
    // is neither of these, returns a random one of the lanes that have as many units as lane 0. Draws a
    // random number even if there is only one such lane.
    int32_t GetLaneWithTopSortedCount(LaneSelectionSortType sortType, MtRandom& rng) const;

  private:
    std::array<int32_t, BoardUtil::NumRows> _laneCounters{};
};

}  // namespace TallowSimCoreLib::Game

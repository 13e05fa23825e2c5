#pragma once

#include <array>

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {

class GameEntity;
class MtRandom;

// Counts units lane by lane, to choose a lane by it.
class UnitsInLaneCounter {
  public:
    void AddUnit(const GameEntity& unit);  // once in every lane that it covers

    // One of the lanes with the least or most units, or those with as many as the first. Draws even when
    // there is but one.
    int32_t GetLaneWithTopSortedCount(LaneSelectionSortType sortType, MtRandom& rng) const;

  private:
    std::array<int32_t, BoardUtil::NumRows> _laneCounters{};
};

}  // namespace TallowSimCoreLib::Game

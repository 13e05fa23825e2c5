#pragma once

#include <array>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/PlaceSet.h"

namespace TallowSimCoreLib::Game {

// Who stands in which lane. An object is in every lane that its position says it covers, and in none at all
// if it reaches below the first.
class SpatialPartitions {
  public:
    void AddSimObject(GameEntity& entity);
    void RemoveSimObject(GameEntity& entity);

    // To be called when the object's place or hitbox has changed.
    void ChangeObjectBoundariesBasedOnPosition(GameEntity& entity);

    const PlaceSet& GetUnits(int32_t laneIndex) const { return _lanes[laneIndex]; }

  private:
    std::array<PlaceSet, BoardUtil::NumRows> _lanes;
};

}  // namespace TallowSimCoreLib::Game

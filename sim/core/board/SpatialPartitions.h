#pragma once

#include <array>

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/PlaceSet.h"

namespace TallowSimCoreLib::Game {

// Lists the objects in each lane. An object is in all lanes from the BottomLaneBounds to the TopLaneBounds of
// its PositionComponent. If BottomLaneBounds is below 0, the object is in no lane at all.
class SpatialPartitions {
  public:
    void AddSimObject(GameEntity& entity);
    void RemoveSimObject(GameEntity& entity);

    // Updates the lanes in which the object is listed. Call this when the object's position or hitbox has
    // changed.
    void ChangeObjectBoundariesBasedOnPosition(GameEntity& entity);

    const PlaceSet& GetUnits(int32_t laneIndex) const { return _lanes[laneIndex]; }

  private:
    std::array<PlaceSet, BoardUtil::NumRows> _lanes;
};

}  // namespace TallowSimCoreLib::Game

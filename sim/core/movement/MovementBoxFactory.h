#pragma once

#include <vector>

#include "sim/core/runtime/Group.h"
#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {

// What projectiles can touch, measured once for all of them.
class MovementBoxFactory {
  public:
    struct Body {
        RightTriangularPrism Shape;  // just its box, unless it is a slope
        bool IsSlope;
        const GameEntity* Entity;
    };

    // In the order of the group. The list holds until the next call.
    const std::vector<Body>& GetBodies(Group& group);
    void Reset();  // when anything has moved

  private:
    struct MeasuredGroup {
        const Group* Members;
        bool IsCurrent = false;
        std::vector<Body> Bodies = {};
    };

    std::vector<MeasuredGroup> _groups;
};

}  // namespace TallowSimCoreLib::Game

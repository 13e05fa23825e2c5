#pragma once

#include <vector>

#include "sim/core/runtime/Group.h"
#include "sim/core/runtime/Shapes.h"

namespace TallowSimCoreLib::Game {

// Calculates the shapes of everything that projectiles can hit. Keeps the shapes until Reset is called, so
// that they are not calculated again for each projectile.
class MovementBoxFactory {
  public:
    struct Body {
        RightTriangularPrism Shape;  // if IsSlope is false, this is just a box
        bool IsSlope;
        const GameEntity* Entity;
    };

    // Returns the bodies in the order of the group. The list is valid until the next call.
    const std::vector<Body>& GetBodies(Group& group);
    void Reset();  // call this when anything has moved

  private:
    struct MeasuredGroup {
        const Group* Members;
        bool IsCurrent = false;
        std::vector<Body> Bodies = {};
    };

    std::vector<MeasuredGroup> _groups;
};

}  // namespace TallowSimCoreLib::Game

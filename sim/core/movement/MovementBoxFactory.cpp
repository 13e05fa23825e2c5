#include "sim/core/movement/MovementBoxFactory.h"

#include <algorithm>

#include "sim/core/movement/MovementUtil.h"

namespace TallowSimCoreLib::Game {

// Measures a group at the first request after a Reset and returns the stored list for later ones.
// Groups are told apart by address, so a group must stay where it is in memory.
const std::vector<MovementBoxFactory::Body>& MovementBoxFactory::GetBodies(Group& group) {
    auto measured = std::ranges::find(_groups, &group, &MeasuredGroup::Members);
    if (measured == _groups.end()) measured = _groups.insert(measured, {.Members = &group});
    if (measured->IsCurrent) return measured->Bodies;

    measured->IsCurrent = true;
    measured->Bodies.clear();
    for (const GameEntity& entity : group) {
        const bool isSlope = entity.Has<RightTriangleHitboxComponent>();
        const RightTriangularPrism shape =
            isSlope ? MovementUtil::CreateTriangularPrismHitbox(entity)
                    : RightTriangularPrism{MovementUtil::CreateUnitMovementBox(entity)};
        measured->Bodies.push_back({shape, isSlope, &entity});
    }
    return measured->Bodies;
}

void MovementBoxFactory::Reset() {
    // Keeps the entries and their lists, so that the next measurement can reuse the memory. Old
    // bodies stay in them until then.
    for (MeasuredGroup& measured : _groups)
        measured.IsCurrent = false;
}

}  // namespace TallowSimCoreLib::Game

/*
 * Decides from a unit's components whether it walks: it needs a velocity, and a stop position
 * holds it back.
 */
#include "sim/core/movement/MovementBehaviorDecider.h"

#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

bool MovementBehaviorDecider::ShouldMove(const GameEntity& unit) {
    if (!unit.Has<VelocityComponent>() || unit.Has<PreviewZombie>()) return false;
    const auto* stop = unit.Find<StopAtPositionMovementComponent>();
    // Units with a stop walk towards lower X, and one exactly on its stop stands still.
    return stop == nullptr || unit.Get<PositionComponent>().X() > stop->DistanceFromHouse();
}

}  // namespace TallowSimCoreLib::Game

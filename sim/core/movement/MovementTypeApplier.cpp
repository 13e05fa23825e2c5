/*
 * Turns the movement part of a unit's definition into components: a velocity for units that walk,
 * and a stop position for those that halt on the way. A unit with neither kind of movement gets no
 * velocity, so MovementSystem passes over it.
 */
#include "sim/core/movement/MovementTypeApplier.h"

#include "combat/schemas/shared/MovementDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/Movement.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/components/VelocityComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

// The orientation decides the sign of the velocity, which is why it must be set beforehand. The
// speed itself is worked out once, here.
void AddSpeed(GameEntity& unit, const ScalableValue& centigridsPerSecond) {
    const Speed speed = SpeedUtil::GetSpeed(EffectContext(unit).Calculate(centigridsPerSecond),
                                            unit.Get<OrientationComponent>().Value());
    unit.Add<VelocityComponent>().SetVx(speed.Vx);
}

}  // namespace

void MovementTypeApplier::AddMovement(GameEntity& unit) {
    const MovementDefinition& movement = unit.Definition->MovementType();
    if (movement.HasLinear()) AddSpeed(unit, movement.Linear().ScalableSpeedInCGpS());
    if (movement.HasStopAtPosition()) {
        AddSpeed(unit, movement.StopAtPosition().ScalableSpeedInCGpS());
        // Stored in world units, to be compared directly with X: 300 centigrids become 30000.
        unit.Add<StopAtPositionMovementComponent>().SetDistanceFromHouse(
            movement.StopAtPosition().DistanceFromHouseInCentrigrids() * BoardUtil::WorldUnitsPerCentiTile);
    }
    // Added for standing units too. Y then follows the floor whenever MovementSystem moves the
    // unit.
    unit.Set<FloorBoundMovementComponent>();
}

}  // namespace TallowSimCoreLib::Game

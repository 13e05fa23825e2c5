#include "sim/core/movement/MovementTypeApplier.h"

#include "combat/schemas/shared/UnitDefinition.pb.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/payloads/EffectContext.h"
#include "simcore/components/Movement.pb.h"
#include "simcore/components/OrientationComponent.pb.h"
#include "simcore/components/VelocityComponent.pb.h"

namespace TallowSimCoreLib::Game {

namespace {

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
        unit.Add<StopAtPositionMovementComponent>().SetDistanceFromHouse(
            movement.StopAtPosition().DistanceFromHouseInCentrigrids() * BoardUtil::WorldUnitsPerCentiTile);
    }
    unit.Set<FloorBoundMovementComponent>();
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/companions/FormationSystems.h"

#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Systems {

void StopUnitFormationSystem::Update(GameEntity& parent) {
    bool isAttacking = parent.Has<AttackingComponent>();
    for (InstanceId id : parent.Get<FormationParentComponent>().ChildInstanceIds())
        if (const GameEntity* child = context.SimObjects.FindSimObject(id))
            isAttacking |= child->Has<AttackingComponent>();
    parent.Set<FormationStoppedComponent>(isAttacking);
}

void UnitFormationMovementSystem::Update(GameEntity& parent) {
    const Position position = Position::FromComponent(parent.Get<PositionComponent>());
    for (InstanceId id : parent.Get<FormationParentComponent>().ChildInstanceIds())
        if (GameEntity* child = context.SimObjects.FindSimObject(id))
            AttachedUnitAligner::AlignFormationChild(context, *child, position);
}

}  // namespace TallowSimCoreLib::Systems

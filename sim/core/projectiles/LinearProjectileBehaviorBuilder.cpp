/*
 * Sets up a projectile that flies along the lane or at an angle to it. The orientation is worked
 * out first, because both the spawn position and the speed are derived from it. Shared helpers
 * then set up the position and the behavior, and the flag for inclines is added at the end.
 */
#include "sim/core/projectiles/LinearProjectileBehaviorBuilder.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/movement/SpeedUtil.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/projectiles/CollisionUtility.h"
#include "sim/core/projectiles/ProjectileBehaviorUtils.h"
#include "sim/core/runtime/SimObjects.h"

namespace TallowSimCoreLib::Game {

void LinearProjectileBehaviorBuilder::AddBehavior(GameContext& context, GameEntity& projectile,
                                                  const ProjectileBehaviorContext& behaviorContext) {
    const auto& action = behaviorContext.ActionType.LinearProjectile();
    // The target is handed over as a pointer, which is null if no object has this id any more.
    const DirectionType orientation = ProjectileBehaviorUtils::GetOrientation(
        behaviorContext.Source, context.SimObjects.FindSimObject(behaviorContext.TargetId),
        action.OrientTowardsTarget());

    // A null pointer means that the action defines no random offset on that axis. The other
    // pointers borrow from the action definition, which must stay alive during the call.
    ProjectileBehaviorUtils::SetupProjectilePosition(
        context, projectile, behaviorContext,
        {.Orientation = orientation,
         .OrientTowardsTarget = action.OrientTowardsTarget(),
         .SpawnOffset = BoardUtil::ConvertToBoardPosition(action.SpawnOffsetInCentigrids()),
         .RandomHorizontalOffset = action.HasHorizontalOffset() ? &action.HorizontalOffset() : nullptr,
         .RandomVerticalOffset = action.HasVerticalOffset() ? &action.VerticalOffset() : nullptr});

    ProjectileBehaviorUtils::SetupProjectileBehavior(
        context, projectile, behaviorContext,
        {.Speed = SpeedUtil::GetAngledSpeed(action.SpeedInCentigridsPerSec(), orientation,
                                            action.AngleInDegrees()),
         .PassThroughTargets = action.PassThroughTargets(),
         .PercentChanceForAdditionalPassThroughTargets =
             action.PercentChanceForAdditionalPassThroughTargets(),
         .AdditionalPassThroughTargets = action.AdditionalPassThroughTargets(),
         .MaxTravelDistanceInCentigrids = action.MaxTravelDistanceXInCentigrids()});
    CollisionUtility::AddCollisionFlags(projectile, CollisionFlags::Inclines);
}

}  // namespace TallowSimCoreLib::Game

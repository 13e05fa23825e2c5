#include "sim/core/ending/GoalChecker.h"

#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

bool GoalChecker::DidReachGoal(GameContext& context, const GameEntity& unit) {
    return unit.Get<PositionComponent>().X() < context.Parameters.GameEndGoalX;
}

}  // namespace TallowSimCoreLib::Game

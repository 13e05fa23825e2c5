#include "sim/core/economy/BoostSpawner.h"

#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/UnitDatabase.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/LifespanComponent.proto.h"
#include "simcore/components/OnBoardBoostComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

constexpr Position kCenterBoardPosition =
    BoardUtil::GetPosition({BoardUtil::MiddleRowIndex, BoardUtil::NumCols / 2});

GameEntity& CreateBaseOnBoardBoostObject(GameContext& context) {
    GameEntity& boost = context.SimObjects.CreateSimObject();
    boost.Add<LifespanComponent>().SetTicksRemaining(context.Parameters.OnBoardBoostLifespanInTicks);
    boost.Set<OnBoardBoostComponent>();
    return boost;
}

}  // namespace

void BoostSpawner::SpawnOnBoardPlantFoodBoost(GameContext& context, Position position) {
    GameEntity& boost = CreateBaseOnBoardBoostObject(context);
    boost.Set<OnBoardPlantFoodBoostComponent>();
    context.Output.Dispatch(
        OnBoardPlantFoodBoostSpawnedEventArgs{.InstanceId = boost.Id(), .Position = position});
}

void BoostSpawner::SpawnOnBoardInstantusePlantBoost(GameContext& context, UnitId unitId, Position position) {
    GameEntity& boost = CreateBaseOnBoardBoostObject(context);
    boost.Add<OnBoardInstantUsePlantBoostComponent>().SetUnitId(unitId);
    context.Output.Dispatch(OnBoardInstantUsePlantBoostSpawnedEventArgs{
        .InstanceId = boost.Id(), .UnitId = unitId, .Position = position});
}

void BoostSpawner::CheatSpawnOnBoardPlantFoodBoost(GameContext& context,
                                                   const CheatSpawnOnBoardPlantFoodBoostMessage& message) {
    SpawnOnBoardPlantFoodBoost(context, kCenterBoardPosition);
    context.Output.Dispatch(message);
}

void BoostSpawner::CheatSpawnOnBoardInstantUsePlantBoost(
    GameContext& context, const CheatSpawnOnBoardInstantUsePlantBoostMessage& message) {
    if (context.UnitDatabase.FindUnitDefinition(message.UnitId()) == nullptr) return;
    SpawnOnBoardInstantusePlantBoost(context, message.UnitId(), kCenterBoardPosition);
    context.Output.Dispatch(message);
}

}  // namespace TallowSimCoreLib::Game

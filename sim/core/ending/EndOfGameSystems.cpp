/*
 * Decides whether the battle is lost, won or goes on. Two systems look at zombies that reach the
 * goal, and either end the battle or remove the zombie; the third looks for a board without
 * zombies. The third also writes HasDisabledUnitBehaviors, which the end-of-game timeout reads to
 * count how long a decided battle has been waiting.
 */
#include "sim/core/ending/EndOfGameSystems.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/bonuses/BonusController.h"
#include "sim/core/ending/EndOfGameActionChecker.h"
#include "sim/core/ending/GameEnder.h"
#include "sim/core/ending/GoalChecker.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/values/EndOfGameDataTracker.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveDatabase.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/components/WaveGeneratorComponent.proto.h"

namespace TallowSimCoreLib::Systems {

CheckIfReachedGoalSystem::CheckIfReachedGoalSystem(GameContext& context)
    : UpdatableSimSystem(context, GoalChecker::ReachedGoalMatcher) {}

void CheckIfReachedGoalSystem::Update(GameEntity& zombie) {
    if (!GoalChecker::DidReachGoal(context, zombie)) return;
    context.Output.Dispatch(GoalReachedEventArgs{zombie.Id()});
    // Each zombie past the goal raises its own event, but EndGame acts only on the first call.
    GameEnder::EndGame(context, GameEndType::Lose);
}

RemoveZombieUponReachingHouseSystem::RemoveZombieUponReachingHouseSystem(GameContext& context)
    : UpdatableSimSystem(context, GoalChecker::ReachedGoalMatcher) {}

void RemoveZombieUponReachingHouseSystem::Update(GameEntity& zombie) {
    if (!GoalChecker::DidReachGoal(context, zombie)) return;
    BonusController::HandleZombieRemovedFromLane(context, zombie);
    // Built before the zombie is destroyed, because its id is needed afterwards.
    const UnitRemovedEventArgs removed{.InstanceId = zombie.Id(), .ReachedHouse = true};
    UnitDestroyer::DestroyUnit(context, zombie);
    context.Output.Dispatch(removed);
}

// Obstacles do not count as zombies left, so they cannot hold up a win, while projectiles that
// carry a ZombieComponent can.
CheckIfAllZombiesKilledSystem::CheckIfAllZombiesKilledSystem(GameContext& context)
    : SimSystem(context),
      _zombies(context.GetGroup(
          AllOf<ZombieComponent>().AnyOf<UnitComponent, ProjectileComponent>().NoneOf<ObstacleComponent>())),
      _obstacles(
          context.GetGroup(AllOf<UnitComponent, ZombieComponent, ObstacleComponent, PositionComponent>())) {}

void CheckIfAllZombiesKilledSystem::Update() {
    const bool isDecided =
        !context.Waves.HasWavesLeft(context.Unique<WaveStateComponent>().State()) && _zombies.IsEmpty();
    // Written on every update, so it falls back to false if a zombie appears again, which resets
    // the timeout.
    context.EndOfGameDataTracker.HasDisabledUnitBehaviors = isDecided;
    // AllActionsAreComplete can stop abilities, so it must be asked only once the battle is
    // decided.
    if (!isDecided || !EndOfGameActionChecker::AllActionsAreComplete(context)) return;

    for (GameEntity& obstacle : _obstacles)
        if (GoalChecker::DidReachGoal(context, obstacle))
            UnitDestroyer::DestroyUnitWithRemovedMessage(context, obstacle);
    context.Output.Dispatch(AllZombiesKilledEventArgs{});
    GameEnder::EndGame(context, GameEndType::Win);
}

}  // namespace TallowSimCoreLib::Systems

#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Matcher.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;
class Group;

// Which units there are. Where they stand is for the targeting to ask.
namespace UnitFinder {

GameEntity* FindUnit(GameContext& context, InstanceId id);  // null if it names nobody, or something else

GameEntity* FindPlant(GameContext& context, InstanceId id);

Group& GetPlants(GameContext& context);
Group& GetZombies(GameContext& context);
Group& GetAllUnits(GameContext& context);
bool HasRoomForUnit(GameContext& context);  // see kMostUnits

// Whatever is no plant is on the side of the zombies. A unit that has just come cannot be targeted for a
// while.
Group& GetTargetableEnemies(GameContext& context, const GameEntity& entity);
Group& GetTargetableAllies(GameContext& context, const GameEntity& entity);

Group& GetDeadZombiesThatGenerateScore(GameContext& context);
Group& GetBoardEdges(GameContext& context);
Group& GetInclines(GameContext& context);
GameEntity* FindNextInstantDefensePlant(GameContext& context);  // null if there is none

// Whom the unit can mean by a targeting. One that means no group of units (Self, BoardLocation) has no
// matcher and gives an empty group.
const Matcher* GetTargetGroupMatcher(TargetType targeting, const GameEntity& unit);
Group& GetAllUnitsInTargetingGroup(GameContext& context, TargetType targeting, const GameEntity& unit);

}  // namespace UnitFinder

}  // namespace TallowSimCoreLib::Game

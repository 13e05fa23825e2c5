#pragma once

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "sim/core/runtime/InstanceId.h"
#include "sim/core/runtime/Matcher.h"

namespace TallowSimCoreLib::Game {

class GameContext;
class GameEntity;
class Group;

// Functions that find units by id or by kind. To find units by their position, see the targeting folder.
namespace UnitFinder {

// Returns the unit with this id. Returns null if there is no object with this id, or if the object is not a
// unit.
GameEntity* FindUnit(GameContext& context, InstanceId id);

GameEntity* FindPlant(GameContext& context, InstanceId id);

Group& GetPlants(GameContext& context);
Group& GetZombies(GameContext& context);
Group& GetAllUnits(GameContext& context);
bool HasRoomForUnit(GameContext& context);  // false if there are already kMostUnits units

// Return the units that `entity` can target as enemies or as allies. For a plant, the zombies are the
// enemies. For all other entities, the plants are the enemies. Some units cannot be targeted for a while
// after they were spawned, so they are left out.
Group& GetTargetableEnemies(GameContext& context, const GameEntity& entity);
Group& GetTargetableAllies(GameContext& context, const GameEntity& entity);

Group& GetDeadZombiesThatGenerateScore(GameContext& context);
Group& GetBoardEdges(GameContext& context);
Group& GetInclines(GameContext& context);
GameEntity* FindNextInstantDefensePlant(GameContext& context);  // null if there is no such plant

// Both functions return the units that `unit` can select with this target type: the first as a matcher, the
// second as a group. Some types, such as Self and BoardLocation, do not select from a group of units. For
// these, the matcher is null and the group is empty.
const Matcher* GetTargetGroupMatcher(TargetType targeting, const GameEntity& unit);
Group& GetAllUnitsInTargetingGroup(GameContext& context, TargetType targeting, const GameEntity& unit);

}  // namespace UnitFinder

}  // namespace TallowSimCoreLib::Game

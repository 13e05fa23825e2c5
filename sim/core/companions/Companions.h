#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game {

// Companions are units that belong to another unit and move with it: an obstacle that the other unit pushes,
// or the members of its formation. A companion copies the levels and the direction of the unit that it
// belongs to, and occupies no cells. The companions of a preview are previews too.

struct SpawnPusheeArgs {
    GameEntity& Pusher;
    UnitId PusheeId;
    int32_t DistanceX;  // how far the pushee stands ahead of the pusher
    bool StaysAttachedWhenBounced;
    int32_t DelayInTicks = 0;
};

namespace PusheeSpawner {
// Spawns a unit that the pusher pushes. Does nothing if the pusher has a pushee already.
void SpawnPushee(GameContext& context, const SpawnPusheeArgs& args);
}  // namespace PusheeSpawner

struct FormationSpawnArgs {
    GameEntity& Parent;
    Game::UnitId UnitId;
    Position Offset;  // how far the members stand from the parent along each axis
    int32_t NumUnits;
    bool SpawnChildren;  // if false, the slots stay empty until an ability fills them
    bool ChildrenGenerateScore;
};

namespace FormationSpawner {

void SpawnFormation(GameContext& context, const FormationSpawnArgs& args);

// Spawns the missing members, except those that would stand outside the lanes.
void FillEmptySlots(GameContext& context, GameEntity& parent);

}  // namespace FormationSpawner

}  // namespace TallowSimCoreLib::Game

#pragma once

#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/runtime/UnitId.h"

namespace TallowSimCoreLib::Game {

// Units that come with another and go where it goes. They have its levels and facing, take no cell, and are
// previews if it is one.

struct SpawnPusheeArgs {
    GameEntity& Pusher;
    UnitId PusheeId;
    int32_t DistanceX;  // ahead of the pusher
    bool StaysAttachedWhenBounced;
    int32_t DelayInTicks = 0;
};

namespace PusheeSpawner {
void SpawnPushee(GameContext& context, const SpawnPusheeArgs& args);  // nothing for one who pushes already
}

struct FormationSpawnArgs {
    GameEntity& Parent;
    Game::UnitId UnitId;
    Position Offset;  // of the members, along each axis
    int32_t NumUnits;
    bool SpawnChildren;  // else their slots wait for an ability to fill them
    bool ChildrenGenerateScore;
};

namespace FormationSpawner {

void SpawnFormation(GameContext& context, const FormationSpawnArgs& args);

// All but those that lie outside the lanes.
void FillEmptySlots(GameContext& context, GameEntity& parent);

}  // namespace FormationSpawner

}  // namespace TallowSimCoreLib::Game

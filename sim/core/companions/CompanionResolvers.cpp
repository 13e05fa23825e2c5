#include "sim/core/companions/CompanionResolvers.h"

#include "sim/core/companions/Companions.h"
#include "sim/core/units/AttachedUnitAligner.h"
#include "sim/core/units/UnitDetacher.h"
#include "sim/core/units/UnitFinder.h"
#include "simcore/components/PayloadComponent.proto.h"

namespace TallowSimCoreLib::Game {

void SpawnPushedObstacleResolver::Resolve(GameContext& context, const PayloadAction& action, GameEntity&,
                                          GameEntity& target) {
    const auto& spawn = action.SpawnPushedObstacle();
    PusheeSpawner::SpawnPushee(context, {.Pusher = target,
                                         .PusheeId = spawn.ObstacleId(),
                                         .DistanceX = spawn.DistanceFromUnit(),
                                         .StaysAttachedWhenBounced = spawn.StaysAttachedWhenBouncing()});
}

void DetachAttachedUnitResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity& payload) {
    GameEntity* source = UnitFinder::FindUnit(context, payload.Get<PayloadComponent>().SourceId());
    GameEntity* pushee = source != nullptr ? AttachedUnitAligner::FindPushee(context, *source) : nullptr;
    if (pushee != nullptr) UnitDetacher::Detach(context, *source, *pushee);
}

void RepopulateUnitFormationResolver::Resolve(GameContext& context, const PayloadAction&, GameEntity&,
                                              GameEntity& target) {
    if (!target.Has<FormationParentComponent>()) return;
    FormationSpawner::FillEmptySlots(context, target);
    target.RemoveIfPresent<UnitAttachmentTracker>();
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/projectiles/ProjectileDestroyer.h"

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/payloads/PayloadDestroyer.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game {

void ProjectileDestroyer::Destroy(GameContext& context, GameEntity& projectile) {
    context.Output.Dispatch(SimObjectDiedEventArgs{.InstanceId = projectile.Id()});
    PayloadDestroyer::CleanupPayload(context, projectile);
    context.SimObjects.DestroySimObject(projectile);
}

}  // namespace TallowSimCoreLib::Game

/*
 * Shows zombies before the battle and takes them away again. Start creates a preview at a random
 * place for each listed id and announces it with a snapshot, and RemovePreviews later destroys
 * everything marked PreviewZombie. Previews have their own events instead of UnitSpawned.
 */
#include "sim/core/units/ZombiePreviews.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/SimObjects.h"
#include "sim/core/units/EntityFactory.h"
#include "sim/core/units/UnitDestroyer.h"
#include "sim/core/units/UnitStateFactory.h"
#include "simcore/components/UnitComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/RemovePreviewZombiesMessage.proto.h"

namespace TallowSimCoreLib {

void Game::ZombiePreviews::RemovePreviews(GameContext& context, const RemovePreviewZombiesMessage& message) {
    context.Output.Dispatch(message);
    Group& previews = context.GetGroup(AllOf<PreviewZombie>());
    for (GameEntity& zombie : previews) {
        // Copied first, because the event follows the destruction and must not read the entity any
        // more.
        const InstanceId id = zombie.Id();
        UnitDestroyer::DestroyUnit(context, zombie);
        context.Output.Dispatch(ZombiePreviewRemovedEventArgs{id});
    }
}

void Systems::ZombiePreviewSystem::Start(const GameInitMessage& init) {
    const PreviewZombies& previews = init.GameState().PreviewZombies();
    for (int32_t unitId : previews.UnitIds()) {
        // X is drawn before Z, from the shared generator. Swapping or adding draws would change
        // the positions, and later random results too, for the same seed.
        const int32_t x = context.Rng.Next(previews.XMin(), previews.XMax());
        const int32_t z = context.Rng.Next(previews.ZMin(), previews.ZMax());
        GameEntity& zombie = EntityFactory::CreatePreview(
            context, {.Id = unitId,
                      .Progression = UnitProgression::FromLevel(previews.ZombieLevel()),
                      .Position = {x, 0, z}});

        // The zombie is announced before the unit that it pushes, whose id its own state already
        // names as PusheeId.
        context.Output.Dispatch(ZombiePreviewSpawnedEventArgs{UnitStateFactory::CreateFrom(zombie)});
        // Also shows the unit that the zombie pushes, but not the other members of the zombie's formation.
        if (const auto* pusher = zombie.Find<PusherComponent>())
            context.Output.Dispatch(ZombiePreviewSpawnedEventArgs{
                UnitStateFactory::CreateFrom(*context.SimObjects.FindSimObject(pusher->PusheeId()))});
    }
}

}  // namespace TallowSimCoreLib

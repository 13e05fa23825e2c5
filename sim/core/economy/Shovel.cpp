/*
 * Runs the shovel's cooldown, which is kept in one unique component. Start fills the component
 * from the init message, Update counts it down by one tick at a time, and ResetCooldown starts it
 * again after a use. Changes to the cooldown are followed by an event with the full state, so
 * listeners need not keep track themselves.
 */
#include "sim/core/economy/Shovel.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/components/ShovelComponent.proto.h"
#include "simcore/messages/ChangeShovelCooldownStateMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib {

namespace {

// The event copies the current values, so call this after the component has been changed.
void SendMessage(GameContext& context, const ShovelComponent& shovel) {
    context.Output.Dispatch(ShovelCooldownUpdatedEventArgs{.TicksRemaining = shovel.CooldownTicksRemaining(),
                                                           .TicksTotal = shovel.TotalCooldownTicks(),
                                                           .CooldownDisabled = shovel.CooldownDisabled()});
}

bool IsCooldownDisabled(GameContext& context) {
    return context.Unique<ShovelComponent>().CooldownDisabled() ||
           GameResourcesModel::HasUnlimitedResources(context);
}

}  // namespace

bool Game::ShovelController::IsShovelOnCooldown(GameContext& context) {
    // A disabled cooldown counts as over even if ticks remain, as can happen when resources become
    // unlimited during the countdown.
    return context.Unique<ShovelComponent>().CooldownTicksRemaining() > 0 && !IsCooldownDisabled(context);
}

void Game::ShovelController::ResetCooldown(GameContext& context) {
    if (IsCooldownDisabled(context)) return;
    auto& shovel = context.Unique<ShovelComponent>();
    shovel.SetCooldownTicksRemaining(shovel.TotalCooldownTicks());
    SendMessage(context, shovel);
}

void Game::ShovelController::ChangeShovelCooldownState(GameContext& context,
                                                       const ChangeShovelCooldownStateMessage& message) {
    // The input is reported even in a battle without a shovel, where nothing else happens.
    context.Output.Dispatch(message);
    auto* shovel = context.FindUnique<ShovelComponent>();
    if (shovel == nullptr) return;
    shovel->SetCooldownDisabled(message.Disable());
    // Clearing the ticks keeps the old countdown from going on when the cooldown is enabled again.
    if (message.Disable()) shovel->SetCooldownTicksRemaining(0);
    SendMessage(context, *shovel);
}

void Systems::ShovelSystem::Start(const GameInitMessage& init) {
    const ShovelData& data = init.GameState().Shovel();
    auto& shovel = context.SetUnique<ShovelComponent>();
    *shovel.MutableConfig() = data.Config();
    shovel.SetTotalCooldownTicks(TallowSimTime::ConvertMsToTicks(data.Config().CooldownInMs()));
    // The remaining ticks come from the game state and not from the total, so a battle can start
    // in the middle of a cooldown.
    shovel.SetCooldownTicksRemaining(data.Cooldown().TicksRemaining());
    shovel.SetCooldownDisabled(data.Cooldown().CountdownDisabled());
    SendMessage(context, shovel);
}

void Systems::ShovelSystem::Update() {
    // While the cooldown is disabled the ticks stand still and no event is raised. Otherwise 2
    // goes to 1 and then to 0, and the next update returns here.
    if (!ShovelController::IsShovelOnCooldown(context)) return;
    auto& shovel = context.Unique<ShovelComponent>();
    shovel.SetCooldownTicksRemaining(shovel.CooldownTicksRemaining() - 1);
    SendMessage(context, shovel);
}

}  // namespace TallowSimCoreLib

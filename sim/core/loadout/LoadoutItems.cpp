#include "sim/core/loadout/LoadoutItems.h"

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/messages/SetInstantUsePlantBoostUsesRemainingMessage.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

const auto& PlantOf(GameContext& context, UnitId unitId) {
    return context.UnitDatabase.GetUnitDefinition(unitId).UnitProperties().Plant();
}

void SendUsesUpdated(GameContext& context, const GameEntity& item, int32_t delta) {
    const int32_t unitId = item.Get<LoadoutItemComponent>().UnitId();
    const int32_t uses = item.Get<LoadoutItemUsesComponent>().UsesRemaining();
    if (item.Has<InstantUsePlantLoadoutItem>())
        context.Output.Dispatch(InstantUsePlantChargesChangedEventArgs{unitId, uses, delta});
    else
        context.Output.Dispatch(InstantDefensePlantChargesChangedEventArgs{unitId, uses, delta});
}

}  // namespace

GameEntity& LoadoutItems::CreateLoadoutItem(GameContext& context, int32_t index, UnitId unitId) {
    const auto& plant = PlantOf(context, unitId);
    const int32_t initial = TallowSimTime::ConvertMsToTicks(plant.InitialCooldownInMs());
    GameEntity& entity = context.CreateEntity();
    auto& item = entity.Add<LoadoutItemComponent>();
    item.SetLoadoutIndex(index);
    item.SetUnitId(unitId);
    item.SetCooldownTicksRemaining(initial);
    item.SetCooldownTicksTotal(initial > 0 ? initial : TallowSimTime::ConvertMsToTicks(plant.CooldownInMs()));
    return entity;
}

GameEntity* LoadoutItems::GetLoadoutEntity(GameContext& context, const Matcher& loadout, UnitId unitId) {
    for (GameEntity& item : context.GetGroup(loadout))
        if (item.Get<LoadoutItemComponent>().UnitId() == unitId) return &item;
    return nullptr;
}

GameEntity* LoadoutItems::GetLoadoutEntityByIndex(GameContext& context, const Matcher& loadout,
                                                  int32_t index) {
    for (GameEntity& item : context.GetGroup(loadout))
        if (item.Get<LoadoutItemComponent>().LoadoutIndex() == index) return &item;
    return nullptr;
}

bool LoadoutItems::IsOnCooldown(const GameEntity& item) {
    return item.Get<LoadoutItemComponent>().CooldownTicksRemaining() > 0;
}

void LoadoutItems::ResetCooldown(GameContext& context, GameEntity& item) {
    const auto& plant = PlantOf(context, item.Get<LoadoutItemComponent>().UnitId());
    const int32_t ticks = TallowSimTime::ConvertMsToTicks(plant.CooldownInMs());
    SetCooldown(context, item, ticks, ticks);
}

void LoadoutItems::SetCooldown(GameContext& context, GameEntity& item, int32_t ticksRemaining,
                               int32_t ticksTotal) {
    auto& card = item.Get<LoadoutItemComponent>();
    card.SetCooldownTicksRemaining(ticksRemaining);
    card.SetCooldownTicksTotal(ticksTotal);
    if (item.Has<InstantUsePlantLoadoutItem>()) {
        context.Output.Dispatch(
            InstantUsePlantCooldownUpdatedEventArgs{card.UnitId(), ticksRemaining, ticksTotal});
    } else {
        context.Output.Dispatch(UnitCooldownUpdatedEventArgs{card.UnitId(), ticksRemaining, ticksTotal});
        context.Output.Dispatch(
            LoadoutCooldownUpdatedEventArgs{card.LoadoutIndex(), ticksRemaining, ticksTotal});
    }
}

void LoadoutItems::PauseCooldownCountdown(GameContext& context, UnitId unitId, bool isPaused) {
    if (GameEntity* packet = GetLoadoutEntity(context, Packets, unitId))
        packet->Get<LoadoutItemComponent>().SetCountdownDisabled(isPaused);
}

void LoadoutItems::AddUses(GameContext& context, GameEntity& item, int32_t uses) {
    item.Add<LoadoutItemUsesComponent>().SetUsesRemaining(uses);
    SendUsesUpdated(context, item, uses);
}

void LoadoutItems::SetUses(GameContext& context, GameEntity& item, int32_t uses) {
    auto& charges = item.Get<LoadoutItemUsesComponent>();
    const int32_t delta = uses - charges.UsesRemaining();
    charges.SetUsesRemaining(uses);
    if (delta != 0) SendUsesUpdated(context, item, delta);
}

bool LoadoutItems::SpendUse(GameContext& context, GameEntity& item) {
    if (GameResourcesModel::HasUnlimitedResources(context)) return true;
    const int32_t uses = item.Get<LoadoutItemUsesComponent>().UsesRemaining();
    if (uses < 1) return false;
    SetUses(context, item, uses - 1);
    return true;
}

void InstantUsePlantLoadout::SetUsesRemaining(GameContext& context,
                                              const SetInstantUsePlantBoostUsesRemainingMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* item =
            LoadoutItems::GetLoadoutEntity(context, LoadoutItems::InstantUsePlants, message.BoostUnitId()))
        LoadoutItems::SetUses(context, *item, message.NewUsesRemaining());
}

}  // namespace TallowSimCoreLib::Game

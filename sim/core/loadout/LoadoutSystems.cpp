#include "sim/core/loadout/LoadoutSystems.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/powerups/PacketStrikes.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

void AddPackets(GameContext& context, const PlantLoadoutData& loadout) {
    int32_t index = 0;
    for (const UnitInstance& plant : loadout.PlantLoadout()) {
        GameEntity& packet = LoadoutItems::CreateLoadoutItem(context, index++, plant.UnitId());
        auto& charge = packet.Add<LoadoutItemSpecialChargeComponent>();
        charge.SetFirstStrikePercentMilleChance(plant.FirstStrikePercentMilleChance());
        charge.SetTacoStrikePercentMilleChance(plant.TacoStrikePercentMilleChance());
    }
}

void Restore(GameContext& context, GameEntity& packet, const LoadoutState& saved) {
    const CooldownState& cooldown = saved.Cooldown();
    LoadoutItems::SetCooldown(context, packet, cooldown.TicksRemaining(), cooldown.TicksTotal());
    auto& item = packet.Get<LoadoutItemComponent>();
    item.SetCountdownDisabled(cooldown.CountdownDisabled());

    PacketStrikes::SetFirstStrikeCharge(context, item.UnitId(), saved.IsSuperCharged());
    PacketStrikes::SetTacoStrikeCharge(context, item.UnitId(), saved.IsTacoCharged());
}

}  // namespace

void LoadoutInitializationSystem::Start(const GameInitMessage& init) {
    const PlantLoadoutData& loadout = init.GameState().LoadoutData();
    AddPackets(context, loadout);
    Group& packets = context.GetGroup(LoadoutItems::Packets);
    for (GameEntity& packet : packets) {
        const int32_t unitId = packet.Get<LoadoutItemComponent>().UnitId();
        const auto saved = loadout.LoadoutStates().find(unitId);
        if (saved != loadout.LoadoutStates().end() &&
            &packet == LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, unitId))
            Restore(context, packet, saved->second);
    }
    for (const GameEntity& packet : packets) {
        const auto& item = packet.Get<LoadoutItemComponent>();
        context.Output.Dispatch(
            LoadoutItemInitializedEventArgs{.UnitId = item.UnitId(),
                                            .CooldownTicksTotal = item.CooldownTicksTotal(),
                                            .CooldownTicksRemaining = item.CooldownTicksRemaining()});
    }
}

void InstantUsePlantLoadoutInitializationSystem::Start(const GameInitMessage& init) {
    int32_t index = 0;
    for (const LoadoutPlantData& plant : init.GameState().InstantUseLoadoutData().Plants()) {
        GameEntity& item = LoadoutItems::CreateLoadoutItem(context, index++, plant.UnitId());
        item.Set<InstantUsePlantLoadoutItem>();
        LoadoutItems::AddUses(context, item, plant.Uses());
    }
}

void InstantDefensePlantLoadoutInitializationSystem::Start(const GameInitMessage& init) {
    const InstantUsePlantData& plant = init.GameState().InstantDefensePlant();
    if (!plant.CurrentInstantUsePlant().Enabled()) return;
    GameEntity& item = LoadoutItems::CreateLoadoutItem(context, 0, plant.CurrentInstantUsePlant().UnitId());
    item.Set<InstantDefensePlantLoadoutItem>();
    LoadoutItems::AddUses(context, item, plant.CurrentCharges());
}

void LoadoutCooldownSystem::Update(GameEntity& item) {
    const auto& card = item.Get<LoadoutItemComponent>();
    if (LoadoutItems::IsOnCooldown(item) && !card.CountdownDisabled())
        LoadoutItems::SetCooldown(context, item, card.CooldownTicksRemaining() - 1,
                                  card.CooldownTicksTotal());
}

}  // namespace TallowSimCoreLib::Systems

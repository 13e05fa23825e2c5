#include "sim/core/loadout/LoadoutCheater.h"

#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "simcore/components/LoadoutItemComponent.proto.h"
#include "simcore/messages/CheatSetFirstStrikeChanceMessage.proto.h"
#include "simcore/messages/CheatSetTacoStrikeChanceMessage.proto.h"

namespace TallowSimCoreLib::Game {

void LoadoutCheater::SetFirstStrikeChance(GameContext& context,
                                          const CheatSetFirstStrikeChanceMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* packet = LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, message.UnitId()))
        packet->Get<LoadoutItemSpecialChargeComponent>().SetFirstStrikePercentMilleChance(
            message.PercentMilleChance());
}

void LoadoutCheater::SetTacoStrikeChance(GameContext& context,
                                         const CheatSetTacoStrikeChanceMessage& message) {
    context.Output.Dispatch(message);
    if (GameEntity* packet = LoadoutItems::GetLoadoutEntity(context, LoadoutItems::Packets, message.UnitId()))
        packet->Get<LoadoutItemSpecialChargeComponent>().SetTacoStrikePercentMilleChance(
            message.PercentMilleChance());
}

}  // namespace TallowSimCoreLib::Game

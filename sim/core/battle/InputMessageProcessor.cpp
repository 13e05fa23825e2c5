/*
 * Finds the function that carries out an input by the full name of its message, and calls it. The
 * table behind this is made from the INPUT lines of Inputs.inc: Row pairs a message type with a
 * function, and Handle wraps that function so that the rows share one signature. Process takes a
 * message from lookup to handler, and an error code that the function returns goes out through the
 * context's output as an event.
 */
#include "sim/core/battle/InputMessageProcessor.h"

#include <algorithm>
#include <type_traits>

#include "sim/core/economy/BoostSpawner.h"
#include "sim/core/economy/GameResourcesModel.h"
#include "sim/core/economy/PlantReclaimer.h"
#include "sim/core/economy/ResourceCheater.h"
#include "sim/core/economy/Shovel.h"
#include "sim/core/economy/SunCollector.h"
#include "sim/core/ending/GameEnder.h"
#include "sim/core/ending/LossAversionActivator.h"
#include "sim/core/loadout/LoadoutCheater.h"
#include "sim/core/loadout/LoadoutItems.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/powerups/PlantFoodSpender.h"
#include "sim/core/powerups/UnitPromoter.h"
#include "sim/core/scoring/CascadeSystems.h"
#include "sim/core/scoring/ScoringCheater.h"
#include "sim/core/units/PlantMovement.h"
#include "sim/core/units/UnitCheater.h"
#include "sim/core/units/UnitSpawner.h"
#include "sim/core/units/ZombiePreviews.h"
#include "sim/logging/TallowSimLog.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/AddPlantFoodMessage.proto.h"
#include "simcore/messages/ChangeShovelCooldownStateMessage.proto.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.proto.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.proto.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatModifyKillStreakMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyScoreMessage.proto.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatMoveUnitMessage.proto.h"
#include "simcore/messages/CheatRemoveAllZombiesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSetEnemyImmunityMessage.proto.h"
#include "simcore/messages/CheatSetFirstStrikeChanceMessage.proto.h"
#include "simcore/messages/CheatSetTacoStrikeChanceMessage.proto.h"
#include "simcore/messages/CheatSetUnitLevel.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "simcore/messages/CheatToggleKillStreakCooldownMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/ForceFillCascadeMeterMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/MovePlantMessage.proto.h"
#include "simcore/messages/PlaceLoadoutUnitMessage.proto.h"
#include "simcore/messages/PromoteUnitMessage.proto.h"
#include "simcore/messages/ReclaimPlantMessage.proto.h"
#include "simcore/messages/RemovePreviewZombiesMessage.proto.h"
#include "simcore/messages/SetInstantUsePlantBoostUsesRemainingMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"
#include "simcore/messages/SpendPlantFoodMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPlantFoodOnSunMeterMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnLoadoutMessage.proto.h"
#include "simcore/messages/SpendPromotionUseOnSunMeterMessage.proto.h"
#include "simcore/messages/SwapPlantsMessage.proto.h"

namespace TallowSimCoreLib::Messaging {

namespace {

// The type and the function are both template arguments, so each pair gets a plain function of its
// own, whose address fits InputInfo::Handle without any captured state.
template <class Input, auto Function>
void Handle(GameContext& context, const google::protobuf::Message& message) {
    // The cast is unchecked. It holds because Process picks the row by the message's own full
    // name. A handler that is called with the message of another row would read the wrong type.
    const auto& input = static_cast<const Input&>(message);
    // A function that returns void cannot refuse its input. The choice must be made at compile
    // time, since a void result cannot initialize refusal.
    if constexpr (std::is_void_v<decltype(Function(context, input))>) {
        Function(context, input);
    } else {
        const TallowSimErrorCode refusal = Function(context, input);
        if (refusal != TallowSimErrorCode::None) context.Output.Dispatch(SimErrorEventArgs{refusal});
    }
}

template <class Input, auto Function>
InputInfo Row() {
    // For nullptr the other branch must be discarded, because Handle would then call a null
    // pointer constant, which does not compile. The prototype needs no owner, since default
    // instances last as long as the program.
    if constexpr (std::is_null_pointer_v<decltype(Function)>)
        return {&Input::default_instance(), nullptr};
    else
        return {&Input::default_instance(), Handle<Input, Function>};
}

}  // namespace

const InputInfo* InputMessageProcessor::Find(std::string_view messageName) {
    // Built once, on the first call, so the returned pointers stay valid for the rest of the
    // program. A line INPUT(CollectSun, F) becomes Row<CollectSunMessage, F>().
    static const InputInfo kInputs[] = {
#define INPUT(name, function) Row<name##Message, function>(),
#include "sim/core/messaging/Inputs.inc"
#undef INPUT
    };
    // The full name includes the protobuf package, if there is one. If two rows had the same name,
    // the first would win.
    const auto found = std::find_if(std::begin(kInputs), std::end(kInputs), [&](const InputInfo& input) {
        return input.Prototype->GetDescriptor()->full_name() == messageName;
    });
    return found != std::end(kInputs) ? found : nullptr;
}

void InputMessageProcessor::Process(GameContext& context, const google::protobuf::Message& message) {
    const InputInfo* input = Find(message.GetDescriptor()->full_name());
    // An unknown message and a row with a null handler end in the same warning, without a
    // SimError. A row of the second kind can still be found, so its recorded entries can be turned
    // back into messages.
    if (input != nullptr && input->Handle != nullptr)
        input->Handle(context, message);
    else
        TallowSimLog::Warn(SimLogCategory::Messaging, "Nobody carries out " + message.GetTypeName());
}

}  // namespace TallowSimCoreLib::Messaging

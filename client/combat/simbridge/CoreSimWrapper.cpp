#include "client/combat/simbridge/CoreSimWrapper.h"

#include <algorithm>

#include "client/foundation/time/DateTime.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/database/SharedRecords.h"
#include "simcore/messages/ActivateOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/ActivateOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/AddPlantFoodMessage.proto.h"
#include "simcore/messages/ChangeShovelCooldownStateMessage.proto.h"
#include "simcore/messages/CheatEnableUnlimitedResourcesMessage.proto.h"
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

namespace Tallow {

template <class Input, class... Values>
void CoreSimWrapper::Send(const Values&... values) {
    _context->Send(Sim::MessageFactory::Create<Input>(values...));
}

void CoreSimWrapper::StartSim(const GameInitState& initState,
                              std::shared_ptr<const GameSimDefinition> gameDef) {
    auto message = Sim::SharedRecords::Make<GameInitMessage>(gameDef);
    Sim::SharedRecords::SetMessage(*message, "GameDefinition", *gameDef);
    *message->MutableGameState() = initState;
    _context->SendMessage(std::move(message));
}

void CoreSimWrapper::Update(float deltaTimeInSeconds, float speedMultiplier) {
    constexpr float kUnitsPerSecond = TimeSpan::TicksPerSecond;
    const float span = std::min(deltaTimeInSeconds, MaxUpdateDelta) * speedMultiplier * kUnitsPerSecond;
    _context->RunUpdate(static_cast<int64_t>(span));
}

GameInitState CoreSimWrapper::CreateSaveState() const { return *_context->CreateTacoTimeSaveState(); }

Sim::TallowSimErrorCode CoreSimWrapper::ValidatePlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) const {
    return _context->ValidatePlaceLoadoutUnit(loadoutIndex, cell);
}

Sim::TallowSimErrorCode CoreSimWrapper::ValidatePlantPlacement(UnitId unitId, GridCell cell) const {
    return _context->ValidatePlantPlacement(unitId, cell);
}

Sim::TallowSimErrorCode CoreSimWrapper::ValidateInstantUsePlantPlacement(UnitId unitId, GridCell cell) const {
    return _context->ValidateInstantUsePlantPlacement(unitId, cell);
}

void CoreSimWrapper::PlaceLoadoutUnit(int32_t loadoutIndex, GridCell cell) {
    Send<PlaceLoadoutUnitMessage>(loadoutIndex, cell);
}

void CoreSimWrapper::PlacePlant(UnitId unitId, GridCell cell) { Send<SpawnUnitMessage>(unitId, cell); }

void CoreSimWrapper::PlaceInstantUsePlant(UnitId unitId, GridCell cell) {
    Send<SpawnInstantUsePlantMessage>(unitId, cell);
}

void CoreSimWrapper::PromotePlant(InstanceId plant) { Send<PromoteUnitMessage>(plant); }

void CoreSimWrapper::ReclaimPlant(InstanceId plant) { Send<ReclaimPlantMessage>(plant); }

void CoreSimWrapper::MovePlant(InstanceId plant, GridCell cell) { Send<MovePlantMessage>(plant, cell); }

void CoreSimWrapper::SwapPlants(InstanceId a, InstanceId b) { Send<SwapPlantsMessage>(a, b); }

void CoreSimWrapper::CollectSun(InstanceId sun) { Send<CollectSunMessage>(sun); }

void CoreSimWrapper::UsePlantFood(InstanceId plant) { Send<SpendPlantFoodMessage>(plant); }

void CoreSimWrapper::UsePlantFoodOnSunMeter() { Send<SpendPlantFoodOnSunMeterMessage>(); }

void CoreSimWrapper::UsePlantFoodOnSeedPacket(UnitId unitId) { Send<SpendPlantFoodOnLoadoutMessage>(unitId); }

void CoreSimWrapper::UsePromotionUseOnSunMeter() { Send<SpendPromotionUseOnSunMeterMessage>(); }

void CoreSimWrapper::UsePromotionUseOnSeedPacket(UnitId unitId) {
    Send<SpendPromotionUseOnLoadoutMessage>(unitId);
}

void CoreSimWrapper::ActivateOnBoardInstantUsePlantBoost(InstanceId boost, GridCell cell) {
    Send<ActivateOnBoardInstantUsePlantBoostMessage>(boost, cell);
}

void CoreSimWrapper::ActivateOnBoardPlantFoodBoost(InstanceId boost, InstanceId plant) {
    Send<ActivateOnBoardPlantFoodBoostMessage>(boost, plant);
}

void CoreSimWrapper::SendLossAversionResponse(bool activate) { Send<LossAversionResponseMessage>(activate); }

void CoreSimWrapper::SetBoostUsesRemaining(UnitId boost, int32_t uses) {
    Send<SetInstantUsePlantBoostUsesRemainingMessage>(boost, uses);
}

void CoreSimWrapper::ChangeShovelCooldownState(bool disable) {
    Send<ChangeShovelCooldownStateMessage>(disable);
}

void CoreSimWrapper::AddPlantFood(int32_t amount) { Send<AddPlantFoodMessage>(amount); }

void CoreSimWrapper::RemovePreviewZombies() { Send<RemovePreviewZombiesMessage>(); }

void CoreSimWrapper::FillCascadeMeter() { Send<ForceFillCascadeMeterMessage>(); }

void CoreSimWrapper::AddUnlimitedResources() { Send<CheatEnableUnlimitedResourcesMessage>(); }

}  // namespace Tallow

#include "client/debug/cheats/combat/CheatCoreSimWrapper.h"

#include "client/combat/simbridge/CoreSimWrapper.h"
#include "combat/schemas/shared/ResourceBank.proto.h"
#include "sim/core/messaging/MessageFactory.h"
#include "simcore/messages/CheatDisableUnitMovementMessage.proto.h"
#include "simcore/messages/CheatForceUnitPrioritizeAbility.proto.h"
#include "simcore/messages/CheatLoseGameMessage.proto.h"
#include "simcore/messages/CheatModifyResourcesMessage.proto.h"
#include "simcore/messages/CheatModifyScoreMessage.proto.h"
#include "simcore/messages/CheatModifyUnitStatMessage.proto.h"
#include "simcore/messages/CheatRemoveAllZombiesMessage.proto.h"
#include "simcore/messages/CheatRemoveUnitMessage.proto.h"
#include "simcore/messages/CheatSetEnemyImmunityMessage.proto.h"
#include "simcore/messages/CheatSetFirstStrikeChanceMessage.proto.h"
#include "simcore/messages/CheatSetTacoStrikeChanceMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardInstantUsePlantBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnOnBoardPlantFoodBoostMessage.proto.h"
#include "simcore/messages/CheatSpawnUnitMessage.proto.h"
#include "simcore/messages/CheatWinGameMessage.proto.h"

namespace Tallow {

template <class Input, class... Values>
void CheatCoreSimWrapper::Send(const Values&... values) {
    _coreSim.ContextOnlyForCheatingAndAutomation().Send(Sim::MessageFactory::Create<Input>(values...));
}

void CheatCoreSimWrapper::SetFirstStrikeChance(UnitId unitId, int32_t percentMilleChance) {
    Send<CheatSetFirstStrikeChanceMessage>(unitId, percentMilleChance);
}

void CheatCoreSimWrapper::SetTacoStrikeChance(UnitId unitId, int32_t percentMilleChance) {
    Send<CheatSetTacoStrikeChanceMessage>(unitId, percentMilleChance);
}

void CheatCoreSimWrapper::RemoveAllZombies() { Send<CheatRemoveAllZombiesMessage>(); }

void CheatCoreSimWrapper::WinGame() { Send<CheatWinGameMessage>(); }

void CheatCoreSimWrapper::LoseGame() { Send<CheatLoseGameMessage>(); }

void CheatCoreSimWrapper::ModifyResources(ResourceType type, int32_t delta) {
    Send<CheatModifyResourcesMessage>(type, delta);
}

void CheatCoreSimWrapper::ModifyScore(int32_t delta) { Send<CheatModifyScoreMessage>(delta); }

void CheatCoreSimWrapper::SpawnUnit(UnitId unitId, GridCell cell, int32_t level) {
    Send<CheatSpawnUnitMessage>(unitId, level, cell);
}

void CheatCoreSimWrapper::ForceUnitPrioritizeAbility(InstanceId unit, int32_t abilityId) {
    Send<CheatForceUnitPrioritizeAbilityMessage>(unit, abilityId);
}

void CheatCoreSimWrapper::DisableUnitMovement(InstanceId unit) {
    Send<CheatDisableUnitMovementMessage>(unit);
}

void CheatCoreSimWrapper::SetEnemyImmunity(InstanceId unit, bool enabled) {
    Send<CheatSetEnemyImmunityMessage>(unit, enabled);
}

void CheatCoreSimWrapper::RemoveUnit(InstanceId unit) { Send<CheatRemoveUnitMessage>(unit); }

void CheatCoreSimWrapper::ModifyUnitStat(InstanceId unit, StatType statType, int32_t value) {
    Send<CheatModifyUnitStatMessage>(unit, statType, value);
}

void CheatCoreSimWrapper::SpawnOnBoardInstantUsePlantBoost(UnitId unitId) {
    Send<CheatSpawnOnBoardInstantUsePlantBoostMessage>(unitId);
}

void CheatCoreSimWrapper::SpawnOnBoardPlantFoodBoost() { Send<CheatSpawnOnBoardPlantFoodBoostMessage>(); }

std::unique_ptr<Sim::MessageAggregator> CheatCoreSimWrapper::CreateMessageAggregator() {
    auto aggregator = std::make_unique<Sim::MessageAggregator>();
    aggregator->StartListening(_coreSim.ContextOnlyForCheatingAndAutomation());
    return aggregator;
}

}  // namespace Tallow

#include "client/combat/simbridge/GameSimulationSummary.h"

#include <fmt/format.h>

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"

namespace Tallow {

bool IsPreBattleBoost(const UnitDefinition& unit) {
    constexpr int32_t kPreBattleBoostTag = 1616053598;
    return std::ranges::count(unit.Tags(), kPreBattleBoostTag) > 0;
}

std::string BoardUnit::Place::ToString() const {
    return fmt::format("Location - position:{0} positionGridCel:{1}", Position.ToString(),
                       PositionGridCell.ToString());
}

std::string BoardUnit::ToString() const {
    return fmt::format("BoardUnit - unitId:{0} instanceId:{1} location:{2}", UnitId, InstanceId,
                       Location.ToString());
}

std::string BoardUnitEvent::ToString() const {
    constexpr const char* names[] = {"Unknown",   "PlantSpawned",   "ZombieSpawned",
                                     "PlantDied", "PlantShovelled", "ZombieDied"};
    return fmt::format("BoardUnitEvent - occuredAt:{0} eventType:'{1}' boardUnit:{2}",
                       MillisecondsIntoSimulation, names[static_cast<int>(EventType)], BoardUnit.ToString());
}

void GameSimulationSummary::Reset(int32_t pointOfLossAversionUnitId) {
    _trackedInstances.clear();
    _boardUnitEvents.clear();
    _inGameBoostsUsedCounts.clear();
    PointOfLossAvoidanceShownAtInMs = CurrentSimulationTimeInMs = ZombieInHouse = 0;
    PointOfLossAvoidanceUsed = false;
    PointOfLossAversionUnitId = pointOfLossAversionUnitId;
    CurrentSunAvailable = TotalSunCollected = TotalSunSpent = 0;
    PreBattleBoostsUsed = InCombatBoostsUsed = 0;
    GameOverType = Tallow::GameOverType::CheatLost;
}

void GameSimulationSummary::HandleUnitSpawned(const UnitDefinition& unit, int32_t instanceId,
                                              Sim::Position position) {
    if (unit.Faction() == PLANTS || unit.Faction() == ZOMBIES) {
        const InstanceTrackingData instance{
            {unit.Id(), instanceId, {position, Sim::BoardUtil::GetCellAt(position)}},
            unit.Faction() == PLANTS};
        _trackedInstances[instanceId] = instance;
        AddEvent(instance.isPlant ? BoardUnitEventType::PlantSpawned : BoardUnitEventType::ZombieSpawned,
                 instance);
    }
    if (IsPreBattleBoost(unit)) ++PreBattleBoostsUsed;
}

void GameSimulationSummary::HandleSimObjectMoved(int32_t instanceId, Sim::Position position) {
    if (InstanceTrackingData* instance = Find(instanceId))
        instance->unit.Location = {position, Sim::BoardUtil::GetCellAt(position)};
}

void GameSimulationSummary::HandleSimObjectDied(int32_t instanceId) {
    if (InstanceTrackingData* instance = Find(instanceId)) {
        instance->isDead = true;
        AddEvent(instance->isPlant ? BoardUnitEventType::PlantDied : BoardUnitEventType::ZombieDied,
                 *instance);
    }
}

void GameSimulationSummary::HandleGoalReached(int32_t instanceId) {
    GameOverType = Tallow::GameOverType::ZombieReachedHouse;
    if (const InstanceTrackingData* zombie = Find(instanceId)) ZombieInHouse = zombie->unit.UnitId;
}

void GameSimulationSummary::HandlePlantReclaimed(int32_t instanceId) {
    if (InstanceTrackingData* instance = Find(instanceId)) {
        instance->isReclaimed = true;
        AddEvent(BoardUnitEventType::PlantShovelled, *instance);
    }
}

void GameSimulationSummary::HandleSpawnInstantUsePlant(int32_t unitId) {
    ++_inGameBoostsUsedCounts[unitId];
    ++InCombatBoostsUsed;
}

void GameSimulationSummary::HandleSunValueChanged(int32_t value) {
    TotalSunCollected += std::max(0, value - CurrentSunAvailable);
    CurrentSunAvailable = value;
}

GameSimulationSummary::InstanceTrackingData* GameSimulationSummary::Find(int32_t instanceId) {
    const auto found = _trackedInstances.find(instanceId);
    return found == _trackedInstances.end() ? nullptr : &found->second;
}

void GameSimulationSummary::AddEvent(BoardUnitEventType type, const InstanceTrackingData& instance) {
    _boardUnitEvents.push_back({type, instance.unit, CurrentSimulationTimeInMs});
}

std::vector<BoardUnit> GameSimulationSummary::OnBoard(bool plants) const {
    std::vector<BoardUnit> units;
    for (const auto& [id, instance] : _trackedInstances)
        if (instance.isPlant == plants && !instance.isDead && !(plants && instance.isReclaimed))
            units.push_back(instance.unit);
    return units;
}

}  // namespace Tallow

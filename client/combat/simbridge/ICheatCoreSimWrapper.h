#pragma once

#include <memory>

#include "client/combat/definition/SimTypes.h"
#include "sim/recorders/MessageAggregator.h"

enum ResourceType : int;
enum StatType : int;

namespace Tallow {

// Sends cheats to a battle's simulation. This base class does nothing, for programs without cheats.
// percentMilleChance: a chance in thousandths of a percent.
class ICheatCoreSimWrapper {
  public:
    virtual ~ICheatCoreSimWrapper() = default;

    virtual void SetFirstStrikeChance(UnitId, [[maybe_unused]] int32_t percentMilleChance) {}
    virtual void SetTacoStrikeChance(UnitId, [[maybe_unused]] int32_t percentMilleChance) {}
    virtual void RemoveAllZombies() {}
    virtual void WinGame() {}
    virtual void LoseGame() {}
    virtual void ModifyResources(ResourceType, [[maybe_unused]] int32_t delta) {}
    virtual void ModifyScore([[maybe_unused]] int32_t delta) {}
    virtual void SpawnUnit(UnitId, GridCell, [[maybe_unused]] int32_t level) {}
    virtual void ForceUnitPrioritizeAbility(InstanceId, [[maybe_unused]] int32_t abilityId) {}
    virtual void DisableUnitMovement(InstanceId) {}
    virtual void SetEnemyImmunity(InstanceId, [[maybe_unused]] bool enabled) {}
    virtual void RemoveUnit(InstanceId) {}
    virtual void ModifyUnitStat(InstanceId, StatType, [[maybe_unused]] int32_t value) {}
    virtual void SpawnOnBoardInstantUsePlantBoost(UnitId) {}
    virtual void SpawnOnBoardPlantFoodBoost() {}
    virtual std::unique_ptr<Sim::MessageAggregator> CreateMessageAggregator() {
        return std::make_unique<Sim::MessageAggregator>();
    }
};

class NullCheatCoreSimWrapper final : public ICheatCoreSimWrapper {};

}  // namespace Tallow

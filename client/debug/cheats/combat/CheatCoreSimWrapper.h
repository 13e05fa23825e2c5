#pragma once

#include "client/combat/simbridge/ICheatCoreSimWrapper.h"

namespace Tallow {

class CoreSimWrapper;

// Sends each cheat as one input to the battle's current simulation, without any checks.
class CheatCoreSimWrapper final : public ICheatCoreSimWrapper {
  public:
    explicit CheatCoreSimWrapper(CoreSimWrapper& coreSim) : _coreSim(coreSim) {}

    void SetFirstStrikeChance(UnitId unitId, int32_t percentMilleChance) override;
    void SetTacoStrikeChance(UnitId unitId, int32_t percentMilleChance) override;
    void RemoveAllZombies() override;
    void WinGame() override;
    void LoseGame() override;
    void ModifyResources(ResourceType type, int32_t delta) override;
    void ModifyScore(int32_t delta) override;
    void SpawnUnit(UnitId unitId, GridCell cell, int32_t level) override;
    void ForceUnitPrioritizeAbility(InstanceId unit, int32_t abilityId) override;
    void DisableUnitMovement(InstanceId unit) override;
    void SetEnemyImmunity(InstanceId unit, bool enabled) override;
    void RemoveUnit(InstanceId unit) override;
    void ModifyUnitStat(InstanceId unit, StatType statType, int32_t value) override;
    void SpawnOnBoardInstantUsePlantBoost(UnitId unitId) override;
    void SpawnOnBoardPlantFoodBoost() override;
    std::unique_ptr<Sim::MessageAggregator> CreateMessageAggregator() override;

  private:
    template <class Input, class... Values>
    void Send(const Values&... values);

    CoreSimWrapper& _coreSim;
};

}  // namespace Tallow

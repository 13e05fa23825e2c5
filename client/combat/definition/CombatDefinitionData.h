#pragma once

#include <memory>
#include <vector>

#include "client/combat/definition/SimTypes.h"
#include "client/combat/definition/StartCombatConfig.h"
#include "client/combat/definition/WaveStaticDataProvider.h"
#include "client/foundation/containers/LinkedHashSet.h"
#include "sim/core/abilities/AbilityDatabase.h"
#include "sim/core/loadout/LoadoutDatabases.h"
#include "sim/core/targeting/TargetPatternDatabase.h"
#include "sim/core/units/UnitDatabase.h"

namespace Tallow {

// All that is fixed about one stage of a battle. Its records are those of the shared combat data, which it
// keeps alive. A battle has one object of it, which is filled anew for the next stage.
struct CombatDefinitionData {
    void Initialize(std::shared_ptr<const GameSimDefinition> gameDefinition,
                    std::shared_ptr<StartCombatConfig> startCombatConfig,
                    GroveNovaBattleGen::BattleGeneratorReport battleGeneratorReport);

    const UnitDefinition& GetUnit(int32_t unitId) const { return UnitDatabase.GetUnitDefinition(unitId); }
    std::vector<const AbilityDefinition*> GetUnitAbilities(int32_t unitId) const;  // each once
    void AddSpawnedZombie(int32_t zombieId) { SpawnableZombieIds.Add(zombieId); }
    int32_t EntryInterstitialDelayMs()
        const;  // above 0 the battle begins by itself, and the countdown comes then
    GameInitState& InitState() const { return BattleProperties->GameInitState; }

    std::shared_ptr<StartCombatConfig> BattleProperties;
    std::shared_ptr<const GameSimDefinition> GameDefinition;
    GroveNovaBattleGen::BattleGeneratorReport BattleGeneratorReport;
    Sim::UnitDatabase UnitDatabase;
    Sim::TargetPatternDatabase TargetPatternDatabase;
    Sim::AbilityDatabase AbilityDatabase;
    Sim::PlayerLoadoutDatabase PlayerLoadoutDatabase;
    Larkhill::LinkedHashSet<int32_t> SpawnableZombieIds;  // in the order in which they first appear
    WaveStaticDataProvider WaveData;
};

namespace CombatDefinitionLoader {
// Gives the configuration a new seed, and generates the waves of its stage.
CombatDefinitionData LoadCombatDefinition(std::shared_ptr<const Sim::CombatData> combatData,
                                          std::shared_ptr<StartCombatConfig> initConfig);
}  // namespace CombatDefinitionLoader

}  // namespace Tallow

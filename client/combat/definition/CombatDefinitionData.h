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

// The fixed data of one stage of a battle. The records belong to the shared combat data, which this object
// keeps alive. A battle has only one such object, and refills it for the next stage.
struct CombatDefinitionData {
    void Initialize(std::shared_ptr<const GameSimDefinition> gameDefinition,
                    std::shared_ptr<StartCombatConfig> startCombatConfig,
                    GroveNovaBattleGen::BattleGeneratorReport battleGeneratorReport);

    const UnitDefinition& GetUnit(int32_t unitId) const { return UnitDatabase.GetUnitDefinition(unitId); }
    std::vector<const AbilityDefinition*> GetUnitAbilities(int32_t unitId) const;  // without duplicates
    void AddSpawnedZombie(int32_t zombieId) { SpawnableZombieIds.Add(zombieId); }
    // If this is above 0, the battle starts without its countdown, runs for this time, and then pauses for
    // the countdown.
    int32_t EntryInterstitialDelayMs() const;
    GameInitState& InitState() const { return BattleProperties->GameInitState; }

    std::shared_ptr<StartCombatConfig> BattleProperties;
    std::shared_ptr<const GameSimDefinition> GameDefinition;
    GroveNovaBattleGen::BattleGeneratorReport BattleGeneratorReport;
    Sim::UnitDatabase UnitDatabase;
    Sim::TargetPatternDatabase TargetPatternDatabase;
    Sim::AbilityDatabase AbilityDatabase;
    Sim::PlayerLoadoutDatabase PlayerLoadoutDatabase;
    // The zombies of the waves, in the order in which they first occur there. Zombies that spawn in other
    // ways are added at the end.
    Larkhill::LinkedHashSet<int32_t> SpawnableZombieIds;
    WaveStaticDataProvider WaveData;
};

namespace CombatDefinitionLoader {
// Gives the configuration a new seed, and generates the waves of its stage.
CombatDefinitionData LoadCombatDefinition(std::shared_ptr<const Sim::CombatData> combatData,
                                          std::shared_ptr<StartCombatConfig> initConfig);
}  // namespace CombatDefinitionLoader

}  // namespace Tallow

#pragma once

#include "sim/database/IdTable.h"

class AbilityDefinition;
class CombatDatabase;
class DynamicWaveSpawnTagDefinition;
class DynamicWaveSpawnTemplateGroupDefinition;
class GlobalCombatParametersDefinition;
class SpawnTemplateDefinition;
class TargetPatternDefinition;

namespace TallowSimCoreLib::Game {

// Finds the records of a database by their ids. The database must outlive this object.
struct DatabaseTables {
    explicit DatabaseTables(const CombatDatabase& database);

    const GlobalCombatParametersDefinition& GlobalParameters;
    IdTable<UnitDefinition> Units;
    IdTable<AbilityDefinition> Abilities;
    IdTable<TargetPatternDefinition> TargetPatterns;
    IdTable<DamageTypeDefinition> DamageTypes;
    IdTable<ThreatVectorDefinition> ThreatVectors;
    IdTable<BattleElementaryDefinition> Battles;
    IdTable<SpawnTemplateDefinition> SpawnTemplates;
    IdTable<DynamicWaveSpawnTagDefinition> DynamicWaveSpawnTags;
    IdTable<DynamicWaveSpawnTemplateGroupDefinition> DynamicWaveSpawnTemplateGroups;
};

}  // namespace TallowSimCoreLib::Game

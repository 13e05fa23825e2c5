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

// The look-ups of a whole database, which must outlive them.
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

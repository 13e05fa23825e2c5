#pragma once

#include "combat/schemas/shared/CombatDatabase.pb.h"
#include "sim/database/IdTable.h"

namespace TallowSimCoreLib::Game {

// The look-ups of a whole database, which must outlive them.
struct DatabaseTables {
    explicit DatabaseTables(const CombatDatabase& database)
        : GlobalParameters(database.GlobalParameters()),
          Units(database.Units()),
          Abilities(database.Abilities()),
          TargetPatterns(database.TargetPatterns()),
          DamageTypes(database.DamageTypes().DamageTypes()),
          ThreatVectors(database.ThreatVectors().ThreatVectors()),
          Battles(database.WaveDatabase().Battles()),
          SpawnTemplates(database.WaveDatabase().SpawnTemplates()),
          DynamicWaveSpawnTags(database.WaveDatabase().DynamicWaveSpawnTags()),
          DynamicWaveSpawnTemplateGroups(database.WaveDatabase().DynamicWaveSpawnTemplateGroups()) {}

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

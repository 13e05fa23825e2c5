#include "sim/database/DatabaseTables.h"

#include "combat/schemas/shared/AbilityDefinition.proto.h"
#include "combat/schemas/shared/CombatDatabase.proto.h"
#include "combat/schemas/shared/DamageTypeDefinition.proto.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "combat/schemas/shared/TargetPatternDefinition.proto.h"
#include "combat/schemas/shared/ThreatVectorDefinition.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {

DatabaseTables::DatabaseTables(const CombatDatabase& database)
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

}  // namespace TallowSimCoreLib::Game

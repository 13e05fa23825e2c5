#include "sim/database/CompositeGameplayDatabaseBridge.h"

#include "sim/database/SharedRecords.h"

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite) {
    using namespace SharedRecords;
    ShareList(database.Units(), composite.MutableUnitDefinitions()->MutableUnits());
    ShareList(database.Abilities(), composite.MutableAbilityDefinitions()->MutableAbilities());
    ShareList(database.TargetPatterns(),
              composite.MutableTargetPatternDefinitions()->MutableTargetPatterns());
    ShareList(database.StatTagging(), composite.MutableStatTaggingDefinitions()->MutableStatTagging());
    for (const char* field :
         {"WaveDatabase", "Resources", "GlobalParameters", "ScoringDefinition", "BossConfig", "DamageTypes",
          "ThreatVectors", "CascadeDatabase", "DynamicDifficultyConfig", "TrackDatabase"})
        ShareMessage(database, composite, field);
}

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge

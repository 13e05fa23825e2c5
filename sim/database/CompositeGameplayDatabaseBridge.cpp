#include "sim/database/CompositeGameplayDatabaseBridge.h"

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/DynamicDifficulty.proto.h"
#include "combat/schemas/shared/GameplayDatabase.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/Track.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/SharedRecords.h"

namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge {

namespace {

using SharedRecords::ShareList;
using SharedRecords::ShareMessage;

constexpr const char* kGameplayMessages[] = {
    "WaveDatabase", "Resources",       "GlobalParameters",       "BossConfig",
    "DamageTypes",  "CascadeDatabase", "DynamicDifficultyConfig"};

void ShareGameplay(const CombatDatabase& database, CompositeGameplayDatabase& composite) {
    ShareList(database.Units(), composite.MutableUnitDefinitions()->MutableUnits());
    ShareList(database.Abilities(), composite.MutableAbilityDefinitions()->MutableAbilities());
    ShareList(database.TargetPatterns(),
              composite.MutableTargetPatternDefinitions()->MutableTargetPatterns());
    ShareList(database.StatTagging(), composite.MutableStatTaggingDefinitions()->MutableStatTagging());
    for (const char* field : kGameplayMessages)
        ShareMessage(database, composite, field);
}

}  // namespace

void FromCombatDatabase(const CombatDatabase& database, CompositeGameplayDatabase& composite) {
    ShareGameplay(database, composite);
    for (const char* field : {"ScoringDefinition", "ThreatVectors", "TrackDatabase"})
        ShareMessage(database, composite, field);
}

void FromGameplayDatabase(const GameplayDatabase& gameplay, CompositeGameplayDatabase& composite) {
    ShareGameplay(gameplay.CombatDatabase(), composite);
}

void ToGameplayDatabase(const CompositeGameplayDatabase& composite, GameplayDatabase& gameplay) {
    CombatDatabase& database = *gameplay.MutableCombatDatabase();
    ShareList(composite.UnitDefinitions().Units(), database.MutableUnits());
    ShareList(composite.AbilityDefinitions().Abilities(), database.MutableAbilities());
    ShareList(composite.TargetPatternDefinitions().TargetPatterns(), database.MutableTargetPatterns());
    ShareList(composite.StatTaggingDefinitions().StatTagging(), database.MutableStatTagging());
    for (const char* field : kGameplayMessages)
        ShareMessage(composite, database, field);
}

}  // namespace TallowSimCoreLib::Game::CompositeGameplayDatabaseBridge

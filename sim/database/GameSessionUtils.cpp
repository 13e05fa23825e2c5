#include "sim/database/GameSessionUtils.h"

#include <stdexcept>

#include "combat/schemas/shared/CascadeConfig.proto.h"
#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "combat/schemas/shared/ResourceDefinition.proto.h"
#include "combat/schemas/shared/ScoringDefinition.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/database/SharedRecords.h"

namespace TallowSimCoreLib::Game::GameSessionUtils {

void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const GameModeConfig& gameMode,
                             int32_t stageIndex, GameSimDefinition& definition) {
    CreateGameSimDefinition(database, GetResourceDefinitionForStageIndex(database.Resources(), stageIndex),
                            gameMode, definition);
}

void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const ResourceDefinition& resources,
                             const GameModeConfig& gameMode, GameSimDefinition& definition) {
    using namespace SharedRecords;
    SetMessage(definition, "Resources", resources);
    ShareList(database.UnitDefinitions().Units(), definition.MutableUnits());
    ShareList(database.AbilityDefinitions().Abilities(), definition.MutableAbilities());
    ShareList(database.TargetPatternDefinitions().TargetPatterns(), definition.MutableTargetPatterns());
    ShareList(database.StatTaggingDefinitions().StatTagging(), definition.MutableStatTagging());
    ShareList(database.WaveDatabase().LaneSelectionTags(), definition.MutableLaneSelectionTags());
    ShareList(database.CascadeDatabase().UnitConfigs(), definition.MutableCascadeUnits());
    for (const char* field : {"GlobalParameters", "ScoringDefinition", "BossConfig", "DamageTypes"})
        ShareMessage(database, definition, field);
    *definition.MutableGameModeConfig() = gameMode;
}

const ResourceDefinition& GetResourceDefinitionForStageIndex(const ResourceDatabase& database,
                                                             int32_t stageIndex) {
    const auto& stages = database.Resources();
    if (stageIndex < 0 || stages.empty())
        throw std::out_of_range("No resources for stage " + std::to_string(stageIndex) + " among " +
                                std::to_string(stages.size()));
    return stages[std::min(stageIndex, stages.size() - 1)];
}

}  // namespace TallowSimCoreLib::Game::GameSessionUtils

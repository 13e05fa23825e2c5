#pragma once

#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"

namespace TallowSimCoreLib::Game::GameSessionUtils {

// Fills the definition of a battle's stage, which has to live in an arena, with the records of the database
// itself. The generated waves are left to the caller.
void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const GameModeConfig& gameMode,
                             int32_t stageIndex, GameSimDefinition& definition);
// With other resources than those of a stage. They are pointed to as well.
void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const ResourceDefinition& resources,
                             const GameModeConfig& gameMode, GameSimDefinition& definition);

// Stages beyond the last entry have the settings of the last.
const ResourceDefinition& GetResourceDefinitionForStageIndex(const ResourceDatabase& database,
                                                             int32_t stageIndex);

}  // namespace TallowSimCoreLib::Game::GameSessionUtils

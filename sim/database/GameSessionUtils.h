#pragma once

#include "combat/schemas/shared/CompositeGameplayDatabase.proto.h"
#include "combat/schemas/shared/GameSimDefinition.proto.h"

namespace TallowSimCoreLib::Game::GameSessionUtils {

// Fills the definition of one stage of a battle. The definition points to the records of the database instead
// of copying them, so the definition must be allocated in an arena. The caller adds the generated waves.
void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const GameModeConfig& gameMode,
                             int32_t stageIndex, GameSimDefinition& definition);
// Fills the definition with `resources` instead of the resources of a stage. The definition points to
// `resources`, which must outlive the definition.
void CreateGameSimDefinition(const CompositeGameplayDatabase& database, const ResourceDefinition& resources,
                             const GameModeConfig& gameMode, GameSimDefinition& definition);

// Returns the resources of the stage. All stages beyond the end of the list use its last entry.
const ResourceDefinition& GetResourceDefinitionForStageIndex(const ResourceDatabase& database,
                                                             int32_t stageIndex);

}  // namespace TallowSimCoreLib::Game::GameSessionUtils

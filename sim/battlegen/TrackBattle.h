#pragma once

#include <memory>

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/battlegen/BattleGenerator.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace GroveNovaBattleGen {

// Fills the definition of one stage of a battle. The definition must be allocated in an arena. If battle is
// null, the stage has no waves.
BattleGeneratorReport CreateStageDefinition(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data,
                                            const GameModeConfig& gameMode, int32_t stageIndex,
                                            const BattleElementaryDefinition* battle,
                                            const BattleGeneratorParameters& parameters,
                                            GameSimDefinition& definition);

// Creates the message that starts an authored battle, for a player without boosts. Throws if the data has no
// battle with this id.
std::shared_ptr<GameInitMessage> CreateTrackBattle(
    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data, int32_t battleId,
    const BattleGeneratorParameters& parameters);

}  // namespace GroveNovaBattleGen

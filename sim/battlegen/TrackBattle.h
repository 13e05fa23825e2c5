#pragma once

#include <memory>

#include "combat/schemas/shared/GameModeConfig.proto.h"
#include "sim/battlegen/BattleGenerator.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace GroveNovaBattleGen {

// Fills the definition of a battle's stage, which has to live in an arena. Without a battle it has no waves.
BattleGeneratorReport CreateStageDefinition(std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data,
                                            const GameModeConfig& gameMode, int32_t stageIndex,
                                            const BattleElementaryDefinition* battle,
                                            const BattleGeneratorParameters& parameters,
                                            GameSimDefinition& definition);

// What starts an authored battle of the data for a player who brings nothing of his own. Throws if there is
// no battle with the id.
std::shared_ptr<GameInitMessage> CreateTrackBattle(
    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data, int32_t battleId,
    const BattleGeneratorParameters& parameters);

}  // namespace GroveNovaBattleGen

#pragma once

#include <memory>

#include "sim/battlegen/BattleGenerator.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace GroveNovaBattleGen {

// What starts an authored battle of the data for a player who brings nothing of his own. Throws if there is
// no battle with the id.
std::shared_ptr<GameInitMessage> CreateTrackBattle(
    std::shared_ptr<const TallowSimCoreLib::Game::CombatData> data, int32_t battleId,
    const BattleGeneratorParameters& parameters);

}  // namespace GroveNovaBattleGen

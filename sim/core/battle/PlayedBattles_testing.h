#pragma once

#include <memory>
#include <string>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/InputMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

// Battles with a small set of units of their own. A script plays them: it collects sun, plants, feeds,
// promotes, digs, uses boosts and answers the offer of a rescue.
enum class FixtureBattle {
    Won,   // in the default game mode
    Lost,  // nothing is planted, and the rescue is declined
    Boss,
    ArenaFirstStage,   // on a board with a slope
    ArenaSecondStage,  // begins with what the first stage has left
};

struct PlayedBattle {
    std::shared_ptr<const GameInitMessage> Init;
    InputMessageCollection Inputs = {};  // all accepted inputs, including the GameInitMessage
    std::string Events = {};  // one line for each event but SimError and GameInit: tick, name, text
    uint64_t FinalState = 0;
    GameInitState StageEnd = {};
};

std::shared_ptr<const GameInitMessage> CreateFixtureBattle(FixtureBattle fixture);

PlayedBattle PlayFixtureBattle(FixtureBattle fixture);
PlayedBattle Replay(const PlayedBattle& played);  // plays the battle again from its recorded inputs

}  // namespace TallowSimCoreLib::Game

#pragma once

#include <memory>
#include <string>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/InputMessage.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Game {

// Whole battles on a small roster of their own, played through the facade by a script that does all that a
// player can: collects sun, plants, feeds, promotes, digs, uses boosts and answers the offer of a rescue.
enum class FixtureBattle {
    Won,   // in the default game mode
    Lost,  // nothing is planted, and the rescue is declined
    Boss,
    ArenaFirstStage,   // on a board with a slope
    ArenaSecondStage,  // begins with what the first stage has left
};

struct PlayedBattle {
    std::shared_ptr<const GameInitMessage> Init;
    InputMessageCollection Inputs = {};  // including the start
    std::string Events = {};  // one line for each event, with its tick, name and text; without SimError
    uint64_t FinalState = 0;
    GameInitState StageEnd = {};
};

std::shared_ptr<const GameInitMessage> CreateFixtureBattle(FixtureBattle fixture);

PlayedBattle PlayFixtureBattle(FixtureBattle fixture);
PlayedBattle Replay(const PlayedBattle& played);  // from its inputs alone

}  // namespace TallowSimCoreLib::Game

#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/database/DataFault.h"
#include "simcore/messages/GameInitMessage.proto.h"

// What there is to play: a start, and the inputs that come after it.
struct Scenario {
    std::shared_ptr<const GameInitMessage> Init;
    InputMessageCollection Inputs;
    TallowSimCoreLib::Game::DataFaults LeftOut = {};  // of its database, since it can't work
};

// Throws what is wrong with the file, in one line.
Scenario ReadScenario(const std::filesystem::path& file);
Scenario ReadRecord(const std::filesystem::path& file);  // of InputMessageAggregator
Scenario ParseRecord(const std::string& bytes);

std::string ToJson(const Scenario& scenario);  // for ReadScenario

// The start of a battle that goes on from a save of one that began with `start`.
std::shared_ptr<const GameInitMessage> ContinueFrom(const std::shared_ptr<const GameInitMessage>& start,
                                                    const GameInitState& saved);

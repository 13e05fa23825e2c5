#pragma once

#include <filesystem>
#include <memory>
#include <string>

#include "combat/schemas/shared/InputMessage.proto.h"
#include "sim/database/DataFault.h"
#include "simcore/messages/GameInitMessage.proto.h"

// A battle to play: its start, and the inputs that come after it.
struct Scenario {
    std::shared_ptr<const GameInitMessage> Init;
    InputMessageCollection Inputs;
    TallowSimCoreLib::Game::DataFaults LeftOut = {};  // faulty data, left out of the battle's database
};

// Reads a scenario from a JSON file. If the file has a mistake, throws an exception that explains it.
Scenario ReadScenario(const std::filesystem::path& file);
Scenario ReadRecord(const std::filesystem::path& file);  // reads what an InputMessageAggregator recorded
Scenario ParseRecord(const std::string& bytes);

std::string ToJson(const Scenario& scenario);  // in the format that ReadScenario reads

// Returns the message that continues a saved battle. `start` is the message with which the battle began, and
// `saved` is the save.
std::shared_ptr<const GameInitMessage> ContinueFrom(const std::shared_ptr<const GameInitMessage>& start,
                                                    const GameInitState& saved);

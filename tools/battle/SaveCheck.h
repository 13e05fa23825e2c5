#pragma once

#include <memory>
#include <string>

#include "sim/core/battle/TallowSim.h"
#include "simcore/messages/GameInitMessage.proto.h"

// Checks that saving loses nothing except what saves leave out on purpose (kOmissions): saves the battle,
// loads the save into a second battle, and compares the two. Returns the first difference, or an empty text
// if there is none. `start` is the message with which the battle began.
std::string FindDifferenceAfterSaving(TallowSimCoreLib::Game::ITallowSimContext& battle,
                                      const std::shared_ptr<const GameInitMessage>& start);

#pragma once

#include <memory>
#include <string>

#include "sim/core/battle/TallowSim.h"
#include "simcore/messages/GameInitMessage.proto.h"

// Saves the battle, which began with `start`, loads it into a second one and compares the two. Returns the
// first difference, with the entity and the component where it is, or nothing.
std::string FindDifferenceAfterSaving(TallowSimCoreLib::Game::ITallowSimContext& battle,
                                      const std::shared_ptr<const GameInitMessage>& start);

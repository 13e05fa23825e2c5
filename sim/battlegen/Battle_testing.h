/*
 * Gives the battle tests their common includes and RunTick, which advances a battle by one tick
 * interval of simulated time.
 */
#pragma once

#include <gtest/gtest.h>

#include "sim/battlegen/TrackBattle.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/database/Databases_testing.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib;

inline void RunTick(ITallowSimContext& battle) { battle.RunUpdate(TallowSimTime::TickIntervalTimeSpan); }

}  // namespace GroveNovaBattleGen

#pragma once

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "content/CombatContent.h"
#include "sim/battlegen/TrackBattle.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/runtime/TallowSimTime.h"

namespace GroveNovaBattleGen {

using namespace TallowSimCoreLib;

inline std::shared_ptr<const CombatData> LoadCombatContent() {
    std::ifstream file(GetCombatDatabasePath(), std::ios::binary);
    const std::string bytes{std::istreambuf_iterator<char>(file), {}};
    DataFaults faults;
    auto data = CombatData::Load(bytes, faults);
    EXPECT_NE(data, nullptr);
    return data;
}

inline void RunTick(ITallowSimContext& battle) { battle.RunUpdate(TallowSimTime::TickIntervalTimeSpan); }

}  // namespace GroveNovaBattleGen

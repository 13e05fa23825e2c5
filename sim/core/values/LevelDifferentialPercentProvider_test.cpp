#include "sim/core/values/LevelDifferentialPercentProvider.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GlobalCombatParameters.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(LevelDifferentialPercentProvider, CountsALargeDifferenceLikeTheLastEntry) {
    GlobalCombatParametersDefinition definition;
    for (int32_t percent : {10, 25})
        definition.MutableDamageResistancePercentages()->Add()->SetPercent(percent);

    LevelDifferentialPercentProvider percents;
    EXPECT_EQ(percents.GetResistancePercent(5), 0) << "without data";
    percents.SetData(definition.DamageResistancePercentages());
    for (auto [difference, percent] : {std::pair{0, 0}, {1, 10}, {-1, -10}, {2, 25}, {9, 25}, {-9, -25}})
        EXPECT_EQ(percents.GetResistancePercent(difference), percent) << difference;
}

}  // namespace
}  // namespace TallowSimCoreLib::Game

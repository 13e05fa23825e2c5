#include "sim/core/values/GlobalGameParameters.h"

#include <gtest/gtest.h>

#include "combat/schemas/shared/GlobalCombatParameters.proto.h"

namespace TallowSimCoreLib::Game {
namespace {

TEST(GlobalGameParameters, AreInWorldUnitsAndTicks) {
    GlobalCombatParametersDefinition definition;
    definition.SetGameEndGoalInCentigrids(-50);
    definition.SetZombieDetectionOffsetInCentigrids(25);
    definition.SetRightSideOutOfBoundsOffsetInCentigrids(200);
    definition.SetBouncedOutOfBoundsExtraDistanceCentigrids(100);
    definition.SetDamageOverTimeTickRateInMs(500);
    definition.SetMoveToAdjacentLaneVelocityZInCentigrids(-50);

    GlobalGameParameters parameters;
    parameters.SetData(definition);
    EXPECT_EQ(parameters.GameEndGoalX, -5000);
    EXPECT_EQ(parameters.UnitDetectionXMax, 92500);
    EXPECT_EQ(parameters.RightSideOutOfBoundsX, 110000);
    EXPECT_EQ(parameters.GetRightSideBouncedOutOfBoundsX(), 120000);
    EXPECT_EQ(parameters.DotTickRateInTicks, 15);
    EXPECT_EQ(parameters.MoveToAdjacentLaneSpeedZ, -166);
}

TEST(GlobalGameParameters, KeepTheLastCascadeMultiplierOfAColumn) {
    CascadeParameters definition;
    for (auto [column, multiplier] : {std::pair{3, 1.0}, {3, 0.1}}) {
        auto& entry = *definition.MutableColumnMultipliers()->Add();
        entry.SetColumn(column);
        entry.SetMultiplier(multiplier);
    }

    GlobalGameCascadeParameters cascade;
    cascade.SetData(definition);
    EXPECT_EQ(cascade.TryGetMultiplierForColumn(3)->Raw, 429496729);
    EXPECT_FALSE(cascade.TryGetMultiplierForColumn(0).has_value());
}

}  // namespace
}  // namespace TallowSimCoreLib::Game

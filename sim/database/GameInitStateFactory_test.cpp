#include "sim/database/GameInitStateFactory.h"

#include <gtest/gtest.h>

namespace TallowSimCoreLib::Game {

TEST(GameInitStateFactory, OnlyTheShapeOfTheBoardIsAbsent) {
    const GameInitState state = GameInitStateFactory::CreateEmptyGameInitState();
    for (int i = 0; i < state.GetDescriptor()->field_count(); ++i) {
        const auto* field = state.GetDescriptor()->field(i);
        EXPECT_EQ(state.GetReflection()->HasField(state, field), field->name() != "BoardDefinition")
            << field->name();
    }
    EXPECT_TRUE(state.Shovel().has_config());
    EXPECT_TRUE(state.BattleData().has_scoringrecords());
}

}  // namespace TallowSimCoreLib::Game

#pragma once

#include <gtest/gtest.h>

#include "sim/core/board/GridCellModel.h"
#include "sim/core/runtime/GameContext.h"
#include "simcore/components/ScoringComponent.proto.h"

namespace TallowSimCoreLib::Game {

// A battle with an empty board and nothing else.
class BoardTest : public testing::Test {
  protected:
    BoardTest() {
        context.SetUnique<ScoringComponent>();
        context.GridCells.CreateAllCells();
    }

    GameContext context;
};

}  // namespace TallowSimCoreLib::Game

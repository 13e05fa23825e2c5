#pragma once

namespace TallowSimCoreLib::Game {

class GameContext;

namespace BoardEdgeModel {

// Closes the board above the last lane and below the first, so that projectiles can bounce there.
void CreateBoardEdges(GameContext& context);

}  // namespace BoardEdgeModel

}  // namespace TallowSimCoreLib::Game

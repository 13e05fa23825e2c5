#pragma once

#include "client/combat/board/BoardPositionUtils.h"
#include "client/ui/interaction/TutorialTargetingIdSystem.h"

namespace Tallow {

// Lets the tutorials point at the board's cells.
class BoardCells final : public Larkhill::Object, public IBoardCells {
  public:
    std::optional<Engine::Vector3> WorldPositionOf(int column, int row) const override {
        const GridCell cell{row, column};
        if (!Sim::BoardUtil::IsGridCellOnBoard(cell)) return std::nullopt;
        return BoardPositionUtils::GridCellToWorldPosition(cell);
    }
};

}  // namespace Tallow

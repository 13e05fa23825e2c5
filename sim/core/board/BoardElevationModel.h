#pragma once

#include <google/protobuf/map.h>

#include <array>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {

// The height of the floor. Every column is either flat or a slope of one step. Without data, the whole floor
// is flat and has the height 0.
class BoardElevationModel {
  public:
    using InclinesByColumn = google::protobuf::Map<int32_t, BoardIncline>;

    // Puts the lowest column at height 0. Points to the inclines, so they must outlive this object.
    void SetElevationData(const InclinesByColumn& inclinesByColumn, int32_t worldUnitsPerElevation);

    BoardIncline GetColumnIncline(int32_t column) const;
    int32_t GetColumnElevation(int32_t column) const;  // in steps; for a slope, the height of its lower side

    int32_t GetFloorHeightAtColumnMidpoint(int32_t column) const;
    int32_t GetFloorHeightAtPosition(int32_t x) const;
    Position GetFloorPosition(GridCell cell) const;  // the position of the cell's centre on the floor

  private:
    int32_t _worldUnitsPerElevation = 0;
    const InclinesByColumn* _inclinesByColumn = nullptr;
    // The last entry is for the ground to the right of the board.
    std::array<int32_t, BoardUtil::NumCols + 1> _elevationsByColumn{};
};

}  // namespace TallowSimCoreLib::Game

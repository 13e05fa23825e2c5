#pragma once

#include <google/protobuf/map.h>

#include <array>

#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"

namespace TallowSimCoreLib::Game {

// How high the floor is: every column is level or a slope of one step. Level at height 0 everywhere until
// there is data.
class BoardElevationModel {
  public:
    using InclinesByColumn = google::protobuf::Map<int32_t, BoardIncline>;

    // The lowest column comes to stand at height 0. Points to the inclines.
    void SetElevationData(const InclinesByColumn& inclinesByColumn, int32_t worldUnitsPerElevation);

    BoardIncline GetColumnIncline(int32_t column) const;
    int32_t GetColumnElevation(int32_t column) const;  // in steps; of a slope its lower side

    int32_t GetFloorHeightAtColumnMidpoint(int32_t column) const;
    int32_t GetFloorHeightAtPosition(int32_t x) const;
    Position GetFloorPosition(GridCell cell) const;  // of the cell's centre

  private:
    int32_t _worldUnitsPerElevation = 0;
    const InclinesByColumn* _inclinesByColumn = nullptr;
    std::array<int32_t, BoardUtil::NumCols + 1> _elevationsByColumn{};  // the last is the ground beyond
};

}  // namespace TallowSimCoreLib::Game

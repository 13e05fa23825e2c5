#include "sim/core/board/BoardElevationModel.h"

#include <algorithm>

#include "combat/schemas/shared/WaveDefinition.proto.h"

namespace TallowSimCoreLib::Game {

void BoardElevationModel::SetElevationData(const InclinesByColumn& inclinesByColumn,
                                           int32_t worldUnitsPerElevation) {
    _worldUnitsPerElevation = worldUnitsPerElevation;
    _inclinesByColumn = &inclinesByColumn;

    int32_t elevation = 0;
    for (int32_t column = 0; column <= BoardUtil::NumCols; ++column) {
        const BoardIncline incline = GetColumnIncline(column);
        if (incline == SLOPE_UP_RIGHT_TO_LEFT) --elevation;
        _elevationsByColumn[column] = elevation;
        if (incline == SLOPE_DOWN_RIGHT_TO_LEFT) ++elevation;
    }

    const int32_t lowest = std::min(0, *std::ranges::min_element(_elevationsByColumn));
    for (int32_t& level : _elevationsByColumn)
        level -= lowest;
}

BoardIncline BoardElevationModel::GetColumnIncline(int32_t column) const {
    if (_inclinesByColumn == nullptr) return FLAT;
    auto found = _inclinesByColumn->find(column);
    return found != _inclinesByColumn->end() ? found->second : FLAT;
}

int32_t BoardElevationModel::GetColumnElevation(int32_t column) const {
    return _elevationsByColumn[std::clamp(column, 0, BoardUtil::NumCols)];
}

int32_t BoardElevationModel::GetFloorHeightAtColumnMidpoint(int32_t column) const {
    const int32_t height = GetColumnElevation(column) * _worldUnitsPerElevation;
    return GetColumnIncline(column) == FLAT ? height : height + _worldUnitsPerElevation / 2;
}

int32_t BoardElevationModel::GetFloorHeightAtPosition(int32_t x) const {
    const int32_t column = BoardUtil::GetColumnFromPosition(x);
    const int32_t base = GetColumnElevation(column) * _worldUnitsPerElevation;
    const int32_t rise = _worldUnitsPerElevation * (x - column * BoardUtil::WorldUnitsPerTile);
    switch (GetColumnIncline(column)) {
        case SLOPE_DOWN_RIGHT_TO_LEFT:
            return base + rise / BoardUtil::WorldUnitsPerTile;
        case SLOPE_UP_RIGHT_TO_LEFT:
            return base + _worldUnitsPerElevation - rise / BoardUtil::WorldUnitsPerTile;
        default:
            return base;
    }
}

Position BoardElevationModel::GetFloorPosition(GridCell cell) const {
    return BoardUtil::GetPosition(cell) + Position{0, GetFloorHeightAtColumnMidpoint(cell.Column), 0};
}

}  // namespace TallowSimCoreLib::Game

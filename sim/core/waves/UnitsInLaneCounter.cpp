#include "sim/core/waves/UnitsInLaneCounter.h"

#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/GameEntity.h"
#include "sim/core/runtime/MtRandom.h"

namespace TallowSimCoreLib::Game {

void UnitsInLaneCounter::AddUnit(const GameEntity& unit) {
    const UnitGridCellArea area = UnitGridCellArea::CreateTrueLogicalAreaFromUnit(unit);
    for (int32_t lane = std::max(area.Bottom, 0); lane <= std::min(area.Top, BoardUtil::NumRows - 1); ++lane)
        ++_laneCounters[lane];
}

int32_t UnitsInLaneCounter::GetLaneWithTopSortedCount(LaneSelectionSortType sortType, MtRandom& rng) const {
    int32_t best = _laneCounters[0];
    for (int32_t count : _laneCounters)
        if (sortType == LANE_SELECTION_SORT_TYPE_LEAST
                ? count < best
                : sortType == LANE_SELECTION_SORT_TYPE_MOST && count > best)
            best = count;

    std::array<int32_t, BoardUtil::NumRows> candidates;
    int32_t candidateCount = 0;
    for (int32_t lane = 0; lane < BoardUtil::NumRows; ++lane)
        if (_laneCounters[lane] == best) candidates[candidateCount++] = lane;
    return candidates[rng.Next(0, candidateCount)];
}

}  // namespace TallowSimCoreLib::Game

#include "sim/core/board/SpatialPartitions.h"

#include "sim/core/geometry/UnitGridCellArea.h"
#include "sim/core/runtime/GameEntity.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game {

namespace {

template <class Visit>
void ForEachLane(const PositionComponent& position, Visit visit) {
    for (int32_t lane = position.BottomLaneBounds();
         lane >= 0 && lane <= position.TopLaneBounds() && lane < BoardUtil::NumRows; ++lane)
        visit(lane);
}

}  // namespace

void SpatialPartitions::AddSimObject(GameEntity& entity) {
    ForEachLane(entity.Get<PositionComponent>(), [&](int32_t lane) { _lanes[lane].Add(entity); });
}

void SpatialPartitions::RemoveSimObject(GameEntity& entity) {
    ForEachLane(entity.Get<PositionComponent>(), [&](int32_t lane) { _lanes[lane].Remove(entity); });
}

void SpatialPartitions::ChangeObjectBoundariesBasedOnPosition(GameEntity& entity) {
    RemoveSimObject(entity);
    const UnitGridCellArea area = UnitGridCellArea::CreateAreaFromUnit(entity);
    auto& position = entity.Get<PositionComponent>();
    position.SetTopLaneBounds(area.Top);
    position.SetBottomLaneBounds(area.Bottom);
    AddSimObject(entity);
}

}  // namespace TallowSimCoreLib::Game

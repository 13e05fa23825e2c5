#include "sim/core/board/BoardStartSystems.h"

#include <algorithm>

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/board/BoardEdgeModel.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "sim/core/saves/SavedInstanceIds.h"
#include "sim/core/units/EntityFactory.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/OrientationComponent.proto.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

void CreateInclineEntity(GameContext& context, UnitId unitId, int32_t column, DirectionType orientation) {
    Position position = BoardUtil::GetPosition({0, column});
    position.Y =
        context.BoardElevation.GetColumnElevation(column) * context.Parameters.WorldUnitsPerElevation;
    GameEntity& entity = EntityFactory::CreateUnit(context, {.Id = unitId, .Position = position});
    entity.Set<InclineComponent>();

    auto& facing = entity.Get<OrientationComponent>();
    if (facing.Value() == orientation) return;
    facing.SetValue(orientation);
    if (auto* ramp = entity.Find<RightTriangleHitboxComponent>())
        ramp->SetIsSlopeUpRightToLeft(!ramp->IsSlopeUpRightToLeft());
}

}  // namespace

void ElevationInitializationSystem::Start(const GameInitMessage& init) {
    if (!init.GameState().HasBoardDefinition()) return;
    const GlobalGameParameters& parameters = context.Parameters;
    const BoardElevationModel& elevation = context.BoardElevation;
    context.BoardElevation.SetElevationData(init.GameState().BoardDefinition().InclinesByColumn(),
                                            parameters.WorldUnitsPerElevation);

    for (int32_t column = 0; column < BoardUtil::NumCols; ++column) {
        const BoardIncline incline = elevation.GetColumnIncline(column);
        if (incline == SLOPE_UP_RIGHT_TO_LEFT)
            CreateInclineEntity(context, parameters.ElevationInclineUnitId, column, DIRECTION_TYPE_LEFT);
        else if (incline == SLOPE_DOWN_RIGHT_TO_LEFT)
            CreateInclineEntity(context, parameters.ElevationInclineUnitId, column, DIRECTION_TYPE_RIGHT);
        else if (elevation.GetColumnElevation(column) > 0)
            CreateInclineEntity(context, parameters.ElevationFlatUnitId, column, DIRECTION_TYPE_LEFT);
    }
}

// Gives the cells and edges the same ids each time, because saved projectiles refer to them by id. Objects
// that are created later get higher ids than all objects of the saved battle.
void BoardInitializationSystem::Start(const GameInitMessage& init) {
    context.GridCells.CreateAllCells();
    BoardEdgeModel::CreateBoardEdges(context);

    const int32_t highest = SavedInstanceIds::FindHighest(init.GameState().BoardState());
    context.SetNextCreationIndex(std::max(context.NextCreationIndex(), highest + 1));
}

}  // namespace TallowSimCoreLib::Systems

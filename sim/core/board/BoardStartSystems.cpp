#include "sim/core/board/BoardStartSystems.h"

#include "sim/core/battle/GlobalGameParameters.h"
#include "sim/core/board/BoardEdgeModel.h"
#include "sim/core/board/BoardElevationModel.h"
#include "sim/core/board/GridCellModel.h"
#include "simcore/messages/GameInitMessage.pb.h"

namespace TallowSimCoreLib::Systems {

void ElevationInitializationSystem::Start(const GameInitMessage& init) {
    if (!init.GameState().HasBoardDefinition()) return;
    context.BoardElevation.SetElevationData(init.GameState().BoardDefinition().InclinesByColumn(),
                                            context.Parameters.WorldUnitsPerElevation);
}

void BoardInitializationSystem::Start(const GameInitMessage&) {
    context.GridCells.CreateAllCells();
    BoardEdgeModel::CreateBoardEdges(context);
}

}  // namespace TallowSimCoreLib::Systems

#include "sim/core/board/BoardEdgeModel.h"

#include "combat/schemas/shared/MaterialDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/geometry/HitboxBounds.h"
#include "sim/core/projectiles/CollisionFlags.h"
#include "sim/core/runtime/GameContext.h"
#include "sim/core/runtime/SimObjects.h"
#include "simcore/components/HitboxComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"
#include "simcore/components/PreviousPositionComponent.proto.h"
#include "simcore/components/ProjectileComponent.proto.h"
#include "simcore/components/UnitComponent.proto.h"

namespace TallowSimCoreLib::Game::BoardEdgeModel {

namespace {

constexpr HitboxBounds kEdgeBounds = {.XMin = -2 * BoardUtil::Breadth,
                                      .XMax = 2 * BoardUtil::Breadth,
                                      .YMin = std::numeric_limits<int32_t>::min() / 2,
                                      .YMax = std::numeric_limits<int32_t>::max() / 2,
                                      .ZMin = -1,
                                      .ZMax = 1};

void CreateBoardEdge(GameContext& context, int32_t z, int32_t laneBounds) {
    GameEntity& edge = context.SimObjects.CreateSimObject();
    edge.Set<BoardEdgeComponent>();
    edge.Add<CollidableComponent>().SetCollisionFlags(CollisionFlags::BoardEdges);
    kEdgeBounds.CopyTo(edge.Add<HitboxComponent>());

    auto& position = edge.Add<PositionComponent>();
    position.SetZ(z);
    position.SetTopLaneBounds(laneBounds);
    position.SetBottomLaneBounds(laneBounds);
    edge.Add<PreviousPositionComponent>().SetZ(z);
    edge.Add<MaterialComponent>().SetMaterial(MATERIAL_BOARD_EDGE);
}

}  // namespace

void CreateBoardEdges(GameContext& context) {
    CreateBoardEdge(context, BoardUtil::Depth, BoardUtil::NumRows + 1);
    CreateBoardEdge(context, 0, -1);
}

}  // namespace TallowSimCoreLib::Game::BoardEdgeModel

#include "sim/core/geometry/BoardUtil.h"

#include "combat/schemas/shared/TargetPatternDefinition.proto.h"

namespace TallowSimCoreLib::Game::BoardUtil {

Position ConvertToBoardPosition(const Point& pointInCentigrids) {
    return {pointInCentigrids.X() * WorldUnitsPerCentiTile, pointInCentigrids.Y() * WorldUnitsPerCentiTile,
            pointInCentigrids.Z() * WorldUnitsPerCentiTile};
}

}  // namespace TallowSimCoreLib::Game::BoardUtil

#include "client/combat/input/UnitMovementValidator.h"

#include "client/combat/board/BoardPositionUtils.h"
#include "client/combat/presentation/puppets/CombatScenePuppets.h"
#include "client/combat/session/CombatSceneStateContext.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/interaction/IUiAllowDenyListSystem.h"

namespace Tallow::UnitMovementValidator {

UnitMovementInfo GetMovementErrors(const CombatSceneStateContext& context, UnitId unitId, Vector3 world,
                                   const GridCellOccupancyCollection* occupancy) {
    if (!BoardPositionUtils::IsWorldPositionOnBoard(world)) return {};
    if (!occupancy) occupancy = &context.Puppets->OccupiedCells();
    const GridArea area = GetGridArea(context, unitId, world);
    return {area, true, IsGridAreaAllowedByTutorialSystem(area), occupancy->IsOccupied(area),
            occupancy->IsRestricted(area)};
}

GridArea GetGridArea(const CombatSceneStateContext& context, UnitId unitId, Vector3 world) {
    PlantPlacementArea placement(context.DefinitionData);
    placement.SetUnitId(unitId);
    return placement.GetGridArea(world);
}

bool IsGridAreaAllowedByTutorialSystem(const GridArea& area) {
    const auto* lists = Larkhill::FindService<IUiAllowDenyListSystem>();
    if (!lists) return true;
    for (int32_t row = area.Bottom; row <= area.Top; ++row)
        for (int32_t column = area.Left; column <= area.Right; ++column)
            if (!lists->IsGridCellAllowed(column, row)) return false;
    return true;
}

}  // namespace Tallow::UnitMovementValidator

#include "sim/core/units/UnitFormationUtils.h"

#include "sim/core/geometry/BoardUtil.h"
#include "simcore/components/FormationComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Game::UnitFormationUtils {

Position GetChildOffsetAt(Position spacing, int index) {
    constexpr Position kCross[] = {{-1, 0, 0}, {1, 0, 0}, {0, 0, 1}, {0, 0, -1}};
    return kCross[index % std::size(kCross)] * spacing;
}

bool IsInBounds(Position position) { return BoardUtil::IsRowOnBoard(BoardUtil::GetCellAt(position)); }

bool CanRepopulateFormation(const GameEntity& unit) {
    const auto* formation = unit.Find<FormationParentComponent>();
    if (formation == nullptr) return false;

    const Position centre = Position::FromComponent(unit.Get<PositionComponent>());
    const Position spacing = {formation->ChildXOffset(), formation->ChildYOffset(),
                              formation->ChildZOffset()};
    for (int i = 0; i < formation->ChildInstanceIds().size(); ++i)
        if (formation->ChildInstanceIds()[i] == InstanceId::InvalidId &&
            IsInBounds(centre + GetChildOffsetAt(spacing, i)))
            return true;
    return false;
}

}  // namespace TallowSimCoreLib::Game::UnitFormationUtils

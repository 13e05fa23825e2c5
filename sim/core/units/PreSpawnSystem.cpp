/*
 * Spawns the units listed in the initial game state when the level starts, in list order, each on
 * the cell of its row and column.
 */
#include "sim/core/units/PreSpawnSystem.h"

#include "combat/schemas/shared/GameInitState.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/UnitSpawner.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimCoreLib::Systems {

void PreSpawnSystem::Start(const GameInitMessage& init) {
    for (const PreSpawnUnitInstance& unit : init.GameState().PreSpawnData().Units()) {
        UnitSpawnArgs args{.Id = unit.UnitId(),
                           .Position = BoardUtil::GetPosition({unit.Row(), unit.Column()})};
        // A delay is passed on only if it is given. Zero counts as given and leaves the unit
        // without a delay.
        if (unit.HasAfterSpawnActionDelay())
            args.AfterSpawnActionDelayOverrideTicks =
                TallowSimTime::ConvertMsToTicks(unit.AfterSpawnActionDelayMs());
        UnitSpawner::SpawnUnit(context, args);
    }
}

}  // namespace TallowSimCoreLib::Systems

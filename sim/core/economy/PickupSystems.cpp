/*
 * Turns the deaths of units into boosts on the board and warns when a pickup is about to expire.
 * The drop system picks an item from the unit's table and hands it to the boost spawner with the
 * unit's position. The two warning systems share one helper that marks the pickup, and they raise
 * their own event when it reports a new mark.
 */
#include "sim/core/economy/PickupSystems.h"

#include "combat/schemas/shared/WaveDefinition.proto.h"
#include "sim/core/economy/BoostSpawner.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/runtime/MtRandom.h"
#include "sim/core/runtime/Position.h"
#include "sim/core/values/GlobalGameParameters.h"
#include "sim/core/waves/WaveTables.h"
#include "simcore/components/DropsItemsOnDeathComponent.proto.h"
#include "simcore/components/LifespanComponent.proto.h"
#include "simcore/components/PositionComponent.proto.h"

namespace TallowSimCoreLib::Systems {

namespace {

// The mark takes the pickup out of the filters of the warning systems, so the warning is not
// repeated on the next update. With a limit of 60, a pickup with 61 ticks left is skipped and one
// with 60 is marked.
bool MarkIfNearEnd(GameEntity& pickup, int32_t warningTicks) {
    if (pickup.Get<LifespanComponent>().TicksRemaining() > warningTicks) return false;
    pickup.Set<NearEndOfLifespanComponent>();
    return true;
}

}  // namespace

void ItemDropSystem::Update(GameEntity& unit) {
    const UnitDropTableDefinition* table =
        context.DropTableDatabase.FindDropTable(unit.Get<DropsItemsOnDeathComponent>().DropTableId());
    // This check must come before the random draw, because an empty table has no item to pick.
    if (table == nullptr || table->Drops().empty()) return;

    const UnitDropItemDefinition& item = table->Drops()[context.Rng.Next(table->Drops().size())];
    const Position position = Position::FromComponent(unit.Get<PositionComponent>());
    // An item that names both boosts drops only the plant food, and one that names neither drops
    // nothing.
    if (item.HasOnBoardPlantFoodBoost())
        BoostSpawner::SpawnOnBoardPlantFoodBoost(context, position);
    else if (item.HasOnBoardInstantUsePlantBoost())
        BoostSpawner::SpawnOnBoardInstantusePlantBoost(context, item.OnBoardInstantUsePlantBoost().UnitId(),
                                                       position);
}

void SunExpiryWarningSystem::Update(GameEntity& sun) {
    if (MarkIfNearEnd(sun, context.Parameters.SunExpiryWarningTimeInTicks))
        context.Output.Dispatch(SunExpiryWarnedEventArgs{sun.Id()});
}

void OnBoardBoostExpiryWarningSystem::Update(GameEntity& boost) {
    if (MarkIfNearEnd(boost, context.Parameters.OnBoardBoostExpiryWarningTimeInTicks))
        context.Output.Dispatch(OnBoardBoostExpiryWarnedEventArgs{boost.Id()});
}

}  // namespace TallowSimCoreLib::Systems

/*
 * Condenses the units that the tracker lists into one summary per row, which the AI's strategies
 * read. Refresh rebuilds the public counts from scratch, while the sun costs are read once, in the
 * constructor. The availability and time queries use the tracker's values at the moment of the
 * call, so they don't depend on Refresh.
 */
#include "sim/ai/GameStateSnapshot.h"

#include <algorithm>

#include "combat/schemas/shared/CommonDataStructures.proto.h"
#include "combat/schemas/shared/GameInitState.proto.h"
#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/geometry/BoardUtil.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/messages/GameInitMessage.proto.h"

namespace TallowSimAi {

namespace {

// Tests the left edge of the hitbox, taking the position as its centre: a zombie one tile wide
// counts from a centre of 10.5 tiles, where its edge is at 10.
bool IsFarEnoughIn(const InstanceTrackingData& zombie) {
    const int32_t halfWidth =
        zombie.UnitDefinition->Hitbox().WidthInCentigrids() * Game::BoardUtil::WorldUnitsPerCentiTile / 2;
    return zombie.CurrentPosition.X - halfWidth <= 10 * Game::BoardUtil::WorldUnitsPerTile;
}

}  // namespace

int32_t GameStateSnapshot::Row::ClosestZombieColumn() const {
    return Game::BoardUtil::GetCellAt({.X = ClosestZombieX}).Column;
}

GameStateSnapshot::GameStateSnapshot(const SimulationStateTracker& tracker, const GameInitState& start,
                                     const Game::UnitDatabase& units)
    : _tracker(tracker) {
    // An id that the database doesn't know gets no cost, and so counts as not in the loadout.
    for (const auto& entry : start.LoadoutData().PlantLoadout())
        if (const UnitDefinition* plant = units.FindUnitDefinition(entry.UnitId()))
            _sunCosts[entry.UnitId()] = static_cast<int32_t>(plant->UnitProperties().Plant().SunCost());
}

void GameStateSnapshot::Refresh() {
    Rows = {};
    RowsWithZombies.clear();
    SunProducingPlantsOnBoard = 0;
    for (const InstanceTrackingData& plant : _tracker.PlantsOnBoard) {
        const int32_t id = plant.UnitDefinition->Id();
        const Game::GridCell cell = Game::BoardUtil::GetCellAt(plant.CurrentPosition);
        SunProducingPlantsOnBoard += id == Plants::kSunProducer;
        if (!Game::BoardUtil::IsRowOnBoard(cell)) continue;
        Rows[cell.Row].AttackingPlants +=
            id == Plants::kAttacker || std::ranges::count(Plants::kOtherAttackers, id) > 0;
        Rows[cell.Row].DefendingPlants += id == Plants::kDefender;
    }
    for (const InstanceTrackingData& zombie : _tracker.ZombiesOnBoard) {
        const Game::GridCell cell = Game::BoardUtil::GetCellAt(zombie.CurrentPosition);
        if (!IsFarEnoughIn(zombie) || !Game::BoardUtil::IsRowOnBoard(cell)) continue;
        Row& row = Rows[cell.Row];
        if (++row.Zombies == 1) RowsWithZombies.push_back(cell.Row);
        // ClosestZombieX starts at 0, so the first zombie must set it without a comparison, or a
        // positive X would never replace it.
        if (row.Zombies == 1 || zombie.CurrentPosition.X < row.ClosestZombieX)
            row.ClosestZombieX = zombie.CurrentPosition.X;
    }
}

bool GameStateSnapshot::IsAvailableToPlant(int32_t unitId) const {
    // The loadout check must come first, because at() throws for an id without a stored cost.
    return IsInLoadout(unitId) && _sunCosts.at(unitId) <= _tracker.CurrentSunAvailable &&
           _tracker.GetPlantCooldownTimeInTicks(unitId) == 0;
}

int32_t GameStateSnapshot::MsSincePlanted(int32_t unitId) const {
    // The tracker's -1 for "none" becomes 0 here: at 12000 ms the result is 12000, or 3000 if the
    // last one was planted at 9000.
    return _tracker.CurrentSimulationTimeInMs - std::max(_tracker.GetLastPlantSpawnTimeInMs(unitId), 0);
}

}  // namespace TallowSimAi

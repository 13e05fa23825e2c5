#pragma once

#include "client/combat/simbridge/GameSimulationSummary.h"
#include "client/combat/simbridge/processors/CoreSimMessageProcessor.h"
#include "combat/schemas/shared/GlobalCombatParameters.proto.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/SpawnInstantUsePlantMessage.proto.h"

namespace Tallow::Processors {

struct GameSimulationSummaryProcessor : CoreSimMessageProcessor {
    GameSimulationSummary& Summary = Larkhill::Service<GameSimulationSummary>();

    void On(const SimStartedEventArgs&) {
        Summary.Reset(
            Context().DefinitionData.GameDefinition->GlobalParameters().DefaultLossAversionUnitId());
    }
    void On(const CurrentTickChangedEventArgs& e) {
        Summary.CurrentSimulationTimeInMs = TallowSimTime::ConvertTicksToMs(e.Tick);
    }
    void On(const UnitSpawnedEventArgs& e) {
        if (const UnitDefinition* unit =
                Context().DefinitionData.UnitDatabase.FindUnitDefinition(e.UnitState.UnitId))
            Summary.HandleUnitSpawned(*unit, e.UnitState.InstanceId, e.UnitState.Position);
    }
    void On(const SimObjectDiedEventArgs& e) { Summary.HandleSimObjectDied(e.InstanceId); }
    void On(const SimObjectMovedEventArgs& e) { Summary.HandleSimObjectMoved(e.InstanceId, e.Position); }
    void On(const PlantReclaimedEventArgs& e) { Summary.HandlePlantReclaimed(e.InstanceId); }
    void On(const SpawnInstantUsePlantMessage& input) { Summary.HandleSpawnInstantUsePlant(input.UnitId()); }
    void On(const SunValueChangedEventArgs& e) { Summary.HandleSunValueChanged(e.Value); }
    void On(const SunSpentEventArgs& e) { Summary.TotalSunSpent += static_cast<int32_t>(e.Amount); }
    void On(const PointOfLossEventArgs&) {
        Summary.PointOfLossAvoidanceShownAtInMs = Summary.CurrentSimulationTimeInMs;
    }
    void On(const LossAversionResponseMessage& input) { Summary.PointOfLossAvoidanceUsed = input.Activate(); }
    void On(const CheatWonEventArgs&) { Summary.GameOverType = GameOverType::CheatWon; }
    void On(const CheatLostEventArgs&) { Summary.GameOverType = GameOverType::CheatLost; }
    void On(const BossKilledEventArgs&) { Summary.GameOverType = GameOverType::BossKilled; }
    void On(const AllZombiesKilledEventArgs&) { Summary.GameOverType = GameOverType::AllZombiesKilled; }
    void On(const GoalReachedEventArgs& e) { Summary.HandleGoalReached(e.IdOfUnitThatReachedGoal); }
};

}  // namespace Tallow::Processors

#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/combat/definition/SimTypes.h"
#include "client/foundation/injection/Object.h"

class UnitDefinition;

namespace Tallow {

enum class GameOverType : int32_t { AllZombiesKilled, ZombieReachedHouse, CheatWon, CheatLost, BossKilled };

enum class BoardUnitEventType : int32_t {
    Unknown,
    PlantSpawned,
    ZombieSpawned,
    PlantDied,
    PlantShovelled,
    ZombieDied
};

struct BoardUnit {
    struct Place {
        Sim::Position Position;
        GridCell PositionGridCell;
        std::string ToString() const;
    };

    int32_t UnitId = 0, InstanceId = 0;
    Place Location;
    std::string ToString() const;
};

struct BoardUnitEvent {
    BoardUnitEventType EventType = BoardUnitEventType::Unknown;
    Tallow::BoardUnit BoardUnit;
    int32_t MillisecondsIntoSimulation = 0;
    std::string ToString() const;
};

bool IsPreBattleBoost(const UnitDefinition& unit);

// Records the latest battle, for the difficulty rating and telemetry.
class GameSimulationSummary final : public Larkhill::Object {
  public:
    void Reset(int32_t pointOfLossAversionUnitId);

    void HandleUnitSpawned(const UnitDefinition& unit, int32_t instanceId, Sim::Position position);
    void HandleSimObjectMoved(int32_t instanceId, Sim::Position position);
    void HandleSimObjectDied(int32_t instanceId);
    void HandleGoalReached(int32_t instanceId);
    void HandlePlantReclaimed(int32_t instanceId);
    void HandleSpawnInstantUsePlant(int32_t unitId);
    void HandleSunValueChanged(int32_t value);

    const std::vector<BoardUnitEvent>& GetAllTrackedEventsInSimulationOrder() const {
        return _boardUnitEvents;
    }
    std::vector<BoardUnit> PlantsOnBoard() const { return OnBoard(true); }
    std::vector<BoardUnit> ZombiesOnBoard() const { return OnBoard(false); }
    const std::map<int32_t, int32_t>& InGameBoostsUsedCounts() const { return _inGameBoostsUsedCounts; }

    // When the offer to continue for coins was last shown, or 0 if it never was.
    int32_t PointOfLossAvoidanceShownAtInMs = 0;
    bool PointOfLossAvoidanceUsed = false;
    int32_t PointOfLossAversionUnitId = 0;
    int32_t CurrentSimulationTimeInMs = 0;
    int32_t CurrentSunAvailable = 0, TotalSunCollected = 0, TotalSunSpent = 0;
    int32_t PreBattleBoostsUsed = 0, InCombatBoostsUsed = 0;
    Tallow::GameOverType GameOverType = Tallow::GameOverType::CheatWon;
    int32_t ZombieInHouse = 0;  // the unit id of the zombie that has taken the house, or 0

  private:
    struct InstanceTrackingData {
        BoardUnit unit;
        bool isPlant = false, isDead = false, isReclaimed = false;
    };

    InstanceTrackingData* Find(int32_t instanceId);
    void AddEvent(BoardUnitEventType type, const InstanceTrackingData& instance);
    std::vector<BoardUnit> OnBoard(bool plants) const;

    std::map<int32_t, InstanceTrackingData> _trackedInstances;
    std::vector<BoardUnitEvent> _boardUnitEvents;
    std::map<int32_t, int32_t> _inGameBoostsUsedCounts;
};

}  // namespace Tallow

#pragma once

#include <optional>

#include "client/combat/presentation/puppets/GridCellOccupancyCollection.h"
#include "client/combat/presentation/puppets/LastMoves.h"
#include "client/combat/presentation/puppets/SmallPuppets.h"
#include "client/combat/presentation/puppets/UnitPuppet.h"
#include "client/foundation/containers/LinkedHashMap.h"

namespace TallowSimCoreLib::Game {
class ITallowSimContext;
}

namespace Tallow {

class BossObstacleAvatarView;
class CombatCameraUtils;
struct GenericVisualConfig;

// Shows the cells on which a boss's obstacles forbid planting.
class BossObstaclePuppets {
  public:
    explicit BossObstaclePuppets(const GenericVisualConfig& presentationConfig)
        : _presentationConfig(presentationConfig) {}

    // AddPuppet and RemovePuppet ignore all units but the obstacles of a boss.
    void AddPuppet(const UnitPuppet& puppet);
    void RemovePuppet(const UnitPuppet& puppet);

    // Shows or hides the forbidden cells. Cancels the timer of ShowRestrictedAreaOnTimer.
    void ShowRestrictedArea(bool isVisible);
    void ShowRestrictedAreaOnTimer();  // shows them for some seconds
    void HideRestrictedAreaIfNotOnTimer();
    void UpdateFromGameTimer(float deltaTime);

  private:
    const GenericVisualConfig& _presentationConfig;
    std::vector<BossObstacleAvatarView*> _bossObstacles;
    std::optional<float> _visibilityTimer;
};

// Finds the puppets of a battle by their ids in the simulation. Keeps them in the order in which they were
// added. Dying puppets are still included.
class CombatScenePuppets {
  public:
    CombatScenePuppets(const CombatDefinitionData& definitionData,
                       const GenericVisualConfig& presentationConfig, const CombatCameraUtils& cameraUtils);

    BossObstaclePuppets BossObstacles;
    Ref<SceneObject> SmartMowerTripWire;

    // ---- For the life cycle. Throw if an id to add is taken, or an id to remove is unknown.

    void AddUnit(UnitPuppet& view);
    void AddProjectile(InstanceId id, ProjectilePuppet& view) { AddPuppet(id, view); }
    void AddSun(InstanceId id, SunPuppet& view);
    void AddOnBoardInstantUsePlantBoost(InstanceId id, OnBoardBoostPuppet& view);
    void AddOnBoardPlantFoodBoost(InstanceId id, OnBoardBoostPuppet& view);
    void RemoveView(InstanceId id);
    std::vector<InstanceId> CreateAllActivePuppetIdsList() const;

    // ---- Look-ups. GetPuppet and GetUnit throw std::out_of_range if they find nothing.

    bool HasPuppet(InstanceId id) const { return _viewMap.contains(id); }
    IPuppet& GetPuppet(InstanceId id) const { return *_viewMap.at(id); }
    bool HasUnit(InstanceId id) const { return FindUnit(id); }
    bool IsUnit(InstanceId id) const { return FindUnit(id); }
    UnitPuppet* FindUnit(InstanceId id) const;
    UnitPuppet& GetUnit(InstanceId id) const;
    const std::vector<UnitPuppet*>& GetAllUnits() const { return _units; }
    InstanceId GetInstanceId(const IPuppet& view) const;  // invalid for a projectile or an unknown puppet

    // Return the puppet that appears closest to this position on the screen, or null if none is nearer than
    // the threshold, which is in world units.
    UnitPuppet* FindClosestUnit(Vector3 worldPosition, float threshold) const;
    SunPuppet* FindClosestSun(Vector3 worldPosition, float threshold) const;
    SunPuppet* FindClosestSeenSun(Vector3 worldPosition, float threshold) const;  // see HasBeenSeen
    OnBoardBoostPuppet* FindClosestInstantUsePlantBoost(Vector3 worldPosition, float threshold) const;
    OnBoardBoostPuppet* FindClosestPlantFoodBoost(Vector3 worldPosition, float threshold) const;
    // Returns the position of the plant whose sprites cover the point (a tall plant's head is seen in the
    // cell behind its own), or else the point itself.
    Vector3 FindPlaceOfSeenPlant(Vector3 worldPosition) const;

    // ---- Each frame

    LastMoves Moves;
    void BeginTick();  // call this when a tick of the simulation begins
    void UpdateMovedUnits(const Sim::ITallowSimContext& positionProvider);
    void UpdateFromGameTimer(float deltaTime);  // is also called in some pauses of the battle
    void FadePickups(float deltaTime);          // call this only while the simulation runs
    void Pause();
    void Resume();
    void SetGlobalSpeed(float speed);  // also applies to puppets that are added later

    // ---- Occupied cells

    const GridCellOccupancyCollection& OccupiedCells() const { return _occupiedCells; }
    void ChangeCellOccupancy(UnitPuppet* puppet, GridCell cell, bool unitAdded, bool isOccupied) {
        _occupiedCells.SetOccupied(cell, puppet, unitAdded, isOccupied);
    }
    void SetAreaRestricted(const Sim::UnitGridCellArea& area) { _occupiedCells.SetRestricted(area); }
    void ResetGridCellOccupancy() { _occupiedCells.Reset(); }
    // True if the unit can be placed at this position. Sets placementCell to the cell there, even if the
    // result is false.
    bool CanPlaceUnitAtPosition(const UnitDefinition& unit, Vector3 worldPosition,
                                GridCell& placementCell) const;
    bool CanPlaceUnitIdAtPosition(UnitId unitId, Vector3 worldPosition, GridCell& placementCell) const;
    UnitPuppet* GetPlantOnCell(Vector3 worldPosition) const;
    UnitPuppet* GetPlantOnCell(GridCell cell) const;

  private:
    void AddPuppet(InstanceId id, IPuppet& view);
    void Move(InstanceId id, Vector3 position);
    template <class Puppet>
    Puppet* FindClosest(const std::vector<Puppet*>& puppets, Vector3 worldPosition, float threshold) const;

    const CombatDefinitionData& _definitionData;
    const CombatCameraUtils& _cameraUtils;
    Larkhill::LinkedHashMap<InstanceId, IPuppet*> _viewMap;
    std::vector<UnitPuppet*> _units;
    std::vector<SunPuppet*> _sunObjects;
    std::vector<OnBoardBoostPuppet*> _instantUsePlantBoosts, _plantFoodBoosts;
    GridCellOccupancyCollection _occupiedCells;
    float _globalPuppetSpeed = 1;
};

}  // namespace Tallow

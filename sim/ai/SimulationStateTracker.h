#pragma once

#include <map>
#include <vector>

#include "sim/core/messaging/MessagingSystem.h"
#include "sim/core/runtime/Position.h"

class UnitDefinition;

namespace TallowSimCoreLib::Game {
class UnitDatabase;
struct UnitState;
}  // namespace TallowSimCoreLib::Game

namespace TallowSimAi {

namespace Game = TallowSimCoreLib::Game;
namespace Messaging = TallowSimCoreLib::Messaging;

struct InstanceTrackingData {
    int32_t InstanceId;
    Game::Position CurrentPosition;
    const ::UnitDefinition* UnitDefinition;
};

struct SunInstanceTrackingData {
    int32_t InstanceId;
    bool IsFromSky;
    int32_t SpawnTimeInMs;
};

// Tracks the state of a battle from the events that are raised after this object was created. The lists are
// in the order in which their objects appeared, so that the same seed leads to the same battle on every
// machine.
class SimulationStateTracker final : public Messaging::Subscriber {
  public:
    SimulationStateTracker(Messaging::IMessageListener& output, const Game::UnitDatabase& units);

    std::vector<InstanceTrackingData> PlantsOnBoard, ZombiesOnBoard;
    std::vector<SunInstanceTrackingData> SunInstances;
    int32_t CurrentSimulationTimeInMs = 0;
    int32_t CurrentSunAvailable = 0;
    bool PointOfLossResponseNeeded = false;

    // Returns the time at which a plant of this kind was last spawned. Returns -1 if no such plant was
    // spawned after the start of the battle.
    int32_t GetLastPlantSpawnTimeInMs(int32_t unitId) const;
    int32_t GetPlantCooldownTimeInTicks(int32_t unitId) const;

  private:
    template <class EventArgs>
    void OnUnitArrived(const EventArgs& event);
    template <class EventArgs>
    void OnObjectGone(const EventArgs& event);
    void OnTick(const Messaging::CurrentTickChangedEventArgs& event);
    void OnMoved(const Messaging::SimObjectMovedEventArgs& event);
    void OnSunValueChanged(const Messaging::SunValueChangedEventArgs& event);
    void OnSunSpawned(const Messaging::SunSpawnedEventArgs& event);
    void OnPointOfLoss(const Messaging::PointOfLossEventArgs&) { PointOfLossResponseNeeded = true; }
    void OnLossAversionResponse(const LossAversionResponseMessage&) { PointOfLossResponseNeeded = false; }
    void OnLoadoutItemInitialized(const Messaging::LoadoutItemInitializedEventArgs& event);
    void OnCooldownUpdated(const Messaging::UnitCooldownUpdatedEventArgs& event);

    const Game::UnitDatabase& _unitDatabase;
    std::map<int32_t, int32_t> _loadoutCooldownTicksRemaining, _plantUnitLastSpawned;  // by unit id
};

}  // namespace TallowSimAi

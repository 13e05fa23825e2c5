/*
 * Keeps a picture of the battle that is built purely from its events. The constructor subscribes
 * the handlers, which add, move and remove entries in the public lists and overwrite the current
 * time, sun and cooldowns. Arrivals and suns are stamped with the time of the latest tick event,
 * so every time here is simulation time, not real time.
 */
#include "sim/ai/SimulationStateTracker.h"

#include <algorithm>

#include "combat/schemas/shared/UnitDefinition.proto.h"
#include "sim/core/messaging/BattleEvents.h"
#include "sim/core/messaging/LoadoutEvents.h"
#include "sim/core/messaging/MovementEvents.h"
#include "sim/core/messaging/ResourceEvents.h"
#include "sim/core/messaging/UnitEvents.h"
#include "sim/core/runtime/TallowSimTime.h"
#include "sim/core/units/UnitDatabase.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"

namespace TallowSimAi {

using namespace Messaging;

template <class EventArgs>
void SimulationStateTracker::OnUnitArrived(const EventArgs& event) {
    const Game::UnitState& state = event.UnitState;
    const UnitDefinition& unit = _unitDatabase.GetUnitDefinition(state.UnitId);
    // Both the spawned and the initialized event lead here. Removing an entry with the same id
    // first keeps a unit that raises both from being listed twice; it then moves to the end of its
    // list.
    OnObjectGone(state);
    // The entry stores a pointer to the definition, so the unit database must outlive the
    // tracker's entries.
    if (unit.Faction() == ZOMBIES) ZombiesOnBoard.push_back({state.InstanceId, state.Position, &unit});
    if (unit.Faction() != PLANTS) return;
    PlantsOnBoard.push_back({state.InstanceId, state.Position, &unit});
    // Plants that arrive while the time is still 0 are not recorded, so a plant that is on the
    // board from the start doesn't count as planted.
    if (CurrentSimulationTimeInMs != 0) _plantUnitLastSpawned[state.UnitId] = CurrentSimulationTimeInMs;
}

// Searches all three lists, because the handler uses nothing but the id of the object. This relies
// on units and suns not sharing ids. An unknown id changes nothing, and the remaining entries keep
// their order.
template <class EventArgs>
void SimulationStateTracker::OnObjectGone(const EventArgs& event) {
    const auto isIt = [&](const auto& tracked) { return tracked.InstanceId == event.InstanceId; };
    std::erase_if(PlantsOnBoard, isIt);
    std::erase_if(ZombiesOnBoard, isIt);
    std::erase_if(SunInstances, isIt);
}

SimulationStateTracker::SimulationStateTracker(IMessageListener& output, const Game::UnitDatabase& units)
    : _unitDatabase(units) {
    using Self = SimulationStateTracker;
    output.Subscribe<&Self::OnTick>(*this);
    output.Subscribe<&Self::OnUnitArrived<UnitSpawnedEventArgs>>(*this);
    output.Subscribe<&Self::OnUnitArrived<UnitInitializedEventArgs>>(*this);
    output.Subscribe<&Self::OnObjectGone<SimObjectDiedEventArgs>>(*this);
    output.Subscribe<&Self::OnObjectGone<UnitRemovedEventArgs>>(*this);
    output.Subscribe<&Self::OnObjectGone<PlantReclaimedEventArgs>>(*this);
    output.Subscribe<&Self::OnMoved>(*this);
    output.Subscribe<&Self::OnSunValueChanged>(*this);
    output.Subscribe<&Self::OnSunSpawned>(*this);
    output.Subscribe<&Self::OnPointOfLoss>(*this);
    output.Subscribe<&Self::OnLossAversionResponse>(*this);
    output.Subscribe<&Self::OnLoadoutItemInitialized>(*this);
    output.Subscribe<&Self::OnCooldownUpdated>(*this);
}

int32_t SimulationStateTracker::GetLastPlantSpawnTimeInMs(int32_t unitId) const {
    return _plantUnitLastSpawned.contains(unitId) ? _plantUnitLastSpawned.at(unitId) : -1;
}

// A unit for which no cooldown was reported gives 0, the same as one that is ready. Callers must
// check the loadout themselves, as IsAvailableToPlant does.
int32_t SimulationStateTracker::GetPlantCooldownTimeInTicks(int32_t unitId) const {
    return _loadoutCooldownTicksRemaining.contains(unitId) ? _loadoutCooldownTicksRemaining.at(unitId) : 0;
}

void SimulationStateTracker::OnTick(const CurrentTickChangedEventArgs& event) {
    CurrentSimulationTimeInMs = Game::TallowSimTime::ConvertTicksToMs(event.Tick);
}

void SimulationStateTracker::OnMoved(const SimObjectMovedEventArgs& event) {
    // Updates the entry in place, so moving doesn't change the order of the list. Objects in
    // neither list, such as suns, are ignored.
    for (std::vector<InstanceTrackingData>* units : {&ZombiesOnBoard, &PlantsOnBoard})
        if (const auto unit =
                std::ranges::find(*units, event.InstanceId.IntValue, &InstanceTrackingData::InstanceId);
            unit != units->end())
            unit->CurrentPosition = event.Position;
}

void SimulationStateTracker::OnSunValueChanged(const SunValueChangedEventArgs& event) {
    CurrentSunAvailable = event.Value;
}

void SimulationStateTracker::OnSunSpawned(const SunSpawnedEventArgs& event) {
    // The AI measures how long the sun has lain from this time.
    SunInstances.push_back({event.InstanceId, event.FromSky, CurrentSimulationTimeInMs});
}

void SimulationStateTracker::OnLoadoutItemInitialized(const LoadoutItemInitializedEventArgs& event) {
    // Stores the cooldown at the start, which would otherwise read as 0 until the first update.
    _loadoutCooldownTicksRemaining[event.UnitId] = event.CooldownTicksRemaining;
}

void SimulationStateTracker::OnCooldownUpdated(const UnitCooldownUpdatedEventArgs& event) {
    _loadoutCooldownTicksRemaining[event.UnitId] = event.TicksRemaining;
}

}  // namespace TallowSimAi

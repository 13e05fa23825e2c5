/*
 * Turns the tracked state of a battle into the messages of a player. The hook's timer or the point
 * of loss triggers an update, which refreshes the snapshot, picks a strategy from it and sends the
 * result to the battle. The battle's events then change the tracker, which the next update reads.
 */
#include "sim/ai/HardCodedAi.h"

#include "sim/ai/Strategies.h"
#include "sim/core/battle/TallowSim.h"
#include "sim/core/messaging/MessageFactory.h"
#include "sim/core/messaging/UnitEvents.h"
#include "simcore/messages/CollectSunMessage.proto.h"
#include "simcore/messages/LossAversionResponseMessage.proto.h"
#include "simcore/messages/SpawnUnitMessage.proto.h"

namespace TallowSimAi {

using Messaging::MessageFactory::Create;

// The snapshot keeps a reference to the tracker, so _tracker must stay declared before _snapshot.
HardCodedAi::HardCodedAi(Game::ITallowSimContext& battle, const GameInitState& start,
                         const Game::UnitDatabase& units)
    : _battle(battle), _tracker(battle.Output(), units), _snapshot(_tracker, start, units) {}

void HardCodedAi::Update() {
    _snapshot.Refresh();
    if (_tracker.PointOfLossResponseNeeded) return _battle.Send(Create<LossAversionResponseMessage>(true));
    if (CollectSuns()) return;

    const auto isValid = [this](const Planting& planting) {
        return _battle.ValidatePlantPlacement(planting.UnitId, planting.Cell) ==
               Messaging::TallowSimErrorCode::None;
    };
    // The action returns nothing if it finds no place or can't plant yet. The move is then
    // skipped, without trying the second-best strategy.
    if (const std::optional<Planting> planting = ChooseStrategy(_snapshot).Action(_snapshot, isValid))
        _battle.Send(Create<SpawnUnitMessage>(planting->UnitId, planting->Cell));
}

bool HardCodedAi::CollectSuns() {
    constexpr int32_t kSkyWaitInMs = 2700, kPlantWaitInMs = 800;
    // Collects the ids first, because a sun is removed from the tracker as soon as it is collected.
    _sunToCollect.clear();
    // Ages are in simulation time: a sun that appeared at 1000 ms is collected from 3700 ms if it
    // fell from the sky, otherwise from 1800 ms.
    for (const SunInstanceTrackingData& sun : _tracker.SunInstances)
        if (_tracker.CurrentSimulationTimeInMs - sun.SpawnTimeInMs >=
            (sun.IsFromSky ? kSkyWaitInMs : kPlantWaitInMs))
            _sunToCollect.push_back(sun.InstanceId);
    for (int32_t sun : _sunToCollect)
        _battle.Send(Create<CollectSunMessage>(sun));
    return !_sunToCollect.empty();
}

AiUpdateHook::AiUpdateHook(Game::ITallowSimContext& battle, const GameInitState& start,
                           const Game::UnitDatabase& units)
    : _ai(battle, start, units) {
    // Subscribes after the AI's tracker, so that the tracker handles the event before the AI reacts to it.
    battle.Output().Subscribe<&AiUpdateHook::HandlePointOfLoss>(*this);
}

void AiUpdateHook::Update(float deltaTime) {
    _elapsedTimeSinceLastAiUpdate += deltaTime;
    // While a rescue is still unanswered, this lets every call through, so the answer is sent
    // again without waiting for the interval.
    if (_elapsedTimeSinceLastAiUpdate < TimeBetweenAiActions && !_ai.Tracker().PointOfLossResponseNeeded)
        return;
    _ai.Update();
    // Drops the time beyond the interval instead of carrying it over: with frames of 0.1 s, the AI
    // moves every 0.4 s.
    _elapsedTimeSinceLastAiUpdate = 0;
}

}  // namespace TallowSimAi

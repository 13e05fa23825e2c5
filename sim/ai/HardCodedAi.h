#pragma once

#include "sim/ai/GameStateSnapshot.h"

namespace TallowSimCoreLib::Game {
class ITallowSimContext;
}

namespace TallowSimAi {

// Plays a battle instead of the player, and sends the same inputs as a player would. Create it before the
// battle starts, or it misses the events of the start.
class HardCodedAi {
  public:
    HardCodedAi(Game::ITallowSimContext& battle, const GameInitState& start, const Game::UnitDatabase& units);

    // Makes one move: accepts the rescue if it is offered, otherwise collects the suns that have lain long
    // enough. If there are no such suns, plants something.
    void Update();
    const SimulationStateTracker& Tracker() const { return _tracker; }

  private:
    bool CollectSuns();

    Game::ITallowSimContext& _battle;
    SimulationStateTracker _tracker;
    GameStateSnapshot _snapshot;
    std::vector<int32_t> _sunToCollect;
};

// Updates the AI every TimeBetweenAiActions seconds of real time, and at once when the battle offers a rescue
// (the point of loss).
class AiUpdateHook final : public Messaging::Subscriber {
  public:
    static constexpr float TimeBetweenAiActions = 0.33f;

    AiUpdateHook(Game::ITallowSimContext& battle, const GameInitState& start,
                 const Game::UnitDatabase& units);
    void Update(float deltaTime);

  private:
    void HandlePointOfLoss(const Messaging::PointOfLossEventArgs&) { _ai.Update(); }

    HardCodedAi _ai;
    float _elapsedTimeSinceLastAiUpdate = 0;
};

}  // namespace TallowSimAi

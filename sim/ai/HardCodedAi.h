#pragma once

#include "sim/ai/GameStateSnapshot.h"

namespace TallowSimCoreLib::Game {
class ITallowSimContext;
}

namespace TallowSimAi {

// Plays a battle in the player's place, by the same inputs. Make it before the battle starts.
class HardCodedAi {
  public:
    HardCodedAi(Game::ITallowSimContext& battle, const GameInitState& start, const Game::UnitDatabase& units);

    // One step: it accepts the rescue, or else collects the suns that have lain long enough, or else plants.
    void Update();
    const SimulationStateTracker& Tracker() const { return _tracker; }

  private:
    bool CollectSuns();

    Game::ITallowSimContext& _battle;
    SimulationStateTracker _tracker;
    GameStateSnapshot _snapshot;
    std::vector<int32_t> _sunToCollect;
};

// Steps the AI by the frames' real time, and at once at a point of loss.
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

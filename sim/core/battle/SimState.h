#pragma once

#include "sim/core/battle/SimSystemFactory.h"
#include "sim/core/values/EndOfGameDataTracker.h"

class GameInitMessage;

namespace TallowSimCoreLib::Game {

// Starts the systems of a battle and stops them when it ends.
class SimState {
  public:
    explicit SimState(GameContext& context) : _context(context) {}

    // True from construction until the battle has ended.
    bool IsActive() const { return !_context.EndOfGameDataTracker.HasEnded; }

    bool HasStarted() const { return _init != nullptr; }

    void Initialize(std::shared_ptr<const GameInitMessage> init);
    void Update();

  private:
    GameContext& _context;
    std::shared_ptr<const GameInitMessage> _init;  // kept, because entities and services point into it
    SimSystems _systems;  // kept after the end, because a battle can end in the middle of a tick
};

}  // namespace TallowSimCoreLib::Game

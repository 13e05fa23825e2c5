#pragma once

#include "sim/core/battle/SimSystemFactory.h"
#include "sim/core/messaging/MessagingSystem.h"

namespace TallowSimCoreLib::Game {

// Starts the systems of a battle and stops them when it ends.
class SimState final : public Subscriber {
  public:
    explicit SimState(GameContext& context) : _context(context) {}

    // From construction until the end of the battle, and never again.
    bool IsActive() const { return _isActive; }

    void Initialize(std::shared_ptr<const GameInitMessage> init);
    void Update();

  private:
    void OnSimEnded(const SimEndedEventArgs& args);

    GameContext& _context;
    std::shared_ptr<const GameInitMessage> _init;  // entities and services point into it
    SimSystems _systems;  // stay when the battle has ended, for they may be in the middle of a tick
    bool _isActive = true;
};

}  // namespace TallowSimCoreLib::Game

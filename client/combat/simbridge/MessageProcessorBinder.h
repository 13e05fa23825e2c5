#pragma once

#include <memory>
#include <vector>

namespace Tallow {

class CombatSceneState;

// Owns the processors, which show a simulation's events and play their sounds.
class MessageProcessorBinder {
  public:
    // Creates the processors for the scene's current simulation, in place of those for the previous
    // simulation. Call this once for each simulation.
    void RegisterCommonProcessors(CombatSceneState& combatScene);

  private:
    template <class... Processor>
    void Register(CombatSceneState& combatScene);

    std::vector<std::shared_ptr<void>> _coreSimMessageProcessors;
};

}  // namespace Tallow

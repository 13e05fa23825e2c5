#pragma once

#include <memory>
#include <vector>

namespace Tallow {

class CombatSceneState;

// Owns the processors that turn a simulation's events into what is seen and heard.
class MessageProcessorBinder {
  public:
    // Call once for each simulation of the scene. Replaces the processors of the previous simulation.
    void RegisterCommonProcessors(CombatSceneState& combatScene);

  private:
    template <class... Processor>
    void Register(CombatSceneState& combatScene);

    std::vector<std::shared_ptr<void>> _coreSimMessageProcessors;
};

}  // namespace Tallow

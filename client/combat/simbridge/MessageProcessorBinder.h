#pragma once

#include <memory>
#include <vector>

namespace Tallow {

class CombatSceneState;

// Owns those who turn a simulation's events into what is seen and heard.
class MessageProcessorBinder {
  public:
    // Once for each simulation of the scene. Those of the last one go.
    void RegisterCommonProcessors(CombatSceneState& combatScene);

  private:
    template <class... Processor>
    void Register(CombatSceneState& combatScene);

    std::vector<std::shared_ptr<void>> _coreSimMessageProcessors;
};

}  // namespace Tallow

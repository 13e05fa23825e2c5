#pragma once

#include "sim/core/battle/SimSystemFactory.h"

namespace TallowSimCoreLib::Systems {

// Resolves all payloads with DoActionComponent, which means that it applies their actions to their targets.
// Then handles the consequences, such as deaths. These can create new payloads, so the system repeats both
// steps until no payload is left.
class ActionResolutionSystem final : public SimSystem {
  public:
    ActionResolutionSystem(GameContext& context, const GameInitMessage& init);

    void Start(const GameInitMessage& init) override;
    void Update() override;

  private:
    Group& _payloads;
    SimSystems _reactiveSystems;
};

}  // namespace TallowSimCoreLib::Systems

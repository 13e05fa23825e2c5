#pragma once

#include "sim/core/battle/SimSystemFactory.h"

namespace TallowSimCoreLib::Systems {

// Does to their targets what all payloads with DoActionComponent carry. Then deaths and the like are dealt
// with, and what new payloads come of it are resolved too, until none is left.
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

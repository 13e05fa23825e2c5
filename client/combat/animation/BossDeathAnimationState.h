#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Tallow {

// A beaten boss plays his death, then turns round and walks off for a while.
class BossDeathAnimationState final : public PuppetAnimationState {
  public:
    // The walk is the one that he uses otherwise, if he has one.
    BossDeathAnimationState(AbstractState* walk, AnimationStateContext& context);
};

}  // namespace Tallow

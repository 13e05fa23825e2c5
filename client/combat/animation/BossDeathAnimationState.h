#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Tallow {

// A beaten boss plays its death, then turns round and walks off for a while.
class BossDeathAnimationState final : public PuppetAnimationState {
  public:
    // walk: the boss's usual walk state; null if it has none.
    BossDeathAnimationState(AbstractState* walk, AnimationStateContext& context);
};

}  // namespace Tallow

#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Tallow {

// All that a puppet has for one type of animation: picks the facing, and below it the clips for the unit's
// animation state id. Without any that fits it completes at once.
class PuppetDirectionalAnimationState final : public PuppetAnimationState {
  public:
    PuppetDirectionalAnimationState(PuppetAnimationType type, AnimationStateContext& context);

    bool Faces(AnimationDirection direction) const;

  private:
    void OnEnter() override;
    void OnChildCompleted();
};

}  // namespace Tallow

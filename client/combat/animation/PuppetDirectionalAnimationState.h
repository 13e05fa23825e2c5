#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Tallow {

// Plays the animations of one type, such as Idle: picks the facing, then the clips for the unit's animation
// state id. Completes at once if there is no clip for the facing.
class PuppetDirectionalAnimationState final : public PuppetAnimationState {
  public:
    PuppetDirectionalAnimationState(PuppetAnimationType type, AnimationStateContext& context);

    bool Faces(AnimationDirection direction) const;

  private:
    void OnEnter() override;
    void OnChildCompleted();
};

}  // namespace Tallow

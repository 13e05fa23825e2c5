#pragma once

#include "client/combat/animation/PuppetPlayAnimationState.h"

namespace Tallow {

// Plays the clips intro, base and outro in turn, or one programmatic movement. If there is an outro, and the
// intro has an event with the integer kMoveMarker, the puppet lunges: it sets off at that event, and reaches
// its target when the outro begins. At the outro's own kMoveMarker event, or else at the outro's end, the
// clips are played again, and move the puppet back.
class PuppetActionAnimationState final : public PuppetAnimationState {
  public:
    static constexpr int kMoveMarker = 6;

    PuppetActionAnimationState(const AnimMapping& mapping, const AnimClipMapping& clips,
                               AnimationStateContext& context);

  private:
    void OnEnter() override;
    void OnMovementEvent(MovementEventType type);

    template <class Source>
    PuppetPlayAnimationState* AddPlayAnimationChildState(std::string name, const Source& source);
    bool TrySetEvents(PuppetPlayAnimationState& intro, const PuppetPlayAnimationState* base,
                      PuppetPlayAnimationState& outro);

    MoveToTargetArgs _move;
    float _movementZOffset = 0;
};

}  // namespace Tallow

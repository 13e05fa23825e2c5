#pragma once

#include "client/combat/animation/PuppetPlayAnimationState.h"

namespace Tallow {

// Plays intro, base and outro in turn, or one programmatic movement. Where the intro has a clip event with
// the integer kMoveMarker, the puppet lunges from there until the outro begins; from the outro's marker or
// its end all is played once more, for the way back.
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

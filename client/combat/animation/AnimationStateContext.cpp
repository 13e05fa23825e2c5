#include "client/combat/animation/AnimationStateContext.h"

namespace Tallow {

AnimationStateContext::AnimationStateContext(Engine::ClipPlayer& player,
                                             std::shared_ptr<const PuppetAnimationConfig> config)
    : Player(player), Config(std::move(config)) {
    SetDefaultDirections();
}

void AnimationStateContext::SetDefaultDirections() {
    CurrentDirection = OverrideDirection = Config->BehaviourConfig().DefaultFacting;
}

// Resets what the last unit has left behind. Otherwise the next unit that uses this avatar could start
// paused, or with the animations of a plant that is still arming.
void AnimationStateContext::ResetVisuals() {
    CurrentStateId = 0;
    IsPaused = RandomDelay = false;
    CurrentPuppetGlobalState = PuppetGlobalState::Default;
    SpeedModifiers.Clear();
}

}  // namespace Tallow

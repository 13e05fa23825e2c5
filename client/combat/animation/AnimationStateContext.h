#pragma once

#include "client/combat/animation/AnimationSpeedModifiers.h"
#include "client/combat/animation/PuppetAnimationConfig.h"
#include "engine/core/Ref.h"

namespace Engine {
class ClipPlayer;
}

namespace Tallow {

enum class PuppetGlobalState { Default, Arming };

// Describes one half of a lunge: the way to the target, or the way back.
struct MoveToTargetArgs {
    float TotalMovementDuration = 0;
    Engine::Vector3 Target;
    float MovementHeight = 0;
};

// The data that all animation states of one look of a puppet share: the current request, and the events that
// the states raise.
struct AnimationStateContext {
    AnimationStateContext(Engine::ClipPlayer& player, std::shared_ptr<const PuppetAnimationConfig> config);

    Larkhill::Event<> FlipDirection, EndMoveToTarget;
    Larkhill::Event<const MoveToTargetArgs&> StartMoveToTarget;

    Engine::ClipPlayer& Player;  // belongs to the model, which outlives the animation states
    const std::shared_ptr<const PuppetAnimationConfig> Config;
    AnimationSpeedModifiers SpeedModifiers;

    // CurrentDirection: the usual facing. OverrideDirection: the facing of the next animation.
    AnimationDirection CurrentDirection, OverrideDirection;
    bool IsPaused = false;
    bool RandomDelay = false;  // the next clip starts at a random point of its length
    PuppetAnimationType LastPlayedAnimation = PuppetAnimationType::Idle;
    PuppetGlobalState CurrentPuppetGlobalState = PuppetGlobalState::Default;
    int32_t CurrentStateId = 0;

    // How long the current action takes in the simulation, and how long the looped part of that action takes.
    int32_t SimTotalTimeInMs = 0, SimLoopTimeInMs = 0;
    Engine::Vector3 CurrentAttackTarget, SourcePosition;
    Engine::Ref<Engine::SceneObject> SourceTransform;
    std::optional<int32_t> CurrentMoveSpeedCgPs;

    void SetDefaultDirections();
    void ResetVisuals();
};

}  // namespace Tallow

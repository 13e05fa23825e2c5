#pragma once

#include "client/combat/animation/AnimationSpeedModifiers.h"
#include "client/combat/animation/PuppetAnimationConfig.h"
#include "engine/core/Ref.h"

namespace Engine {
class ClipPlayer;
}

namespace Tallow {

enum class PuppetGlobalState { Default, Arming };

// One way of a lunge.
struct MoveToTargetArgs {
    float TotalMovementDuration = 0;
    Engine::Vector3 Target;
    float MovementHeight = 0;
};

// What all states of one puppet's animation share: what was asked of it, and the events by which they answer.
struct AnimationStateContext {
    AnimationStateContext(Engine::ClipPlayer& player, std::shared_ptr<const PuppetAnimationConfig> config);

    Larkhill::Event<> FlipDirection, EndMoveToTarget;
    Larkhill::Event<const MoveToTargetArgs&> StartMoveToTarget;

    Engine::ClipPlayer& Player;  // on the model, which outlives the states
    const std::shared_ptr<const PuppetAnimationConfig> Config;
    AnimationSpeedModifiers SpeedModifiers;

    AnimationDirection CurrentDirection, OverrideDirection;  // at rest; for the next animation
    bool IsPaused = false;
    bool RandomDelay = false;  // the next clip begins anywhere
    PuppetAnimationType LastPlayedAnimation = PuppetAnimationType::Idle;
    PuppetGlobalState CurrentPuppetGlobalState = PuppetGlobalState::Default;
    int32_t CurrentStateId = 0;

    int32_t SimTotalTimeInMs = 0, SimLoopTimeInMs = 0;  // what the simulation takes for the present action
    Engine::Vector3 CurrentAttackTarget, SourcePosition;
    Engine::Ref<Engine::SceneObject> SourceTransform;
    std::optional<int32_t> CurrentMoveSpeedCgPs;

    void SetDefaultDirections();
    void ResetVisuals();
};

}  // namespace Tallow

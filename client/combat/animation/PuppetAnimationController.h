#pragma once

#include "client/combat/animation/HostMood.h"
#include "client/combat/animation/PuppetAnimationState.h"

enum AbilityAnimationType : int;

namespace TallowSimCoreLib::Messaging {
struct AttackCycleDuration;
}

namespace Tallow {

// Plays the animations of one look of a puppet, and is the root of that look's animation tree. Entering this
// state plays the spawn animation; after an action, the puppet idles.
class PuppetAnimationController final : public PuppetAnimationState {
  public:
    using Duration = TallowSimCoreLib::Messaging::AttackCycleDuration;

    Larkhill::Event<> OnAnimationWillPlay;  // raised after each accepted request
    Larkhill::Event<> OnSpawnComplete;      // raised when the spawn ends or is interrupted
    Larkhill::Event<> OnDied;

    PuppetAnimationController(Engine::ClipPlayer& player,
                              std::shared_ptr<const PuppetAnimationConfig> config);

    // Holds the events FlipDirection, StartMoveToTarget and EndMoveToTarget.
    AnimationStateContext& Context() { return _context; }

    void Idle() { Play(Transition::Idle); }
    void IdleWithRandomDelay();
    void Walk();         // idles while the speed is 0
    void StopWalking();  // if the unit walks, it idles until GoOn is called
    void GoOn();
    // These two do nothing unless the configuration sets WalkWhenMovingToAdjacentLanes.
    void WalkInDirection(Engine::Vector3 velocity);
    void StopWalkingInDirection();
    void Attack(AbilityAnimationType type, Engine::SceneObject& source, const Duration& duration);
    void Attack(AbilityAnimationType type, Engine::SceneObject& source, Engine::Vector3 target,
                const Duration& duration);
    void PlayMood(HostMood mood);
    void TriggerBossIntro() { Play(Transition::BossIntro); }
    void Die(Engine::SceneObject& puppet);
    void StartArming();
    void Arm();
    void Promote() { Play(Transition::Promote); }
    void Celebrate() { Play(Transition::Celebrate); }
    void CelebrateForever();
    void Transform() { Play(Transition::Transform); }
    void SpawnFromAbility();
    void SetAnimationState(int32_t stateId);
    void SetMoveSpeed(int32_t centigridsPerSecond);

    // True if the active state's name contains the name of the type. So the state PromotedPlantFoodAbility
    // counts as PlantFoodAbility, too.
    bool IsInState(PuppetAnimationType type) const;
    void ResetVisuals();
    void SetDefaultDirections() { _context.SetDefaultDirections(); }

    void Pause();
    void Resume();
    // deltaTime is scaled by the battle's speed, except for a HostPuppetAvatarView.
    void UpdateFromGameTimer(float deltaTime);

    void SetGlobalAnimationSpeed(float speed) { _context.SpeedModifiers.SetGlobalSpeed(speed); }
    void AddSpeedModifier(float factor, VisualModifierType type) {
        _context.SpeedModifiers.AddSpeedModifier(factor, type);
    }
    void RemoveSpeedModifier(VisualModifierType type) { _context.SpeedModifiers.RemoveSpeedModifier(type); }
    void EnableSpeedModifier(VisualModifierType type) { _context.SpeedModifiers.EnableModifier(type); }
    void DisableSpeedModifier(VisualModifierType type) { _context.SpeedModifiers.DisableModifier(type); }
    void RemoveAllSpeedModifiers() { _context.SpeedModifiers.RemoveAllSpeedModifiers(); }
    float GetLocalSpeed() const { return _context.SpeedModifiers.GetCurrentLocalSpeed(); }

  private:
    using Transition = PuppetAnimationTransitionEvents;

    explicit PuppetAnimationController(std::unique_ptr<AnimationStateContext> context);

    void SetupStates();
    AbstractState* SetupIdleAndWalk();
    AbstractState& AddActionState(Transition transition, PuppetAnimationType type);
    void ReachFromAll(Transition transition, AbstractState& state);
    bool Maps(PuppetAnimationType type) const { return _context.Config->HasAnimation(type); }

    void Play(Transition transition, int32_t totalTimeInMs = 0, int32_t loopTimeInMs = 0);
    void UpdateSpeed();
    void OnDeathPlayed() { OnDied(); }

    std::unique_ptr<AnimationStateContext> _ownContext;
    AbstractState *_idleState = nullptr, *_celebrateState = nullptr;
    bool _waitsToWalk = false;  // Walk was called, but the unit idles because it does not move
};

}  // namespace Tallow

#pragma once

#include "client/combat/animation/HostMood.h"
#include "client/combat/animation/PuppetAnimationState.h"

enum AbilityAnimationType : int;

namespace TallowSimCoreLib::Messaging {
struct AttackCycleDuration;
}

namespace Tallow {

// The root of one look's animation tree. Once entered it plays the spawn; every action ends in the idle
// state. It does not touch the clip player as it is destroyed.
class PuppetAnimationController final : public PuppetAnimationState {
  public:
    using Duration = TallowSimCoreLib::Messaging::AttackCycleDuration;

    Larkhill::Event<> OnAnimationWillPlay;  // after each request that was taken
    Larkhill::Event<> OnSpawnComplete;      // when the spawn is left, for whatever reason
    Larkhill::Event<> OnDied;

    PuppetAnimationController(Engine::ClipPlayer& player,
                              std::shared_ptr<const PuppetAnimationConfig> config);

    // With the events FlipDirection, StartMoveToTarget and EndMoveToTarget.
    AnimationStateContext& Context() { return _context; }

    void Idle() { Play(Transition::Idle); }
    void IdleWithRandomDelay();
    void Walk();  // idles until it has a speed
    // These two only where its configuration walks between the lanes.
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

    // By the name of the active state, so the promoted plant food counts as plant food too.
    bool IsInState(PuppetAnimationType type) const;
    void ResetVisuals();
    void SetDefaultDirections() { _context.SetDefaultDirections(); }

    void Pause();
    void Resume();
    void UpdateFromGameTimer(float deltaTime);  // of the battle, with its speed in it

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
    bool _waitsForSpeed = false;  // asked to walk, but stands still
};

}  // namespace Tallow

#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Engine {
class ClipState;
}

namespace Tallow {

enum class MovementEventType { StartMovement, EndMovement, ReturnMovement };

// Plays one clip. If the definition asks for it, stretches the clip to the time that the action takes in the
// simulation.
class PuppetPlayAnimationState final : public PuppetAnimationState {
  public:
    // Raised for each type that was passed to SetMovementEvent: when the clip reaches the given time, or when
    // the clip ends, if that comes first.
    Larkhill::Event<MovementEventType> MovementEvent;

    PuppetPlayAnimationState(std::string name, RunTimeAnimDefinition definition,
                             AnimationStateContext& context);
    // Copies the clip and the movement events of `other`.
    PuppetPlayAnimationState(std::string name, const PuppetPlayAnimationState& other,
                             AnimationStateContext& context);

    const Engine::Clip& Clip() const { return *_animDef.Clip; }
    void SetMovementEvent(float time, MovementEventType type) {
        _movementTimes[static_cast<int>(type)] = time;
    }

    // ActualDuration returns how long the clip plays, or 0 if it plays without an end. ActualTime returns
    // when the clip's event at timeInClip happens. Both are in seconds, and can depend on how long the
    // current action takes in the simulation.
    float ActualDuration() const;
    float ActualTime(float timeInClip) const;

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;

    bool IsSpawning() const {
        return _animDef.Type == PuppetAnimationType::Spawn ||
               _animDef.Type == PuppetAnimationType::ArmingSpawn;
    }
    bool ScalesByMoveSpeed() const;
    bool IsScaled() const;
    float MoveSpeedFactor() const;
    void ApplyScaling();
    void Play();

    const RunTimeAnimDefinition _animDef;
    Engine::ClipState& _state;
    float _localRunningTime = 0;
    float _endTime = 0;  // the value of _localRunningTime at which the clip ends
    std::array<std::optional<float>, 3> _movementTimes, _movementsToCome;
};

}  // namespace Tallow

#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Engine {
class ClipState;
}

namespace Tallow {

enum class MovementEventType { StartMovement, EndMovement, ReturnMovement };

// Plays one clip by its own clock. If the definition asks for it, stretches the clip to the time that the
// action takes in the simulation.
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

    // Both return seconds of game time, which depend on the puppet's latest request.
    float ActualDuration() const;
    float ActualTime(float timeInClip) const;

  private:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate(float deltaTime) override;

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

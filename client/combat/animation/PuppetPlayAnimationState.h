#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Engine {
class ClipState;
}

namespace Tallow {

enum class MovementEventType { StartMovement, EndMovement, ReturnMovement };

// Plays one clip by its own clock. If the definition asks for it, stretches the clip to the simulation's
// time.
class PuppetPlayAnimationState final : public PuppetAnimationState {
  public:
    // Raised once per run for each type that has a time: at that time, or at the end of the run if that comes
    // first.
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

    // Both in seconds of game time, for the puppet's latest request.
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
    float _endTime = 0;  // compared with _localRunningTime, which follows the speed modifiers
    std::array<std::optional<float>, 3> _movementTimes, _movementsToCome;
};

}  // namespace Tallow

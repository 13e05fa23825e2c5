#pragma once

#include "client/combat/animation/PuppetAnimationState.h"

namespace Engine {
class ClipState;
}

namespace Tallow {

enum class MovementEventType { StartMovement, EndMovement, ReturnMovement };

// Plays one clip, stretched to the time that the simulation takes, by a clock of its own.
class PuppetPlayAnimationState final : public PuppetAnimationState {
  public:
    // Each comes once in a run, at the end if its time lies beyond it.
    Larkhill::Event<MovementEventType> MovementEvent;

    PuppetPlayAnimationState(std::string name, RunTimeAnimDefinition definition,
                             AnimationStateContext& context);
    // The same clip and movement events under another name.
    PuppetPlayAnimationState(std::string name, const PuppetPlayAnimationState& other,
                             AnimationStateContext& context);

    const Engine::Clip& Clip() const { return *_animDef.Clip; }
    void SetMovementEvent(float time, MovementEventType type) {
        _movementTimes[static_cast<int>(type)] = time;
    }

    // In seconds of game time, for what was last asked of the puppet.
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
    float _endTime = 0;  // by its own clock, which a scaled single run makes go faster
    std::array<std::optional<float>, 3> _movementTimes, _movementsToCome;
};

}  // namespace Tallow

#include "client/combat/animation/PuppetPlayAnimationState.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/anim/ClipPlayer.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"

namespace Tallow {
namespace {

// An animation that is scaled to its action lasts two ticks longer, so that a unit that repeats the action
// does not idle in between.
constexpr int32_t ScaledTimingBufferMs = 66;

}  // namespace

PuppetPlayAnimationState::PuppetPlayAnimationState(std::string name, RunTimeAnimDefinition definition,
                                                   AnimationStateContext& context)
    : PuppetAnimationState(std::move(name), context),
      _animDef(std::move(definition)),
      _state(context.Player.AddClip(_animDef.Clip, Name())) {}

PuppetPlayAnimationState::PuppetPlayAnimationState(std::string name, const PuppetPlayAnimationState& other,
                                                   AnimationStateContext& context)
    : PuppetPlayAnimationState(std::move(name), other._animDef, context) {
    _movementTimes = other._movementTimes;
}

// ---- Timing

bool PuppetPlayAnimationState::ScalesByMoveSpeed() const {
    return _context.CurrentMoveSpeedCgPs && _animDef.AuthoredMoveSpeed != 0;
}

bool PuppetPlayAnimationState::IsScaled() const {
    return (_animDef.ShouldScaleAnimationSpeed && _context.SimTotalTimeInMs > 0) || ScalesByMoveSpeed();
}

float PuppetPlayAnimationState::MoveSpeedFactor() const {
    return ScalesByMoveSpeed()
               ? static_cast<float>(*_context.CurrentMoveSpeedCgPs) / _animDef.AuthoredMoveSpeed
               : 1;
}

float PuppetPlayAnimationState::ActualDuration() const {
    if (_animDef.PlayMode == AnimationPlayMode::PlayForever) return 0;
    if (_animDef.PlayMode == AnimationPlayMode::PlayForSeconds)
        return IsScaled() ? _context.SimLoopTimeInMs / 1000.0f * MoveSpeedFactor() : _animDef.LoopSeconds;
    if (!IsScaled()) return _animDef.CalculateRealtimeClipLength();
    float total = (_context.SimTotalTimeInMs + ScaledTimingBufferMs) / 1000.0f;
    return std::max(total - _animDef.SurroundingClipLengths, 0.0f) * MoveSpeedFactor();
}

float PuppetPlayAnimationState::ActualTime(float timeInClip) const {
    if (!IsScaled() || _animDef.PlayMode == AnimationPlayMode::PlayForever)
        return _animDef.CalculateRealtimeClipLengthAtTime(timeInClip);
    bool isOnce = _animDef.PlayMode == AnimationPlayMode::PlayOnce;
    float authored = isOnce ? _animDef.CalculateRealtimeClipLength() : _animDef.LoopSeconds;
    return ActualDuration() > 0 ? authored / ActualDuration() * timeInClip : 0;
}

void PuppetPlayAnimationState::ApplyScaling() {
    std::optional<float> factor;
    _endTime = ActualDuration();
    if (_animDef.PlayMode == AnimationPlayMode::PlayForever) {
        _endTime = INFINITY;
        if (IsScaled()) factor = MoveSpeedFactor();
    } else if (_animDef.PlayMode == AnimationPlayMode::PlayOnce && IsScaled() && _endTime > 0) {
        _endTime = _animDef.CalculateRealtimeClipLength();
        factor = _endTime / ActualDuration();
    }

    if (factor)
        _context.SpeedModifiers.AddSpeedModifier(*factor, VisualModifierType::DynamicAbilityAnimationScale);
    else
        _context.SpeedModifiers.RemoveSpeedModifier(VisualModifierType::DynamicAbilityAnimationScale);
}

// ---- A run

void PuppetPlayAnimationState::OnEnter() {
    _localRunningTime = 0;
    _movementsToCome = _movementTimes;
    ApplyScaling();
    if (_animDef.FlipXAxis) _context.FlipDirection();
    Play();
}

void PuppetPlayAnimationState::Play() {
    _state.Speed = _animDef.PlaybackSpeed;
    PuppetAnimationType last = std::exchange(_context.LastPlayedAnimation, _animDef.Type);
    float blend = _context.Config->BlendSeconds(last, _animDef.Type);
    // Don't blend into a spawn animation, or else the new puppet would be seen standing before it springs up.
    if (!Engine::Approximately(blend, 0) && !_context.RandomDelay && !IsSpawning()) {
        _context.Player.CrossFade(Name(), blend);
        return;
    }
    _context.Player.Stop(Name());
    if (std::exchange(_context.RandomDelay, false)) {
        float share = Engine::Random::Range(0.0f, 1.0f);
        _state.SetNormalizedTime(share);
        _localRunningTime = share * ActualDuration();
    }
    _context.Player.Play(Name());
}

void PuppetPlayAnimationState::OnUpdate(float deltaTime) {
    // The speed also applies to fades, so end a fade at once if the speed is 0. Otherwise, a zombie that is frozen
    // while it appears would stay invisible inside its ice.
    bool isStopped = _context.SpeedModifiers.GetCurrentLocalSpeed() == 0;
    if (isStopped && _context.Player.IsFading()) _context.Player.Play(Name());
    _localRunningTime += _context.SpeedModifiers.GetCurrentLocalSpeed() * deltaTime;
    // If a unit is stunned or frozen while it spawns, end its spawn animation: otherwise a plant would stay
    // tiny, and a bed would hang in the air.
    bool isOver = _localRunningTime >= _endTime || (isStopped && IsSpawning());
    for (size_t type = 0; type < _movementsToCome.size() && IsActive(); ++type) {
        std::optional<float>& time = _movementsToCome[type];
        if (!time || (!isOver && _localRunningTime <= *time)) continue;
        time.reset();
        MovementEvent(static_cast<MovementEventType>(type));
    }
    if (isOver) Complete();
}

void PuppetPlayAnimationState::OnExit() {
    _context.SpeedModifiers.RemoveSpeedModifier(VisualModifierType::DynamicAbilityAnimationScale);
    if (_animDef.FlipXAxis) _context.FlipDirection();
}

}  // namespace Tallow

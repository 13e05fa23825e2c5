/*
 * Keeps the state of an animation from Play to its end, and lets a controller drive several
 * together. Play clears the previous run and calls OnPlay, OnFrame feeds scaled time to
 * UpdateAnimation, and FireOnCompleteCallback marks the end and tells the callers. A paused
 * animation still counts as started, a stopped one does not.
 */
#include "client/ui/animation/ProgrammaticAnimation.h"

#include "engine/core/SceneObject.h"

namespace Tallow {

void ProgrammaticAnimation::Play() {
    Stop();
    _isComplete = false;
    _isStarted = _isRunning = true;
    OnPlay();
}

void ProgrammaticAnimation::PlayThen(Larkhill::Callback<> onComplete) {
    // Set before Play, because OnPlay may already end the animation.
    _onCompleteAction = std::move(onComplete);
    Play();
}

void ProgrammaticAnimation::PlayInSequence(SequenceEnd onEnd) {
    _onCompleteCallback = onEnd;
    Play();
}

void ProgrammaticAnimation::Stop() {
    if (!_isStarted) return;
    _isStarted = _isRunning = false;
    _elapsedTime = 0;
    OnStop();
}

void ProgrammaticAnimation::Skip() {
    // _isComplete stays set until the next Play, so an animation that has ended can't be skipped.
    if (!_isStarted || _isComplete) return;
    OnSkip();
    FireOnCompleteCallback();
}

void ProgrammaticAnimation::Pause() {
    if (std::exchange(_isRunning, false)) OnPause();
}

void ProgrammaticAnimation::Resume() {
    if (_isStarted && !std::exchange(_isRunning, true)) OnResume();
}

void ProgrammaticAnimation::SetAnimationSpeed(float speed) {
    _animationSpeed = speed;
    OnSpeedChanged(speed);
}

void ProgrammaticAnimation::OnFrame(float dt) {
    if (!_isRunning) return;
    // Added before the update, so that a Stop inside UpdateAnimation leaves the time at 0. At
    // speed 0.5, a frame of 0.1 seconds adds 0.05.
    _elapsedTime += dt * _animationSpeed;
    UpdateAnimation(dt * _animationSpeed);
}

void ProgrammaticAnimation::FireOnCompleteCallback() {
    // Set before the callbacks, because one of them may call Play, which clears the flag for the
    // new run.
    _isComplete = true;
    _onCompleteCallback.Report();
    _onCompleteAction();
}

void ProgrammaticAnimationController::Initialize(const Engine::SceneObject& object) {
    const std::vector<ProgrammaticAnimation*> found = object.GetAllBelow<ProgrammaticAnimation>();
    // Replaces the earlier list, but doesn't apply the speeds. They reach these animations with
    // the next SetSpeed or SetGlobalSpeed.
    _animationComponents.assign(found.begin(), found.end());
}

void ProgrammaticAnimationController::SetSpeed(float localSpeed) {
    _localSpeed = localSpeed;
    UpdateSpeed();
}

void ProgrammaticAnimationController::SetGlobalSpeed(float globalSpeed) {
    _globalSpeed = globalSpeed;
    UpdateSpeed();
}

void ProgrammaticAnimationController::ForEach(void (ProgrammaticAnimation::*operation)()) {
    for (ProgrammaticAnimation* animation : _animationComponents)
        if (animation) (animation->*operation)();
}

void ProgrammaticAnimationController::UpdateSpeed() {
    for (ProgrammaticAnimation* animation : _animationComponents)
        if (animation) animation->SetAnimationSpeed(_localSpeed * _globalSpeed);
}

}  // namespace Tallow

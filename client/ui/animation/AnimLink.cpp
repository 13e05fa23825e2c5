#include "client/ui/animation/AnimLink.h"

#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(AnimLink);
AUTHORED(LocalAnimationSequenceController);

void AnimLink::Begin(SequenceEnd onEnd) {
    SetEnabled(true);
    const bool hasCheckpoint = _fireAnimCompleteAt > 0;
    _isRunning = hasCheckpoint || !_immediatelyFireAnimComplete;
    if (!hasCheckpoint && !_immediatelyFireAnimComplete) return _programmaticAnimation->PlayInSequence(onEnd);

    _onCheckpointReached = onEnd;
    _delayRemaining = _fireAnimCompleteAt;
    _programmaticAnimation->Play();
    if (!hasCheckpoint) _onCheckpointReached.Report();
}

void AnimLink::Skip() {
    _onCheckpointReached = nullptr;
    _programmaticAnimation->Skip();
}

void AnimLink::OnFrame(float dt) {
    if (!_isRunning || _fireAnimCompleteAt <= 0) return;
    _delayRemaining -= dt;
    if (_delayRemaining > 0) return;
    _isRunning = false;
    _onCheckpointReached.Report();
}

void LocalAnimationSequenceController::InitializeSequence() {
    for (AnimLink* link : _animationSequence)
        if (link) link->Setup();
}

void LocalAnimationSequenceController::Begin(SequenceEnd onEnd) {
    InitializeSequence();
    _callback = onEnd;
    PlayLink(0);
}

void LocalAnimationSequenceController::SequenceEndCallback() {
    if (IsRunning()) PlayLink(_currentlyPlayingIndex + 1);
}

void LocalAnimationSequenceController::PlayLink(int index) {
    for (; index < std::ssize(_animationSequence); ++index) {
        if (!_animationSequence[index]) continue;
        _currentlyPlayingIndex = index;
        return _animationSequence[index]->Begin(this);
    }
    _currentlyPlayingIndex = -1;
    _callback.Report();
}

void LocalAnimationSequenceController::Skip() {
    if (!IsRunning()) return;
    // When a skipped link reports its end, the next link begins. That does no harm, because the loop then
    // skips that link, too.
    SequenceEnd callback = std::exchange(_callback, nullptr);
    for (size_t index = _currentlyPlayingIndex; index < _animationSequence.size(); ++index)
        if (_animationSequence[index]) _animationSequence[index]->Skip();
    _currentlyPlayingIndex = -1;
    StopRoutines();
    callback.Report();
}

void LocalAnimationSequenceController::OnEnabled() {
    InitializeSequence();
    if (_startOnEnable) StartRoutine(BeginAfterDelay());
}

void LocalAnimationSequenceController::OnDisabled() {
    if (_stopOnDisable) Skip();
}

Engine::Routine LocalAnimationSequenceController::BeginAfterDelay() {
    if (_startDelay > 0) co_await Engine::Seconds(_startDelay);
    BeginContext();
}

}  // namespace Tallow

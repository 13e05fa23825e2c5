/*
 * Wraps text changes, tweens, flying rewards and clips as steps that a sequence begins and waits
 * for. Begin takes a callback and starts the work; the end of the work, or a skip, reports through
 * that callback. If the tween or the clip player is gone, the step reports at once, so that its
 * sequence doesn't wait for an end that can't come.
 */
#include "client/ui/animation/SequenceSteps.h"

#include <algorithm>

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/animation/AnimationTriggers.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/EventList.h"
#include "engine/text/Label.h"

namespace Tallow {

ChangeTextSequenceStep::ChangeTextSequenceStep(Engine::Label& label, std::string text)
    : _label(label), _text(std::move(text)) {}

void ChangeTextSequenceStep::Begin(SequenceEnd onEnd) {
    Skip();
    onEnd.Report();
}

void ChangeTextSequenceStep::Skip() {
    if (_label) _label->SetText(_text);
}

// ---- Tweens

TweenSequenceStep::TweenSequenceStep(Engine::Tween tween)
    : _tween(tween.KeepForReplay().Pause().OnComplete([this] { End(); })) {}

void TweenSequenceStep::Begin(SequenceEnd onEnd) {
    if (!_tween.IsAlive()) return onEnd.Report();
    // The state is set before Restart, so End finds the callback even if the tween ends inside
    // that call.
    _isRunning = true;
    _endCallback = onEnd;
    _tween.Restart();
}

void TweenSequenceStep::End() {
    _isRunning = false;
    // Moves the callback into a local variable first, because TweenEnded may destroy this step.
    SequenceEnd endCallback = std::exchange(_endCallback, nullptr);
    // After this call, only the local callback may be used.
    TweenEnded();
    endCallback.Report();
}

FillProgressBarSequenceStep::FillProgressBarSequenceStep(Engine::Tween tween, GameSoundManager* soundManager,
                                                         Cue start, Cue end, Engine::SceneObject& object)
    : TweenSequenceStep(tween), _gameSoundManager(soundManager), _end(end), _object(object) {
    _tween.OnStart([this, start] { Give(start); });
}

void FillProgressBarSequenceStep::Give(const Cue& cue) {
    // The cue's event belongs to a component on the object, so its pointer must not be used once
    // the object is gone.
    if (!_object) return;
    if (_gameSoundManager) _gameSoundManager->PlayOptionalTallowAudioEvent(cue.Sound.IdOrDefault(), _object);
    if (cue.Event) cue.Event->Raise();
}

// ---- Flying rewards

void FlyingDooberSequenceStep::Begin(SequenceEnd onEnd) {
    _endCallback = onEnd;
    _isRunning = true;
    // Comes last, because the owner may call End from here, for example if there are no rewards to
    // fly. Without OnStart, the step waits for End or Skip.
    if (OnStart) OnStart();
}

void FlyingDooberSequenceStep::End() {
    _isRunning = false;
    _endCallback.Report();
}

// ---- Clips

AnimationClipSequenceStep::AnimationClipSequenceStep(Engine::ClipPlayer& animation,
                                                     std::shared_ptr<const Engine::Clip> clip,
                                                     AnimationCodeHook& animationCodeHook)
    : _animation(animation), _clip(std::move(clip)) {
    const Engine::ClipEvent end{_clip->length, AnimationCodeHook::AnimationTriggerEventName,
                                static_cast<int>(AnimationHookMethod::OnSequenceStepEnd)};
    Engine::ClipState* state = animation.State(_clip->name);
    if (!state) state = &animation.AddClip(_clip);
    // Compares the call and the value but not the time, so an end event placed earlier in the clip
    // is kept and ends the step there. A second step for the same clip adds no second event
    // either.
    auto isEnd = [&](const Engine::ClipEvent& event) {
        return event.call == end.call && event.value == end.value;
    };
    if (std::ranges::none_of(state->Events(), isEnd)) state->AddEvent(end);
    Subscribe<&AnimationClipSequenceStep::OnSequenceStepEnd>(
        animationCodeHook.EventOf(AnimationHookMethod::OnSequenceStepEnd), this);
}

void AnimationClipSequenceStep::Begin(SequenceEnd onEnd) {
    constexpr float kGraceSeconds = 0.5f;
    if (!_animation) return onEnd.Report();
    _endCallback = onEnd;
    _animation->Stop(_clip->name);
    _animation->Play(_clip->name);
    // A fallback left from an earlier run would end the new one too early.
    _fallback.Kill();
    _fallback =
        Engine::Sequence(*_animation).AppendInterval(_clip->length + kGraceSeconds).OnComplete([this] {
            OnSequenceStepEnd();
        });
}

void AnimationClipSequenceStep::Skip() {
    // Stopped before the end is reported, because the callback may begin this step again.
    if (_animation) _animation->Stop(_clip->name);
    OnSequenceStepEnd();
}

void AnimationClipSequenceStep::OnSequenceStepEnd() {
    // Emptied before the report, so that IsRunning is false in the callback, and a fallback
    // created by a new Begin there survives. The kill keeps the fallback from ending the step a
    // second time.
    std::exchange(_fallback, {}).Kill();
    _endCallback.Report();
}

}  // namespace Tallow

#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"

namespace Tallow {

// Makes an animation a step of a sequence. The step ends at once, after a set time, or with the animation. In
// a UISequence, don't let it end with the animation: IsRunning would stay true, and the sequence would wait
// for ever.
class AnimLink final : public Larkhill::GameComponent, public IUISequenceStep {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_programmaticAnimation", &T::_programmaticAnimation)("_fireAnimCompleteAt",
                                                                &T::_fireAnimCompleteAt);
        f("_immediatelyFireAnimComplete", &T::_immediatelyFireAnimComplete);
    }

    void Setup() { _programmaticAnimation->Stop(); }
    void Begin(SequenceEnd onEnd) override;
    // Skips the rest of the animation. If _fireAnimCompleteAt is set, the end of the skipped step is not
    // reported, so the caller has to go on by itself.
    void Skip() override;
    bool IsRunning() const override { return _isRunning; }

    void OnFrame(float dt) override;

  private:
    Engine::Ref<ProgrammaticAnimation> _programmaticAnimation;
    float _fireAnimCompleteAt = 0;
    bool _immediatelyFireAnimComplete = false;

    SequenceEnd _onCheckpointReached;
    float _delayRemaining = 0;
    bool _isRunning = false;
};

// Plays AnimLinks one after another: as a step of a sequence, or by itself when it is enabled.
class LocalAnimationSequenceController final : public Larkhill::GameComponent,
                                               public IUISequenceStep,
                                               public ISequenceEnd {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_animationSequence", &T::_animationSequence)("_startOnEnable", &T::_startOnEnable);
        f("_startDelay", &T::_startDelay)("_stopOnDisable", &T::_stopOnDisable);
        f("BeginContext", &T::BeginContext)("Skip", &T::Skip);
    }

    void Begin(SequenceEnd onEnd) override;
    void BeginContext() { Begin(nullptr); }
    void Skip() override;
    bool IsRunning() const override { return _currentlyPlayingIndex >= 0; }
    void InitializeSequence();  // stops the animations of all links

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void SequenceEndCallback() override;
    void PlayLink(int index);
    Engine::Routine BeginAfterDelay();

    std::vector<Engine::Ref<AnimLink>> _animationSequence;
    bool _startOnEnable = true;
    float _startDelay = 0;
    bool _stopOnDisable = true;

    int _currentlyPlayingIndex = -1;
    SequenceEnd _callback;
};

}  // namespace Tallow

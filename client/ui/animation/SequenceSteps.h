#pragma once

#include <functional>

#include "client/content/audio/TallowAudioEvent.h"
#include "client/ui/sequences/IUISequenceStep.h"
#include "engine/anim/Tween.h"
#include "engine/math/Vector3.h"

namespace Engine {
struct Clip;
class ClipPlayer;
class Label;
class SceneObject;
template <class... Argument>
class EventList;
}  // namespace Engine

namespace Tallow {

class AnimationCodeHook;
class GameSoundManager;

class ChangeTextSequenceStep final : public IUISequenceStep {
  public:
    ChangeTextSequenceStep(Engine::Label& label, std::string text);

    void Begin(SequenceEnd onEnd) override;
    void Skip() override;
    bool IsRunning() const override { return false; }

  private:
    Engine::Ref<Engine::Label> _label;
    std::string _text;
};

// Plays a tween that has just been created. The tween starts when Begin is called. It can be played again,
// and is killed when the step is destroyed.
class TweenSequenceStep : public IUISequenceStep {
  public:
    explicit TweenSequenceStep(Engine::Tween tween);
    TweenSequenceStep(const TweenSequenceStep&) = delete;
    ~TweenSequenceStep() override { _tween.Kill(); }

    void Begin(SequenceEnd onEnd) override;
    void Skip() override { _tween.Complete(); }
    bool IsRunning() const override { return _isRunning && _tween.IsAlive(); }

  protected:
    virtual void TweenEnded() {}  // called before the end is reported

    Engine::Tween _tween;

  private:
    void End();

    SequenceEnd _endCallback;
    bool _isRunning = false;
};

// Plays the tween of a bar, with an event and a sound at its start and at its end.
class FillProgressBarSequenceStep final : public TweenSequenceStep {
  public:
    struct Cue {
        const Engine::EventList<>* Event = nullptr;  // must belong to a component on the step's object
        TallowAudioEvent Sound;
    };

    FillProgressBarSequenceStep(Engine::Tween tween, GameSoundManager* soundManager, Cue start, Cue end,
                                Engine::SceneObject& object);

  private:
    void TweenEnded() override { Give(_end); }
    void Give(const Cue& cue);

    GameSoundManager* _gameSoundManager;
    Cue _end;
    Engine::Ref<Engine::SceneObject> _object;
};

// Keeps its sequence waiting while rewards fly. The owner starts the rewards in OnStart, and calls End when
// the rewards have landed.
class FlyingDooberSequenceStep final : public IUISequenceStep {
  public:
    std::function<void()> OnStart;

    void Begin(SequenceEnd onEnd) override;
    void Skip() override { End(); }
    bool IsRunning() const override { return _isRunning; }
    void End();

  private:
    SequenceEnd _endCallback;
    bool _isRunning = false;
};

// Plays a clip. The step ends at the clip's event OnSequenceStepEnd, which is added at the end of the clip if
// there is none. If the event doesn't come, the step ends half a second after the clip.
class AnimationClipSequenceStep final : public Larkhill::Object, public IUISequenceStep {
  public:
    AnimationClipSequenceStep(Engine::ClipPlayer& animation, std::shared_ptr<const Engine::Clip> clip,
                              AnimationCodeHook& animationCodeHook);
    ~AnimationClipSequenceStep() override { _fallback.Kill(); }

    void Begin(SequenceEnd onEnd) override;
    void Skip() override;
    bool IsRunning() const override { return _fallback.IsAlive(); }

  private:
    void OnSequenceStepEnd();

    Engine::Ref<Engine::ClipPlayer> _animation;
    std::shared_ptr<const Engine::Clip> _clip;
    Engine::Tween _fallback;
    SequenceEnd _endCallback;
};

// One frame of the animation with which an AgeGateTierImageBinder replaces its sprite.
struct TierSequenceFrame {
    Engine::Vector3 ScaleTo{1, 1, 1};
    float Duration = 0;
    bool ShouldSwapImage = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_scaleTo", &T::ScaleTo)("_duration", &T::Duration)("_shouldSwapImage", &T::ShouldSwapImage);
    }
};

}  // namespace Tallow

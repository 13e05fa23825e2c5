#pragma once

#include <vector>

#include "client/foundation/events/Callback.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/sequences/IUISequenceStep.h"

namespace Tallow {

// An animation that code calculates, frame by frame or by tweens. Derived classes call FireOnCompleteCallback
// when the animation has ended. It calls the callback of PlayThen or PlayInSequence, but only once. After
// Stop, the callback is not called until the animation has been played again and has ended.
class ProgrammaticAnimation : public Larkhill::GameComponent {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Play", &T::Play)("Stop", &T::Stop)("Skip", &T::Skip);
    }

    virtual void Play();  // restarts the animation if it is running
    void PlayThen(Larkhill::Callback<> onComplete);
    virtual void PlayInSequence(SequenceEnd onEnd);
    void Stop();
    virtual void Skip();
    void Pause();
    void Resume();
    void SetAnimationSpeed(float speed);

    bool IsStarted() const { return _isStarted; }
    bool IsRunning() const { return _isRunning; }
    bool IsComplete() const { return _isComplete; }
    float AnimationSpeed() const { return _animationSpeed; }
    float ElapsedTime() const { return _elapsedTime; }  // since Play, scaled by the speed

    void OnFrame(float dt) override;

  protected:
    virtual void OnPlay() {}
    virtual void OnSkip() {}
    virtual void OnStop() {}
    virtual void OnPause() {}
    virtual void OnResume() {}
    virtual void OnSpeedChanged([[maybe_unused]] float speed) {}
    virtual void UpdateAnimation([[maybe_unused]] float deltaTime) {}

    void FireOnCompleteCallback();

  private:
    SequenceEnd _onCompleteCallback;
    Larkhill::Callback<> _onCompleteAction;
    float _animationSpeed = 1;
    float _elapsedTime = 0;
    bool _isStarted = false, _isRunning = false, _isComplete = false;
};

// Drives all animations on and below an object together.
class ProgrammaticAnimationController {
  public:
    // Collects the active animations on and below `object`.
    void Initialize(const Engine::SceneObject& object);

    void Play() { ForEach(&ProgrammaticAnimation::Play); }
    void Stop() { ForEach(&ProgrammaticAnimation::Stop); }
    void Pause() { ForEach(&ProgrammaticAnimation::Pause); }
    void Resume() { ForEach(&ProgrammaticAnimation::Resume); }
    // All animations play at the local speed, multiplied by the global speed.
    void SetSpeed(float localSpeed);
    void SetGlobalSpeed(float globalSpeed);

  private:
    void ForEach(void (ProgrammaticAnimation::*operation)());
    void UpdateSpeed();

    std::vector<Engine::Ref<ProgrammaticAnimation>> _animationComponents;
    float _localSpeed = 1, _globalSpeed = 1;
};

}  // namespace Tallow

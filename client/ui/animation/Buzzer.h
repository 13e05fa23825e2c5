#pragma once

#include "client/ui/animation/ProgrammaticAnimation.h"
#include "engine/anim/Tween.h"

namespace Tallow {

// Shakes an object around the middle of its parent, and leaves it there.
class Buzzer final : public ProgrammaticAnimation {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ProgrammaticAnimation::Fields(f);
        f("_buzzObject", &T::_buzzObject)("_duration", &T::_duration)("_intensity", &T::_intensity);
        f("_randomness", &T::_randomness)("_fadeOut", &T::_fadeOut);
        f("_vibrato", &T::_vibrato)("_snapValues", &T::_snapValues)("_hideOnComplete", &T::_hideOnComplete);
    }

    void OnCreated() override { OnStop(); }

  private:
    void OnPlay() override;
    void OnSkip() override { Stop(); }
    void OnStop() override;
    void OnPause() override { _buzzerTween.Pause(); }
    void OnResume() override { _buzzerTween.Play(); }

    Engine::Ref<Engine::SceneObject> _buzzObject;
    float _duration = 0, _intensity = 0;
    int32_t _vibrato = 10;
    float _randomness = 90;  // in degrees; 0: the object shakes along one line
    bool _fadeOut = true;
    bool _snapValues = true;  // true: the position is rounded to whole units
    bool _hideOnComplete = false;
    Engine::Tween _buzzerTween;
};

}  // namespace Tallow

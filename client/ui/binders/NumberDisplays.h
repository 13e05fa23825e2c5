#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/ui/binders/LabelBinder.h"
#include "engine/anim/Tween.h"

namespace Tallow {

class GameSoundManager;

// Returns how long to animate a number or a bar: factor × end ÷ start, or just the factor if start or end is
// 0.
float ProportionalDuration(float factor, float start, float end);

// Shows a number that counts up or down to each new value, with a sound at the beginning and at the end.
class TallowNumberDisplay final : public UIBinderBase<PrimitiveModel>,
                                  public IDataBindingAutoUpdateToggleable {
    INJECTABLE();

  public:
    bool AnimateOnAwake = true;
    // If true, each count starts at a fraction of the last number, given by _fakeInitialValuePercentage. The
    // first count starts at this fraction of the new number.
    bool UseFakeInitialValue = false;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("AnimateOnAwake", &T::AnimateOnAwake)("UseFakeInitialValue", &T::UseFakeInitialValue);
        f("_fakeInitialValuePercentage", &T::_fakeInitialValuePercentage);
        f("_easeType", &T::_easeType)("_tweenFactor", &T::_tweenFactor);
        f("_useLocalizedFormat", &T::_useLocalizedFormat)("_displayFormatLoc", &T::_displayFormatLoc);
        f("_startEvent", &T::_startEvent)("_endEvent", &T::_endEvent);
        f("TriggerValueUpdate", &T::TriggerValueUpdate);
    }

    void SetNewTargetValue(float value, bool tween);
    void TriggerValueUpdate() override;

    void OnDisabled() override { KillCurrentAnimation(); }

  private:
    void OnDataContextSet() override;
    void PropertyChanged(std::string_view) override;
    void Display(float value);
    void KillCurrentAnimation();
    void Play(const TallowAudioEvent& event);

    GameSoundManager* _soundManager = nullptr;
    ILocalizationManager* _localizationService = nullptr;

    float _fakeInitialValuePercentage = 0.5f;
    Engine::Ease _easeType = Engine::Ease::Linear;
    float _tweenFactor = 0;
    bool _useLocalizedFormat = false;
    std::string _displayFormatLoc;
    TallowAudioEvent _startEvent{1559656903, true}, _endEvent{300884754, true};

    float _currentDisplayValue = 0;
    Engine::Tween _tween;
};

}  // namespace Tallow

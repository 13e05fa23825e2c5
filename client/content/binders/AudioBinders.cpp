// Components that let a screen make sounds without code of its own.

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/models/PrimitiveModels.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// The base of binders that play a sound, or set an audio switch or parameter, when they get their model and
// when it changes.
class AudioBinder : public UIBinderBase<IPrimitiveDataModel> {
    INJECTABLE(SmartBinderBase, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SmartBinderBase::Fields(f);
        f("_ignoreDataContextSet", &T::_ignoreDataContextSet)("_ignorePropertyChanged",
                                                              &T::_ignorePropertyChanged);
    }

  protected:
    explicit AudioBinder(bool ignoresAtFirst)
        : _ignoreDataContextSet(ignoresAtFirst), _ignorePropertyChanged(ignoresAtFirst) {}

    void OnDataContextSet() override {
        if (!_ignoreDataContextSet && DataContext()) Refresh();
    }
    void PropertyChanged(std::string_view) override {
        if (!_ignorePropertyChanged && DataContext()) Refresh();
    }

    GameSoundManager* _gameSoundManager = nullptr;
    bool _ignoreDataContextSet, _ignorePropertyChanged;
};

// Plays the sound whose engine id is the model's value.
class AudioEventIdTriggerBinder final : public AudioBinder {
  public:
    AudioEventIdTriggerBinder() : AudioBinder(true) {}

  private:
    void Refresh() override { _gameSoundManager->PlayTallowAudioEvent(DataContext()->AsInt()); }
};

// Sets a switch of the audio group `_groupReference`. The model's value is the alias of that switch.
class AudioSwitchBinder : public AudioBinder {
  public:
    explicit AudioSwitchBinder(bool ignoresAtFirst = false) : AudioBinder(ignoresAtFirst) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        AudioBinder::Fields(f);
        f("groupReference", &T::_groupReference)("PlayEventOnSetSwitch", &T::_playEventOnSetSwitch);
    }

  protected:
    void Refresh() override {
        const std::string alias = DataContext() ? DataContext()->AsString() : "";
        if (alias.empty()) return;
        _gameSoundManager->SetSwitchByGroupIdAndAlias(_groupReference.EngineId, alias);
        _gameSoundManager->PlayOptionalTallowAudioEvent(_playEventOnSetSwitch.IdOrDefault());
    }

    TallowAudioSwitchGroupReference _groupReference;
    TallowAudioEvent _playEventOnSetSwitch;
};

// Sets the audio switch when the button of this component's object is clicked.
class AudioSwitchButtonBinder final : public AudioSwitchBinder {
  public:
    AudioSwitchButtonBinder() : AudioSwitchBinder(true) {}

    void OnStart() override {
        AudioSwitchBinder::OnStart();
        if (auto* button = Object().Get<Engine::Button>())
            button->Clicked.Listen(*this, [this] { Refresh(); });
    }
};

enum class AudioTriggerBinderTriggerType { OnTrue, OnFalse, OnValueChanged };

class AudioTriggerBinder final : public AudioBinder {
  public:
    AudioTriggerBinder() : AudioBinder(false) {}

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        AudioBinder::Fields(f);
        f("_audioEvent", &T::_audioEvent)("_triggerType", &T::_triggerType);
    }

  private:
    void Refresh() override {
        using enum AudioTriggerBinderTriggerType;
        if (_triggerType == OnValueChanged || (_triggerType == OnTrue) == DataContext()->AsBool())
            _gameSoundManager->PlayOptionalTallowAudioEvent(_audioEvent.IdOrDefault());
    }

    TallowAudioEvent _audioEvent;
    AudioTriggerBinderTriggerType _triggerType = {};
};

class TownAudioCameraPositionBinder final : public AudioBinder {
  public:
    TownAudioCameraPositionBinder() : AudioBinder(false) {}

  private:
    void Refresh() override {
        _gameSoundManager->SetRtpc(AudioRTPCList::TOWN_CAMERA_LOCATION, DataContext()->AsFloat());
    }
};

// Plays a sound when the value of its object's slider changes. During a drag, waits until the end of the
// drag.
class SliderAudioPlayer final : public Larkhill::GameComponent, public Engine::IDragWatcher {
    INJECTABLE(Larkhill::GameComponent, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_audioEvent", &T::_audioEvent);
    }

    // The slider has taken its first value by now, so that nothing is heard when the screen opens.
    void OnStart() override {
        if (auto* slider = Object().Get<Engine::Slider>())
            slider->ValueChanged.Listen(*this, [this](float) { Play(); });
    }
    void OnDisabled() override { _isDragging = false; }
    void OnBeginDrag(const Engine::PointerEvent&) override { _isDragging = true; }
    void OnEndDrag(const Engine::PointerEvent&) override {
        _isDragging = false;
        Play();
    }

  private:
    void Play() {
        if (_gameSoundManager && !_isDragging)
            _gameSoundManager->PlayOptionalTallowAudioEvent(_audioEvent.IdOrDefault());
    }

    GameSoundManager* _gameSoundManager = nullptr;
    TallowAudioEvent _audioEvent;
    bool _isDragging = false;
};

AUTHORED(AudioEventIdTriggerBinder);
AUTHORED(AudioSwitchBinder);
AUTHORED(AudioSwitchButtonBinder);
AUTHORED(AudioTriggerBinder);
AUTHORED(TownAudioCameraPositionBinder);
AUTHORED(SliderAudioPlayer);

}  // namespace Tallow
